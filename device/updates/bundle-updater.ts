// The phone app runs the panel from a web bundle on the device. A new one is downloaded and staged by the shell, and
// applied when the panel says so. Load this module inside the phone shell only.
import { loadAppInfo } from '@/core/app-info'
import { appApi } from '../app-api'
import type { OfferedBundle } from '../app-records'
import { VorlaUpdater } from '../native-plugins'
import { listening } from '../phone/plugin-listeners'

export type BundleDecision =
  { kind: 'none' | 'failed' } | { kind: 'staged'; bundleId: string } | { kind: 'download'; bundle: OfferedBundle }

/** "none" means that the server was asked and has nothing for this app. */
export type BundleCheckOutcome = Exclude<BundleDecision, { kind: 'download' }>

const downloads = new Map<string, Promise<string | null>>()
let runningCheck: Promise<BundleCheckOutcome> | null = null

export const getUpdaterState = () => VorlaUpdater.getState()

export const currentBundleId = async () => (await getUpdaterState()).current

/** The panel reloads from the new bundle. */
export const applyStagedBundleNow = () => VorlaUpdater.apply({ now: true })

/** Tells the shell that this bundle has started, and the server of those that did not. What fails waits for the next start. */
export async function confirmBundleReady(): Promise<void> {
  try {
    await VorlaUpdater.appReady()
    const { unreportedFailures } = await getUpdaterState()
    if (unreportedFailures.length === 0) return
    await Promise.all(unreportedFailures.map((bundleId) => appApi.reportBundleFailed(bundleId)))
    await VorlaUpdater.clearReportedFailures()
  } catch {}
}

export async function findBundleUpdate(): Promise<BundleDecision> {
  try {
    const info = await loadAppInfo()
    if (!info) return { kind: 'failed' }
    const { current, pending, failed } = await getUpdaterState()
    const { update, bundle } = await appApi.checkBundle({
      platform: 'android',
      nativeVersionCode: info.versionCode,
      bundleVersion: current,
      installationId: info.installationId,
    })
    if (!update || !bundle || bundle.bundleId === current || bundle.bundleId === pending) {
      return pending && pending !== current ? { kind: 'staged', bundleId: pending } : { kind: 'none' }
    }
    if (failed.includes(bundle.bundleId) || bundle.minNativeVersionCode > info.versionCode) return { kind: 'none' }
    return { kind: 'download', bundle: { ...bundle, critical: Boolean(bundle.critical) } }
  } catch {
    return { kind: 'failed' }
  }
}

function transfer({ bundleId, url, sha256 }: OfferedBundle) {
  const download =
    downloads.get(bundleId) ??
    VorlaUpdater.download({ bundleId, url, sha256 })
      .then(
        () => bundleId,
        () => null,
      )
      .finally(() => downloads.delete(bundleId))
  downloads.set(bundleId, download)
  return download
}

/** The bundle's id once it is staged, null on any failure. Callers share one transfer; `onProgress` gets 0 to 1. */
export function downloadBundle(bundle: OfferedBundle, onProgress?: (share: number) => void): Promise<string | null> {
  const stopListening =
    onProgress &&
    listening(
      VorlaUpdater.addListener('downloadProgress', ({ bundleId, received, total }) => {
        if (bundleId === bundle.bundleId && total > 0) onProgress(Math.min(1, received / total))
      }),
    )
  return transfer(bundle).finally(stopListening)
}

async function findAndStage(): Promise<BundleCheckOutcome> {
  const decision = await findBundleUpdate()
  if (decision.kind !== 'download') return decision
  const bundleId = await downloadBundle(decision.bundle)
  return bundleId ? { kind: 'staged', bundleId } : { kind: 'failed' }
}

/** Stages whatever is new, and never rejects. Callers at the same time share one check. */
export function checkForBundleUpdate(): Promise<BundleCheckOutcome> {
  runningCheck ??= findAndStage().finally(() => {
    runningCheck = null
  })
  return runningCheck
}
