import { loadAppInfo } from '@/core/app-info'
import type { VorlaApp } from './native-plugins'

/** The version code of phone app 1.0.1, the first with text size, crash log and contacts. */
export const NATIVE_1_0_1 = 2

/** Calls the app plugin of a phone app that is new enough. Null in an older one, in a browser and on any failure. */
export async function askPhoneApp<Answer>(
  sinceVersionCode: number,
  ask: (app: typeof VorlaApp) => Promise<Answer>,
): Promise<Answer | null> {
  try {
    const info = await loadAppInfo()
    if (!info || info.versionCode < sinceVersionCode) return null
    const plugins = await import('./native-plugins')
    return (await ask(plugins.VorlaApp)) ?? null
  } catch {
    return null
  }
}
