/*
 * Shows the notification rows of the phone's settings: push, the workday switch and a dialog for
 * late notifications. Both phone values come from usePhoneValue, so undefined means not read yet
 * or unreadable. The push row and the workday switch share askPermission, which stores the answer,
 * and they register the phone only when that answer is 'granted'. A permission granted in the
 * phone's own settings goes through the effect instead.
 */
import { useEffect, useRef, useState } from 'react'
import { NOTIFICATIONS_COPY } from '@/features/notifications/notifications-copy'
import { toast } from '@/kit/feedback/toast'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SwitchRow } from '@/kit/lists/switch-row'
import { Badge } from '@/kit/marks/badge'
import type { PushPermission } from '../native-plugins'
import { registerPhone } from '../phone/push-events'
import { getWorkday, setWorkday } from '../phone/widgets'
import { getNativePushStatus, requestNativePushPermission } from '../phone-push'
import { LateNotificationsDialog } from './late-notifications-dialog'
import { openPhoneSettings } from './open-phone-settings'
import { PHONE_COPY } from './phone-copy'
import { usePhoneValue } from './use-phone-value'

/**
 * Stands outside the component to keep its identity. A new function at each render would rerun the
 * effect in usePhoneValue and read the phone again.
 */
const readPermission = async () => (await getNativePushStatus()).permission

/**
 * A failed read becomes false, so the switch is off but usable; undefined would keep it disabled.
 */
const readWorkday = () =>
  getWorkday().then(
    ({ enabled }) => enabled,
    () => false,
  )

function PushRow({ permission, onTurnOn }: { permission: PushPermission | undefined; onTurnOn: () => void }) {
  // No action is offered while the permission is unknown, since the right one depends on it.
  if (!permission) return <ListRow title={PHONE_COPY.push} help={PHONE_COPY.pushHelp} />
  if (permission === 'granted') {
    const badge = <Badge variant="success">{PHONE_COPY.on}</Badge>
    return <ListRow title={PHONE_COPY.push} help={PHONE_COPY.pushOnHelp} trailing={badge} />
  }
  const isDenied = permission === 'denied'
  return (
    <ListRow
      chevron
      title={PHONE_COPY.turnPushOn}
      help={isDenied ? PHONE_COPY.pushDeniedHelp : PHONE_COPY.pushHelp}
      onClick={isDenied ? () => openPhoneSettings('notifications') : onTurnOn}
    />
  )
}

export function PhoneNotificationsGroup() {
  const [permission, setPermission] = usePhoneValue(readPermission)
  const [showsWorkday, setShowsWorkday] = usePhoneValue(readWorkday)
  const [isLateOpen, setLateOpen] = useState(false)

  // Allowed in the phone's own settings: the row says "on" at the return, and the server has no token yet.
  const wasDenied = useRef(false)
  useEffect(() => {
    // Compared before the next line overwrites the ref, which still holds the previous permission
    // here. 'denied' followed by 'granted' registers the phone; a first read of 'granted' does
    // not.
    if (wasDenied.current && permission === 'granted') registerPhone()
    wasDenied.current = permission === 'denied'
  }, [permission])

  async function askPermission() {
    // A failed request answers with the permission already known, so the row stays as it was.
    const answer = await requestNativePushPermission().catch(() => permission)
    setPermission(answer)
    return answer === 'granted'
  }

  async function turnPushOn() {
    if (!(await askPermission())) return
    if (await registerPhone()) toast.success(PHONE_COPY.pushTurnedOn)
    else toast.error(NOTIFICATIONS_COPY.pushEnableFailedToast)
  }

  async function changeWorkday(wanted: boolean) {
    // The switch follows the phone's answer, not the wanted value, and a failed call leaves it
    // where it was.
    const answer = await setWorkday(wanted).catch(() => null)
    if (!answer) return
    setShowsWorkday(answer.enabled)
    // The lock screen's notice is a notification too. The push row then says "on", so that has to be true.
    if (wanted && (await askPermission())) await registerPhone()
  }

  return (
    <>
      <ListGroup size="lg" title={PHONE_COPY.notifications}>
        <PushRow permission={permission} onTurnOn={turnPushOn} />
        <SwitchRow
          title={PHONE_COPY.workday}
          help={showsWorkday ? PHONE_COPY.workdayOnHelp : PHONE_COPY.workdayOffHelp}
          checked={showsWorkday === true}
          disabled={showsWorkday === undefined}
          onCheckedChange={changeWorkday}
        />
        <ListRow chevron title={PHONE_COPY.late} help={PHONE_COPY.lateHelp} onClick={() => setLateOpen(true)} />
      </ListGroup>
      <LateNotificationsDialog open={isLateOpen} onOpenChange={setLateOpen} />
    </>
  )
}
