import { formatNumberFa } from '@/kit/format/numbers'
import { cn } from '@/kit/foundation/cn'
import { SETUP_COPY } from './setup-copy'

export function StepProgress({ step, total, className }: { step: number; total: number; className?: string }) {
  const share = total > 0 ? Math.min(Math.max(step / total, 0), 1) : 0
  const figures = [formatNumberFa(step), formatNumberFa(total)] as const
  return (
    <div data-slot="step-progress" className={cn('flex items-center gap-3', className)}>
      <div
        role="progressbar"
        aria-label={SETUP_COPY.progress}
        aria-valuemin={0}
        aria-valuemax={total}
        aria-valuenow={step}
        aria-valuetext={SETUP_COPY.stepOf(...figures)}
        className="h-1 flex-1 overflow-hidden rounded-full bg-sunken"
      >
        <div
          className="h-full rounded-full bg-ink transition-[width] duration-slow"
          style={{ width: `${share * 100}%` }}
        />
      </div>
      <span aria-hidden className="nums-price shrink-0 text-caption text-ink-2">
        {SETUP_COPY.countOf(...figures)}
      </span>
    </div>
  )
}
