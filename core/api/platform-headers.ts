/*
 * Builds the request headers that tell the server which app is calling and which build of it, from
 * the facts that the desktop or phone shell gives.
 */
import { desktopInfo, desktopOs, getAppInfo, isDesktopApp, isNativeApp } from '../app-info'

interface Installation {
  versionCode?: number
  versionName?: string
  channel?: string
  bundleVersion?: string
  installationId?: string
}

function headersOf(platform: string | null, installation: Installation | null) {
  const headers = Object.entries({
    'X-Client-Platform': platform,
    'X-App-Version-Code': installation?.versionCode,
    'X-App-Version-Name': installation?.versionName,
    'X-App-Channel': installation?.channel,
    'X-Bundle-Version': installation?.bundleVersion,
    'X-Installation-Id': installation?.installationId,
  })
  // Without this filter a missing value would be sent as the text "undefined"; a 0 is kept, as
  // "0".
  return Object.fromEntries(headers.flatMap(([name, value]) => (value == null ? [] : [[name, String(value)]])))
}

/** The headers that name the phone or desktop app; none in a plain browser. */
export function platformHeaders(): Record<string, string> {
  if (isDesktopApp()) {
    const info = desktopInfo()
    // Without info, null is passed on and at most the platform header is left. `channel` comes
    // last, so it wins over one in the info.
    return headersOf(desktopOs(), info && { ...info, channel: 'direct' })
  }
  return isNativeApp() ? headersOf('android', getAppInfo()) : {}
}
