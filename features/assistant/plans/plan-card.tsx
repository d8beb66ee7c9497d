/*
 * Picks the phase to draw from the plan's status and the clock, and decides what pressing a button
 * leads to. Ticks, the running action and the plan go down in one `approval` object, shared by the
 * pending phase and the details dialog, so both show and do the same. A press to approve passes
 * through fixed checks: typed corrections go first, then missing money ticks, then an empty
 * choice, and only then is the approval sent. Focus is looked after here too, because a phase
 * change can remove the control that held it.
 */
import { type MouseEvent, useId, useRef, useState } from 'react'
import { bringIntoView } from '@/kit/foundation/bring-into-view'
import { cn } from '@/kit/foundation/cn'
import { DOCK_SURFACE } from '../docks/dock-frame'
import { planLiveMessage } from '../model/plan-copy'
import type { PlanStatus, PlanView } from '../model/plan-view'
import { vorliApprovalText } from '../model/status'
import { isFocusLost, Swap } from '../thread/swap'
import { type Approval, SheetApproval } from './approval-controls'
import { CompensatedPhase, FailedPhase, InactivePhase, SucceededPhase } from './finished-phases'
import { GrowingBox } from './growing-box'
import { PendingPhase } from './pending-phase'
import type { ApprovalSelection } from './plan-approval'
import { PlanDetailsDialog } from './plan-details-dialog'
import { RunningPhase } from './running-phase'
import { typedOver } from './typed-values'
import { useCardAction } from './use-card-action'
import { usePlanChoices } from './use-plan-choices'
import { usePlanClock } from './use-plan-clock'

/** A callback that returns a promise is awaited, and its failure is shown on the card. */
export interface PlanCardProps {
  plan: PlanView
  onApprove: (hash: string, selection: ApprovalSelection) => unknown
  onCancel: () => unknown
  /** The owner wants to change the plan by writing to the assistant. */
  onEdit: () => void
  /** Sends the correction of guessed values as a message. Tells whether it was answered. */
  onRevise?: (text: string) => Promise<boolean>
  onUndo: () => unknown
  onRetry: (stepId: string) => unknown
  onSkip?: (stepId: string) => unknown
  onRepropose?: () => void
  /** Draws the approval's buttons into `actionsTarget`. */
  actionsInBar?: boolean
  /**
   * While this is null or absent, the buttons stay in the card, even with `actionsInBar`.
   */
  actionsTarget?: HTMLElement | null
  stickyActions?: boolean
  /** Inside the dock: no frame of its own, and sticky buttons. */
  docked?: boolean
  className?: string
}

/**
 * Statuses that share a phase do not swap: going from approved to executing redraws the same
 * content without a fade. `satisfies` makes the compiler demand a phase for each status.
 */
const PHASES = {
  pending_approval: 'pending',
  approved: 'running',
  executing: 'running',
  succeeded: 'succeeded',
  partially_failed: 'partially_failed',
  compensated: 'compensated',
  cancelled: 'inactive',
  expired: 'inactive',
  stale: 'inactive',
} satisfies Record<PlanStatus, string>

const CHANGE_SECONDS = 0.4

