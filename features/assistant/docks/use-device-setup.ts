/*
 * Gathers what the device, the server and this session know about two setup steps, installing the
 * app and turning on notifications, and reduces each to one state for the dock. Successes are also
 * marked in local state, so a step can show as done before the outside facts catch up.
 */
import { useState } from 'react'
import { isNativeApp } from '@/core/app-info'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { inAppBlockedLine } from '@/device/in-app-browser'
import { usePwaInstall } from '@/device/use-pwa-install'
import { useNotificationPreferences } from '@/features/notifications/use-notification-preferences'
import { usePushSubscription } from '@/features/notifications/use-push-subscription'
import { useBusyAction } from '@/shell/base/use-busy-action'
import { installStepState, notificationStepState } from './device-setup-steps'
import { DEVICE_SETUP_COPY } from './dock-copy'

export type InstallStep = ReturnType<typeof useInstallStep>
export type NotificationStep = ReturnType<typeof useNotificationStep>

export function useInstallStep() {
  const { installFlow, device, promptInstall, markInstalled } = usePwaInstall({ manualGuide: false })
  const [markedDone, setMarkedDone] = useState(false)
  const [promptFailed, setPromptFailed] = useState(false)
  // A failed prompt leads to the manual guide only while the flow is still the native prompt; if
  // installFlow changes, the new flow wins.
  const flow = promptFailed && installFlow === 'native-prompt' ? 'manual-browser' : installFlow

  const install = useBusyAction(async () => {
    const outcome = await promptInstall()
    // Any outcome but these two counts as a failed prompt, except in the android-app flow, which
    // stays as it is.
    if (outcome === 'accepted' || outcome === 'installed') setMarkedDone(true)
    else if (flow !== 'android-app') setPromptFailed(true)
  })

  return {
    state: installStepState({ flow, markedDone }),
    iosBrowser: device.iosBrowser ?? 'safari',
    inAppLine: device.inApp && inAppBlockedLine(device.inApp),
    install,
    markInstalled() {
      setMarkedDone(true)
      markInstalled()
    },
  }
}

export function useNotificationStep() {
  const { support, permission, hasLocalSubscription, subscribe } = usePushSubscription()
  const { preferences, hasError, refresh } = useNotificationPreferences(useWorkspaceId())
  const [subscribedHere, setSubscribedHere] = useState(false)
  const [error, setError] = useState<string | null>(null)

  const push = preferences?.channels.push
  // The phone app registers without the key that a browser needs.
  const key = push?.vapidPublicKey ?? (isNativeApp() ? '' : null)
  // Undefined means the preferences have not arrived yet, false that loading them failed.
  const unanswered = hasError ? false : undefined
  const serverAvailable = push ? push.available && key !== null : unanswered
  // In a browser a local subscription counts only if the server knows of at least one device: with
  // a deviceCount of 0 the step stays open.
  const subscribed = subscribedHere || (hasLocalSubscription && (isNativeApp() || (push?.deviceCount ?? 0) > 0))

  const enable = useBusyAction(async () => {
    if (key === null) return
    setError(null)
    const outcome = await subscribe(key)
    if (outcome === 'failed') setError(DEVICE_SETUP_COPY.notifications.failed)
    // An outcome that is neither 'failed' nor 'subscribed' ends here without a message.
    if (outcome !== 'subscribed') return
    setSubscribedHere(true)
    // Not awaited, so the button is not kept busy by the reload; subscribedHere already holds the
    // result.
    void refresh()
  })

  return { state: notificationStepState({ support, permission, subscribed, serverAvailable }), error, enable }
}
