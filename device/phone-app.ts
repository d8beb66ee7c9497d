import { loadAppInfo } from '@/core/app-info'
import type { VorlaApp } from './native-plugins'

/** The version code of phone app 1.0.1, the first with text size, crash log and contacts. */
export const NATIVE_1_0_1 = 2

/** True inside a phone app of at least this version code. */
export async function nativeSince(versionCode: number): Promise<boolean> {
  const info = await loadAppInfo()
  return info !== null && info.versionCode >= versionCode
}

/** Calls the app plugin of a phone app that is new enough. Null in an older one, in a browser and on any failure. */
export async function askPhoneApp<Answer>(
  sinceVersionCode: number,
  ask: (app: typeof VorlaApp) => Promise<Answer>,
): Promise<Answer | null> {
  try {
    if (!(await nativeSince(sinceVersionCode))) return null
    const plugins = await import('./native-plugins')
    return (await ask(plugins.VorlaApp)) ?? null
  } catch {
    return null
  }
}
