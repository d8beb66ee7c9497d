// Where the two steps of setting up a device stand, and the line that tells the assistant how they ended.
import type { InstallFlow } from '@/device/use-pwa-install'
import type { PushSupport } from '@/features/notifications/use-push-subscription'

export type InstallStepState = 'done' | 'native' | 'android-app' | 'manual-ios' | 'manual-browser' | 'in-app-browser'
export type NotificationStepState = 'checking' | 'unsupported' | 'ios-needs-install' | 'done' | 'denied' | 'available'
type Outcome = 'done' | 'unsupported' | 'later'

/**
 * The dock uses this both as the button's label and as the text it submits, so a new wording
 * changes both.
 */
export const DEVICE_SETUP_LATER_TEXT = 'بعداً'

/**
 * `satisfies` makes a missing flow a compile error. Three flows share `manual-browser`, because
 * they get the same written hint.
 */
const INSTALL_STATES = {
  installed: 'done',
  'in-app-browser': 'in-app-browser',
  'native-prompt': 'native',
  'android-app': 'android-app',
  'manual-ios': 'manual-ios',
  'manual-mac-safari': 'manual-browser',
  'desktop-app': 'manual-browser',
  'manual-browser': 'manual-browser',
} satisfies Record<InstallFlow, InstallStepState>

const OUTCOME_COPY = {
  app: { done: 'اپ نصب شد ✅', unsupported: 'اپ: روی این دستگاه نمی‌شه', later: 'اپ: بعداً' },
  notifications: {
    done: 'اعلان‌ها روشن شد ✅',
    unsupported: 'اعلان‌ها: روی این دستگاه نمی‌شه',
    later: 'اعلان‌ها: بعداً',
  },
}

/**
 * A mark set by hand wins over the detected flow, except in an in-app browser: marked with
 * `manual-ios` gives `done`, marked with `in-app-browser` stays `in-app-browser`.
 */
export const installStepState = ({ flow, markedDone }: { flow: InstallFlow; markedDone: boolean }): InstallStepState =>
  markedDone && flow !== 'in-app-browser' ? 'done' : INSTALL_STATES[flow]

interface NotificationFacts {
  support: PushSupport
  permission: NotificationPermission
  subscribed: boolean
  /** Unset while the server has not said. */
  serverAvailable?: boolean
}

/**
 * The order of the checks decides. A granted subscription counts as done even when the server says
 * it is unavailable. A server that says no comes before a denied permission, so nobody is sent to
 * change a browser setting in vain. A denied permission shows at once, without waiting for the
 * server.
 */
export function notificationStepState(facts: NotificationFacts): NotificationStepState {
  const { support, permission, subscribed, serverAvailable } = facts
  // Every other support value is also the name of a step state, so it is returned as it is.
  if (support !== 'supported') return support
  if (subscribed && permission === 'granted') return 'done'
  if (serverAvailable === false) return 'unsupported'
  if (permission === 'denied') return 'denied'
  return serverAvailable ? 'available' : 'checking'
}

export function installOutcome(state: InstallStepState): Outcome {
  if (state === 'in-app-browser') return 'unsupported'
  return state === 'done' ? 'done' : 'later'
}

/**
 * `checking`, `denied` and `ios-needs-install` all count as `later`, because each of them can
 * still change.
 */
export const notificationOutcome = (state: NotificationStepState): Outcome =>
  state === 'done' || state === 'unsupported' ? state : 'later'

export const deviceSetupSummary = ({ app, notifications }: { app: Outcome; notifications: Outcome }) =>
  `${OUTCOME_COPY.app[app]} · ${OUTCOME_COPY.notifications[notifications]}`
