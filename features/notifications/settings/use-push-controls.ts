/*
 * Joins what this device knows about push with what the server knows, and derives the card to show
 * and the actions to offer. Enabling and disabling act on the device first and then refresh the
 * preferences, because the derived state needs both sides.
 */
import { useEffect, useRef } from 'react'
import { isNativeApp } from '@/core/app-info'
import { usePwaInstall } from '@/device/use-pwa-install'
import { toast } from '@/kit/feedback/toast'
import { useBusyAction } from '@/shell/base/use-busy-action'
import type { NotificationChannels } from '../notification-preferences'
import { NOTIFICATIONS_COPY } from '../notifications-copy'
import { type DevicePushState, usePushSubscription } from '../use-push-subscription'

export type PushCardState = 'hidden' | 'ios' | 'denied' | 'default'

function cardStateOf({ support, permission }: DevicePushState, pushOnThisDevice: boolean): PushCardState {
  // The order matters: a device that cannot have push, or already has it, shows no card even if
  // the permission reads 'denied'.
  if (support === 'checking' || support === 'unsupported' || pushOnThisDevice) return 'hidden'
  if (support === 'ios-needs-install') return 'ios'
  return permission === 'denied' ? 'denied' : 'default'
}

export function usePushControls(push: NotificationChannels['push'] | undefined, refresh: () => Promise<void>) {
  const device = usePushSubscription()
  const { support, permission, hasLocalSubscription, resync } = device
  const { promptInstall } = usePwaInstall()
  // Both sides must agree. A local subscription with a deviceCount of 0 counts as off, so the card
  // returns and push can be enabled again.
  const pushOnThisDevice = support === 'supported' && hasLocalSubscription && (push?.deviceCount ?? 0) > 0

  // Browsers renew subscriptions without telling anyone, so each visit sends the current one.
  const resent = useRef(false)
  useEffect(() => {
    // The ref limits this to one send per mount, however often the state changes.
    if (resent.current || !pushOnThisDevice || permission !== 'granted') return
    resent.current = true
    resync()
  }, [pushOnThisDevice, permission, resync])

  const enable = useBusyAction(async () => {
    // A browser without a key stops at the next line; the phone app goes on, as its register takes
    // no key.
    const key = push?.vapidPublicKey ?? (isNativeApp() ? '' : null)
    if (key === null) return
    const outcome = await device.subscribe(key)
    if (outcome === 'failed') toast.error(NOTIFICATIONS_COPY.pushEnableFailedToast)
    // Any outcome besides 'failed' and 'subscribed' ends quietly.
    if (outcome !== 'subscribed') return
    // Until the new deviceCount is read, pushOnThisDevice may still be false, so the toast waits
    // for it.
    await refresh()
    toast.success(NOTIFICATIONS_COPY.pushEnabledToast)
  })

  const disable = useBusyAction(async () => {
    if (!(await device.unsubscribe())) return toast.error(NOTIFICATIONS_COPY.pushDisableFailedToast)
    await refresh()
    toast.success(NOTIFICATIONS_COPY.pushDisabledToast)
  })

  return { pushOnThisDevice, cardState: cardStateOf(device, pushOnThisDevice), enable, disable, promptInstall }
}

export type PushControls = ReturnType<typeof usePushControls>