/** A change plan through its whole life. It sends no request itself: what an action leads to comes as a new `plan`. */
export function PlanCard(props: PlanCardProps) {
  const { plan, onApprove, onEdit, onRevise, docked = false, stickyActions = docked, className } = props
  const id = useId()
  // This status can be ahead of `plan.status`: once the deadline passes, a pending plan counts as
  // expired without a new `plan`. Code below has to use this one, or an expired plan could still
  // be approved.
  const { status, canUndo, undoUntil } = usePlanClock(plan)
  const phase = PHASES[status]
  // One id for each phase: two of them are on the page while one fades into the other.
  const headingId = id + phase
  const hintId = `${id}hint`
  // Finds the heading at the time of the call and does nothing if it is gone. `preventScroll`
  // keeps the page where it is.
  const focusHeading = () => document.getElementById(headingId)?.focus({ preventScroll: true })
  const action = useCardAction(status, focusHeading)
  const choices = usePlanChoices(plan)
  // Made once and kept for the life of the card. Filling it causes no render, so it serves event
  // handlers, not drawing.
  const [checkboxes] = useState(() => new Map<string, HTMLElement | null>())
  const [showsDetails, setShowsDetails] = useState(false)
  const detailsOpener = useRef<HTMLElement>(null)

  // Returns true as soon as a correction is under way, which stops the approval. The typed values
  // are forgotten only if `onRevise` resolves to true. The action is named 'approve', so the card
  // is busy meanwhile and a second press does nothing.
  function revise() {
    const { correction, forget } = typedOver(plan)
    if (!correction || !onRevise) return false
    setShowsDetails(false)
    void action.run('approve', async () => (await onRevise(correction)) && forget())
    return true
  }

  function approve(withOwn: boolean) {
    if (phase !== 'pending' || action.busy) return
    // Approved as it is, the plan would store the guesses.
    if (revise()) return
    const [unconfirmed] = choices.unconfirmed
    // Only the button that includes the steps with their own approval asks for ticks; the other
    // one skips those steps anyway.
    if (withOwn && unconfirmed) {
      choices.insist()
      // Behind an open dialog the card must not scroll or take focus, so only the hint is made to
      // stand out.
      if (showsDetails) return
      bringIntoView(document.getElementById(hintId))
      checkboxes.get(unconfirmed.id)?.focus()
      return
    }
    // Happens when the owner has unticked so much that no step remains to approve.
    if (choices.leavesNothing) return
    setShowsDetails(false)
    // The name tells the two buttons apart while the request runs. The hash ties the approval to
    // the version of the plan on the card.
    action.run(withOwn ? 'approve' : 'approve-without-own', () => onApprove(plan.hash, choices.selection(withOwn)))
  }

  function edit() {
    if (action.busy) return
    setShowsDetails(false)
    onEdit()
  }

  function showDetails(click: MouseEvent<HTMLElement>) {
    // Read now, because React clears `currentTarget` once the handler is done. Several controls
    // open the dialog, so the one used is remembered.
    detailsOpener.current = click.currentTarget
    setShowsDetails(true)
  }

  function returnFocus() {
    // If focus has already moved to something outside a dialog, it is left there.
    if (!isFocusLost() && !document.activeElement?.closest('[role=dialog]')) return
    const opener = detailsOpener.current
    // A phase change may have removed the opener, or left it in an inert part that cannot take
    // focus. The heading then takes its place.
    if (opener?.isConnected && !opener.closest('[inert]')) opener.focus()
    else focusHeading()
  }

  const approval: Approval = { plan, action, choices, hintId, approve, edit }

  function drawPhase() {
    const common = { plan, headingId, action }
    const onUndo = canUndo ? props.onUndo : undefined
    switch (status) {
      case 'pending_approval':
        return (
          <PendingPhase
            approval={approval}
            headingId={headingId}
            bar={props.actionsInBar ? props.actionsTarget : null}
            stickyActions={stickyActions}
            checkboxes={checkboxes}
            onCancel={props.onCancel}
            onRevise={onRevise && revise}
            onShowDetails={showDetails}
          />
        )
      case 'approved':
      case 'executing':
        return <RunningPhase {...common} />
      case 'succeeded':
        return <SucceededPhase {...common} onUndo={onUndo} undoUntil={undoUntil} />
      case 'partially_failed':
        return <FailedPhase {...common} onUndo={onUndo} onRetry={props.onRetry} onSkip={props.onSkip} />
      case 'compensated':
        return <CompensatedPhase {...common} />
      // Cancelled, expired and stale plans.
      default:
        return <InactivePhase {...common} status={status} onRepropose={props.onRepropose} onShowDetails={showDetails} />
    }
  }

  // The live message stands outside the swap, so the same element lasts through the phases and a
  // screen reader can announce its change. It and the dialog get the plan with the clock's status,
  // to agree with what the card shows.
  return (
    <section
      aria-labelledby={headingId}
      data-slot="plan-card"
      data-status={status}
      data-kind={plan.kind}
      className={cn('wrap-anywhere relative w-full', !docked && [DOCK_SURFACE, 'mb-1.5'], className)}
    >
      <GrowingBox seconds={CHANGE_SECONDS}>
        <Swap swapKey={phase} from={{ y: 6 }} seconds={CHANGE_SECONDS}>
          <div className="flex flex-col gap-3 p-4">{drawPhase()}</div>
        </Swap>
      </GrowingBox>
      <p role="status" className="sr-only top-0">
        {planLiveMessage({ ...plan, status })}
      </p>
      <PlanDetailsDialog
        open={showsDetails}
        onOpenChange={setShowsDetails}
        plan={{ ...plan, status }}
        title={vorliApprovalText(plan)}
        isPending={phase === 'pending'}
        footer={phase === 'pending' && <SheetApproval approval={approval} />}
        returnFocus={returnFocus}
      />
    </section>
  )
}
