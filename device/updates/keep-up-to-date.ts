/*
 * Starts the version watch, then awaits worker registration, under one signal.
 */
import { watchVersion } from './version-watch'
import { registerWorker } from './worker-registration'

export async function keepUpToDate(signal: AbortSignal) {
  if (signal.aborted) return
  watchVersion(signal)
  await registerWorker(signal)
}
