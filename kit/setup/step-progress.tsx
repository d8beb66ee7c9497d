/*
 * Shows how far a setup has come, as a bar and as figures.
 */
import { Progress } from '@/kit/feedback/progress'
import { formatNumberFa } from '@/kit/format/numbers'
import { cn } from '@/kit/foundation/cn'
import { SETUP_COPY } from './setup-copy'

export function StepProgress({ step, total, className }: { step: number; total: number; className?: string }) {
  // `as const` keeps this a pair, which TypeScript needs to spread it into functions of two
  // parameters.
  const figures = [formatNumberFa(step), formatNumberFa(total)] as const
  // Step 2 of 5 fills 40 percent; a total of 0 gives 0 instead of dividing by it.
  return (
    <div data-slot="step-progress" className={cn('flex items-center gap-3', className)}>
      <Progress
        value={total > 0 ? (step / total) * 100 : 0}
        max={total}
        aria-label={SETUP_COPY.progress}
        aria-valuenow={step}
        aria-valuetext={SETUP_COPY.stepOf(...figures)}
        className="h-1 flex-1 *:bg-ink"
      />
      <span aria-hidden className="nums-price shrink-0 text-caption text-ink-2">
        {SETUP_COPY.countOf(...figures)}
      </span>
    </div>
  )
}
