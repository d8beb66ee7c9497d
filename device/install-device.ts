/*
 * Turns the user agent, platform and touch points into one `InstallDevice` record.
 * `readInstallDevice` settles the mobile system first and reads the desktop fields only when the
 * device is neither Android nor iOS, so the two groups are never filled together. Nothing is
 * cached: each call parses the strings anew.
 */
import { detectInAppBrowser, type InAppBrowser, mobileOsOf } from './detect-in-app-browser'

export interface InstallDevice {
  android: boolean
  ios: boolean
  /** Null also on an iOS browser that cannot add a page to the home screen. */
  iosBrowser: 'safari-26' | 'safari' | 'other' | null
  inApp: InAppBrowser | null
  desktop: 'windows' | 'macos' | 'linux' | null
  desktopBrowser: 'firefox' | 'chromium' | 'safari' | null
  safariVersion: number | null
}

type BrowserFacts = Pick<Navigator, 'userAgent' | 'platform' | 'maxTouchPoints'>

/** From this version on, browsers other than Safari may add to the home screen. The minor counts in hundredths. */
const IOS_16_4 = 16.04

function safariVersionOf(userAgent: string) {
  const [, version] = /Version\/(\d+(?:\.\d+)?)/.exec(userAgent) ?? []
  return version ? Number(version) : null
}

function iosBrowserOf(userAgent: string): InstallDevice['iosBrowser'] {
  if (/CriOS|FxiOS|EdgiOS/.test(userAgent)) {
    // iOS 16_3 becomes 16.03, below 16.04, and gives null; 16_10 becomes 16.1 and passes, whereas
    // a plain decimal 16.10 would sort below 16.4. Without a readable version the answer is
    // 'other'.
    const [, major, minor] = /OS (\d+)_(\d+)/.exec(userAgent) ?? []
    return major && Number(major) + Number(minor) / 100 < IOS_16_4 ? null : 'other'
  }
  if (!userAgent.includes('Safari/')) return null
  // Relies on the `Version/` token, not the system number: an iPhone reporting OS 18_6 with
  // Version/26.0 is 'safari-26'.
  return (safariVersionOf(userAgent) ?? 0) >= 26 ? 'safari-26' : 'safari'
}

function desktopOf(userAgent: string): InstallDevice['desktop'] {
  if (userAgent.includes('Windows NT')) return 'windows'
  if (userAgent.includes('Macintosh')) return 'macos'
  return /Linux|X11|CrOS/.test(userAgent) ? 'linux' : null
}

function desktopBrowserOf(userAgent: string): InstallDevice['desktopBrowser'] {
  if (userAgent.includes('Firefox/')) return 'firefox'
  // Chromium user agents also contain `Safari/`, so this test has to come before the one for
  // Safari.
  if (/(Chrome|Chromium|Edg|OPR)\//.test(userAgent)) return 'chromium'
  return userAgent.includes('Safari/') ? 'safari' : null
}

export function readInstallDevice({ userAgent, platform, maxTouchPoints }: BrowserFacts = navigator): InstallDevice {
  const os = mobileOsOf(userAgent)
  const android = os === 'android'
  // An iPad can present itself as a Mac; more than one touch point tells them apart.
  const isIpadAsMac = userAgent.includes('Macintosh') && platform === 'MacIntel' && maxTouchPoints > 1
  const ios = !android && (os === 'ios' || isIpadAsMac)
  const desktop = android || ios ? null : desktopOf(userAgent)
  const desktopBrowser = desktop && desktopBrowserOf(userAgent)
  return {
    android,
    ios,
    iosBrowser: ios ? iosBrowserOf(userAgent) : null,
    inApp: detectInAppBrowser(userAgent),
    desktop,
    desktopBrowser,
    safariVersion: desktopBrowser === 'safari' ? safariVersionOf(userAgent) : null,
  }
}

/** Safari on a Mac installs through "Add to Dock" since version 17. */
export function canAddToDock({ desktop, safariVersion }: InstallDevice) {
  return desktop === 'macos' && (safariVersion ?? 0) >= 17
}
