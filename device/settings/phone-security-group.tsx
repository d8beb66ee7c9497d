/*
 * Shows the security rows of the phone's settings: the biometric lock, access to contacts, and a
 * fixed row about offline use. The lock and contacts rows keep their state through usePhoneValue,
 * so a change made in the phone's own settings appears when the page is visible again. The lock's
 * switch moves only after switchLock reports success.
 */
import { Button } from '@/kit/actions/button'
import { toast } from '@/kit/feedback/toast'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SwitchRow } from '@/kit/lists/switch-row'
import { Badge } from '@/kit/marks/badge'
import {
  biometricAvailability,
  isBiometricLockOn,
  setBiometricLock,
  unlockWithBiometric,
} from '../phone/biometric-lock'
import { contactsPermission, openContactsPermissionSettings, requestContactsPermission } from '../phone-contacts'
import { PHONE_COPY } from './phone-copy'
import { usePhoneValue } from './use-phone-value'

/** Only somebody who can open the lock may close it. */
async function switchLock(isOn: boolean) {
  try {
    // Unlocking comes before the setting is stored, so a failed attempt leaves the lock off.
    // Turning it off skips this step.
    if (isOn && !(await unlockWithBiometric())) return false
    await setBiometricLock(isOn)
    return true
  } catch {
    // Errors count as a refusal, so the caller has one false to handle.
    return false
  }
}

function LockRow() {
  const [isOn, setOn] = usePhoneValue(isBiometricLockOn)
  const [availability] = usePhoneValue(biometricAvailability)
  // Only an explicit false makes the row unavailable; while the answer is still undefined, the
  // lock counts as usable.
  const isUsable = availability?.available !== false
  const usableHelp = isOn ? PHONE_COPY.lockOnHelp : PHONE_COPY.lockOffHelp

  async function change(wanted: boolean) {
    if (await switchLock(wanted)) setOn(wanted)
    else if (wanted) toast.error(PHONE_COPY.lockFailed)
  }

  return (
    <SwitchRow
      title={PHONE_COPY.lock}
      help={isUsable ? usableHelp : PHONE_COPY.lockUnusableHelp}
      checked={isOn === true}
      disabled={isOn === undefined}
      unavailable={!isUsable}
      onCheckedChange={change}
    />
  )
}

function ContactsRow() {
  const [permission, setPermission] = usePhoneValue(contactsPermission)
  if (!permission) return null
  if (permission === 'granted') {
    const badge = <Badge variant="success">{PHONE_COPY.granted}</Badge>
    return <ListRow title={PHONE_COPY.contacts} help={PHONE_COPY.contactsGrantedHelp} trailing={badge} />
  }

  // An empty answer keeps the known permission. After 'denied' the button opens the settings
  // instead of asking.
  const ask = async () => setPermission((await requestContactsPermission()) ?? permission)
  return (
    <ListRow
      title={PHONE_COPY.contacts}
      help={PHONE_COPY.contactsHelp}
      trailing={
        <Button variant="tonal" size="sm" onClick={permission === 'denied' ? openContactsPermissionSettings : ask}>
          {PHONE_COPY.grant}
        </Button>
      }
    />
  )
}

export function PhoneSecurityGroup() {
  return (
    <ListGroup size="lg" title={PHONE_COPY.security}>
      <LockRow />
      <ContactsRow />
      <ListRow
        title={PHONE_COPY.offline}
        help={PHONE_COPY.offlineHelp}
        trailing={<Badge variant="success">{PHONE_COPY.on}</Badge>}
      />
    </ListGroup>
  )
}
