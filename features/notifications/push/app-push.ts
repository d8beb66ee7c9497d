/*
 * Implements DevicePush for the phone app on top of the phone-push module, which is imported on
 * first use. The closure keeps the last known registration and permission: check refreshes both,
 * the actions update what they change, and isRegistered answers from memory without waiting.
 */
import { isSupportSessionActive } from '@/core/session/support-session'
import type { DevicePush } from './device-push'

const loadPhonePush = () => import('@/device/phone-push')

export function createAppPush(): DevicePush {
  let registered = false
  let permission: NotificationPermission = 'default'

  return {
    async check() {
      if (isSupportSessionActive()) return { support: 'unsupported', permission }
      try {
        const { getNativePushStatus, isAppPushRegistered } = await loadPhonePush()
        const status = await getNativePushStatus()
        permission = status.permission
        // An app registration does not count while the permission is missing.
        registered = permission === 'granted' && isAppPushRegistered()
        return { support: status.fcmAvailable ? 'supported' : 'unsupported', permission }
      } catch {
        return { support: 'unsupported', permission }
      }
    },

    isRegistered: () => registered,

    async askPermission() {
      permission = await (await loadPhonePush()).requestNativePushPermission()
      return permission
    },

    async register() {
      // The key that DevicePush passes is not needed here, so the parameter is left out.
      registered = await (await loadPhonePush()).syncAppDevice()
      return registered
    },

    async unregister() {
      const withdrawn = await (await loadPhonePush()).disableAppPush()
      if (withdrawn) registered = false
      return withdrawn
    },

    async resend() {
      // Best effort: a failure is dropped, and null says that no device count is known.
      await (await loadPhonePush()).syncAppDevice().catch(() => {})
      return null
    },
  }
}
