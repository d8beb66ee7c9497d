import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { isBrowserOffline } from '@/core/api/connection-store'
import { track } from '@/core/telemetry/tracker'
import { hasUnsavedInput } from '@/core/unsaved-input'
import { TOUCH_TOAST_ACTION_STYLE, toast } from '@/kit/feedback/toast'
import { requestLeave } from '@/shell/base/leave-guards'
import type { OfferedBundle } from '../app-records'
import { useAppResume } from '../phone/plugin-listeners'
import { applyStagedBundleNow, downloadBundle, findBundleUpdate } from './bundle-updater'
import { UPDATE_COPY } from './update-copy'

type Trigger = 'start' | 'resume'

export interface BundleGateView {
  phase: 'downloading' | 'applying'
  isCritical?: boolean
  /** From 0 to 1, where it is known. */
  progress?: number
  /** There once the user may go on with the running bundle. */
  skip?: () => void
}

const GATE_AFTER_AWAY_MS = 900_000
/** By then the user is at work, and is not interrupted. */
const QUIET_AFTER_MS = 1500
const SKIP_AFTER_MS = 4000
const CRITICAL_WAIT_MS = 20_000
const READY_TOAST_MS = 10_000
/** A smaller bundle is there before a bar could be read. */
const PROGRESS_FROM_BYTES = 409_600

function offerRefresh() {
  toast(UPDATE_COPY.ready, {
    duration: READY_TOAST_MS,
    action: { label: UPDATE_COPY.refresh, onClick: () => requestLeave(() => applyStagedBundleNow().catch(() => {})) },
    actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
  })
}

/**
 * Looks for a new bundle at the start and at every return to the app. It is installed in front of the user at the
 * start and after a long absence, and otherwise only downloaded. Null while there is nothing to show.
 */
export function useBundleGate(): BundleGateView | null {
  const [view, setView] = useState<BundleGateView | null>(null)
  const isRunning = useRef(false)
  const amend = (patch: Partial<BundleGateView>) => setView((shown) => shown && { ...shown, ...patch })

  async function apply(isCritical?: boolean) {
    setView({ phase: 'applying', isCritical })
    await applyStagedBundleNow().catch(() => setView(null))
  }

  async function downloadInFront(bundle: OfferedBundle, trigger: Trigger) {
    const { critical, sizeBytes } = bundle
    const startedAt = Date.now()
    const seconds = () => Math.round((Date.now() - startedAt) / 1000)
    let isSkipped = false

    function stepAside() {
      isSkipped = true
      setView(null)
    }
    function skip() {
      track('ota_gate', { result: 'skipped', seconds: seconds() })
      stepAside()
    }

    setView({ phase: 'downloading', isCritical: critical })
    const timer = critical ? setTimeout(stepAside, CRITICAL_WAIT_MS) : setTimeout(() => amend({ skip }), SKIP_AFTER_MS)
    const onProgress = sizeBytes >= PROGRESS_FROM_BYTES ? (progress: number) => amend({ progress }) : undefined
    const bundleId = await downloadBundle(bundle, onProgress)
    clearTimeout(timer)

    const facts = { trigger, seconds: seconds() }
    if (!bundleId) {
      track('ota_gate', { result: 'failed', ...facts })
      setView(null)
    } else if (isSkipped) {
      track('ota_gate', { result: 'ready_after_skip', ...facts })
      offerRefresh()
    } else {
      track('ota_gate', { result: 'applied', ...facts, critical })
      await apply(critical)
    }
  }

  async function update(trigger: Trigger, mayGate: boolean) {
    const askedAt = Date.now()
    const decision = await findBundleUpdate()
    // A half-filled form outweighs a new bundle, which the next start takes.
    const isGated = mayGate && !hasUnsavedInput() && Date.now() - askedAt < QUIET_AFTER_MS

    if (decision.kind === 'staged' && isGated) {
      track('ota_gate', { result: 'apply_staged', trigger })
      await apply()
    } else if (decision.kind === 'download') {
      if (isGated) await downloadInFront(decision.bundle, trigger)
      else downloadBundle(decision.bundle)
    }
  }

  function run(trigger: Trigger, awayMs = 0) {
    if (isBrowserOffline() || isRunning.current) return
    isRunning.current = true
    update(trigger, trigger === 'start' || awayMs >= GATE_AFTER_AWAY_MS).finally(() => {
      isRunning.current = false
    })
  }

  const runAtStart = useEffectEvent(() => run('start'))
  useEffect(() => runAtStart(), [])
  useAppResume((awayMs) => run('resume', awayMs))

  return view
}
