/*
 * Covers the panel while a web bundle is being installed. What it shows comes from useBundleGate:
 * a phase that picks the title, a critical flag, a progress share and a skip function.
 */
import { Button } from '@/kit/actions/button'
import { Progress } from '@/kit/feedback/progress'
import { Spinner } from '@/kit/feedback/spinner'
import { DialogDescription, DialogTitle } from '@/kit/overlays/dialog'
import { GateScreen } from '../phone/gate-screen'
import { UPDATE_COPY } from './update-copy'
import { useBundleGate } from './use-bundle-gate'

/** The screen behind which a new web bundle is installed. It lies above the store's required update too. */
export function BundleUpdateGate() {
  const view = useBundleGate()
  // Without a view the panel stays uncovered.
  if (!view) return null
  const { phase, isCritical, progress, skip } = view

  // Progress is tested against undefined so that 0 still draws the bar. The button's box keeps its
  // height without a skip.
  return (
    <GateScreen aria-live="polite" className="z-70">
      <Spinner size="xl" aria-hidden className="mb-2 text-ink-2" />
      <DialogTitle className="text-center">{UPDATE_COPY[phase]}</DialogTitle>
      {isCritical && <DialogDescription>{UPDATE_COPY.critical}</DialogDescription>}
      {progress !== undefined && (
        <Progress value={Math.round(100 * progress)} aria-label={UPDATE_COPY.progress} className="mt-2 h-2 max-w-64" />
      )}
      <div className="mt-4 h-11">
        {skip && (
          <Button variant="neutral" onClick={skip}>
            {UPDATE_COPY.skip}
          </Button>
        )}
      </div>
    </GateScreen>
  )
}
