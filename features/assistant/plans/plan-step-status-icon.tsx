/*
 * Draws the round mark beside a step, picking colour and icon from one table keyed by status. The
 * table is checked against PlanStepStatus, so a new status fails to compile until it has a mark.
 * The step's icon wraps the mark in a Swap keyed by the status, which ties the transition to a
 * status change and not to every render.
 */
import { Check, Minus, Undo2, X } from 'lucide-react'
import type { ReactNode } from 'react'
import { Spinner } from '@/kit/feedback/spinner'
import { cn } from '@/kit/foundation/cn'
import { faCount } from '../model/fa-count'
import type { PlanStep, PlanStepStatus } from '../model/plan-view'
import { Swap } from '../thread/swap'

const QUIET = 'bg-sunken text-ink-2'
const SHRUNK = { scale: 0.6 }

const MARKS = {
  pending: { tone: QUIET, icon: null },
  running: { tone: 'bg-sunken text-ink', icon: <Spinner className="size-3.5" /> },
  succeeded: { tone: 'bg-ink text-on-ink', icon: <Check /> },
  failed: { tone: 'bg-danger text-surface', icon: <X /> },
  skipped: { tone: QUIET, icon: <Minus /> },
  compensated: { tone: QUIET, icon: <Undo2 className="rtl:-scale-x-100" /> },
} satisfies Record<PlanStepStatus, { tone: string; icon: ReactNode }>

/** The round mark of a step, or of a whole plan. Its text always stands beside it. */
export function StatusMark({ status, children }: { status: PlanStepStatus; children?: ReactNode }) {
  // Of the marks only pending has a null icon, so children, such as the step number, appear there
  // and are ignored for the rest.
  const { tone, icon } = MARKS[status]
  return (
    <span aria-hidden className={cn('icons-3.5 grid size-6 shrink-0 place-items-center rounded-full text-micro', tone)}>
      {icon ?? children}
    </span>
  )
}

export interface StepProps {
  step: PlanStep
  showStatus?: boolean
  className?: string
}

export function PlanStepStatusIcon({ step, showStatus, className }: StepProps) {
  // Without showStatus every step is treated as pending: step 3 shows its number even if it has
  // already succeeded.
  const status = showStatus ? step.status : 'pending'
  return (
    <Swap swapKey={status} from={SHRUNK} to={SHRUNK} seconds={0.25} className={cn('size-6 shrink-0', className)}>
      <StatusMark status={status}>{faCount(step.seq)}</StatusMark>
    </Swap>
  )
}
