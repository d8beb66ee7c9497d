/*
 * Passes tags, events and the user's identity to the Clarity recorder through `window.clarity`.
 * The calls go through one guard, which drops them during a support session and logs a failure
 * instead of throwing it. `initClarity` has to come first: while `window.clarity` is unset the
 * other calls do nothing, and once it is set they wait in a queue until the script is there.
 */
import { getAppInfo, isNativeApp } from '../app-info'
import { CLARITY_SCRIPT_URL } from '../build-flags'
import { logger } from '../logger'
import { isSupportSessionActive } from '../session/support-session'
import { loadScript } from './load-script'

declare global {
  interface Window {
    /** Until the recorder's script has loaded, its calls wait in `q`. */
    clarity?: ((...call: string[]) => void) & { q?: string[][] }
  }
}

function unlessSupportSession(failure: string, action: () => void) {
  try {
    if (!isSupportSessionActive()) action()
  } catch (error) {
    logger.error(`[Clarity] ${failure} error:`, { error: String(error) })
  }
}

export function initClarity(projectId: string) {
  unlessSupportSession('Initialization', () => {
    if (!projectId || !CLARITY_SCRIPT_URL) return logger.warn('[Clarity] Project ID is not provided')
    const waiting: string[][] = []
    // The function and its `q` share one array, so whatever is called before the script runs can
    // be read from there. A recorder already in place is kept.
    window.clarity ??= Object.assign((...call: string[]) => void waiting.push(call), { q: waiting })
    loadScript('clarity-script', CLARITY_SCRIPT_URL + projectId)
    if (isNativeApp()) tagPhoneApp()
  })
}

function tagPhoneApp() {
  setTag('platform', 'android')
  const info = getAppInfo()
  if (!info) return
  setTag('app_channel', info.channel)
  setTag('app_version', String(info.versionCode))
  setTag('app_bundle', info.bundleVersion)
}

export function setTag(key: string, value: string) {
  unlessSupportSession('Set tag', () => window.clarity?.('set', key, value))
}

/** An event for the recording alone; `track` reaches our own analytics as well. */
export function trackEvent(name: string) {
  unlessSupportSession('Track event', () => window.clarity?.('event', name))
}

export function setupUserTracking(userId: string, workspaceName: string, role: string) {
  unlessSupportSession('Identify', () => window.clarity?.('identify', userId))
  setTag('workspace_name', workspaceName)
  setTag('role', role)
}

export function trackToolsEvent(prefix: string, name: string, tags: Record<string, string | number | boolean> = {}) {
  // Tags go ahead of the event they describe: `('tools_tile', 'reports', { position: 3 })` sets
  // `tools_tile_position` to `3`, then sends `tools_tile_reports`.
  for (const [key, value] of Object.entries(tags)) setTag(`${prefix}_${key}`, String(value))
  trackEvent(`${prefix}_${name}`)
}
