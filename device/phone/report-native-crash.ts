import { localStore } from '@/core/local-store'
import { track } from '@/core/telemetry/tracker'
import { appVersionLine } from '../app-version-line'
import { readCrashLog } from '../crash-log'

const REPORTED_KEY = 'vorla-native-crash-reported'

/** The log itself stays, for a support request to carry. */
export async function reportNativeCrashOnce(): Promise<void> {
  const log = await readCrashLog()
  if (!log) return
  const signature = `${log.length}:${log.slice(0, 80)}`
  if (localStore.get(REPORTED_KEY) === signature) return
  localStore.set(REPORTED_KEY, signature)
  // Without the mark, every start would report it again.
  if (localStore.get(REPORTED_KEY) !== signature) return
  const message = log.split('\n').slice(0, 3).join(' | ').slice(0, 300)
  track('native_crash', { message, version: appVersionLine() })
}
