/*
 * Picks one install flow for a device from a chain of checks in which the first match wins, so
 * their order is the rule. 'manual-browser' is what remains when nothing else fits.
 */
import { canAddToDock, type InstallDevice } from '../install-device'

export type InstallFlow =
  | 'installed'
  | 'in-app-browser'
  | 'android-app'
  | 'native-prompt'
  | 'manual-ios'
  | 'manual-mac-safari'
  | 'desktop-app'
  | 'manual-browser'

export interface InstallFacts {
  installed: boolean
  /** The user, or an earlier visit, said so. */
  markedInstalled: boolean
  nativePrompt: boolean
  device: InstallDevice
}

export interface AppPages {
  android: string
  desktop: string
}

export function installFlowOf(facts: InstallFacts, appPages: AppPages): InstallFlow {
  const { device } = facts
  if (facts.installed) return 'installed'
  if (device.inApp) return 'in-app-browser'
  if (appPages.android && device.android) return 'android-app'
  // A live prompt outranks the stored mark, since a browser that offers installation shows that
  // the app has been removed.
  if (facts.nativePrompt) return 'native-prompt'
  if (facts.markedInstalled) return 'installed'
  if (device.iosBrowser) return 'manual-ios'
  if (canAddToDock(device)) return 'manual-mac-safari'
  const hasDesktopApp = appPages.desktop && (device.desktop === 'windows' || device.desktop === 'macos')
  // Safari 16.6 on a Mac is too old for the Dock and gets 'desktop-app'; Chrome on the same Mac
  // gets 'manual-browser'.
  return hasDesktopApp && device.desktopBrowser !== 'chromium' ? 'desktop-app' : 'manual-browser'
}
