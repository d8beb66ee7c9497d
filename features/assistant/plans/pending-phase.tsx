/*
 * Draws a plan that still waits for approval: the heading with its cancel menu, the money steps,
 * the groups to pick from, the other steps, one warning, the SMS count and the buttons. Ticks,
 * busy state and failures arrive in `approval`, and presses go back through it. The buttons sit in
 * the card, or in `bar` through a portal. The money blocks hand their checkbox elements to the
 * `checkboxes` map, which the card reads when an approval is refused and focus has to go to the
 * step that is still unticked.
 */
import { Ellipsis, Info, MessageSquareText } from 'lucide-react'
import { type MouseEventHandler, useState } from 'react'
import { createPortal } from 'react-dom'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { DropdownMenu, DropdownMenuContent, DropdownMenuItem, DropdownMenuTrigger } from '@/kit/overlays/dropdown-menu'
import { MONEY_CONFIRM_HINT, PLAN_ACTION_COPY, PLAN_CARD_COPY } from '../model/plan-copy'
import type { PlanView } from '../model/plan-view'
import { vorliApprovalText } from '../model/status'
import { type Approval, ApprovalControls, withoutOwnLabel } from './approval-controls'
import { ActionError, CardHeading } from './card-parts'
import { splitMoneyWarnings } from './money-block'
import { MoneyStepBlock } from './money-step-block'
import { PlanSmsPreviews } from './plan-sms-preview'
import { PlanTextButton } from './plan-text-button'
import { StepGroups } from './step-groups'
import { StepPreview } from './step-preview'
import { isRiderStep, recipientsOf, sendingSmsSteps } from './step-rows'

interface PendingPhaseProps {
  approval: Approval
  /**
   * Has to be the id that the card's section names in `aria-labelledby`, since the card also finds
   * the heading by it to move focus there.
   */
  headingId: string
  /** The bar outside the card that takes the approval's buttons. */
  bar?: HTMLElement | null
  /**
   * Has an effect only while the buttons are drawn in the card; with a `bar` it is ignored.
   */
  stickyActions?: boolean
  /** Filled with the confirmation of each money step, by its id. */
  checkboxes: Map<string, HTMLElement | null>
  /**
   * Runs through `action.run` under the name 'cancel', which the menu button compares with
   * `action.busy` to show that it is working.
   */
  onCancel: () => unknown
  onRevise?: () => void
  /**
   * Takes the click itself, because the card remembers its `currentTarget` as the place to return
   * focus to.
   */
  onShowDetails: MouseEventHandler<HTMLElement>
}

function SmsBox({ plan }: { plan: PlanView }) {
  const [showsTexts, setShowsTexts] = useState(false)
  // Steps are counted only when the plan gives no number. A given 0 is kept by `??` and hides the
  // box, even if some steps carry a text.
  const count = plan.effect.smsCount ?? recipientsOf(plan.steps)
  // May be empty while the count is positive; the count is then shown without the button that
  // opens the texts.
  const steps = sendingSmsSteps(plan.steps)
  // Comes after the hook, so that the order of hooks stays the same when a later plan brings the
  // count down to zero.
  if (count <= 0) return null
  return (
    <div className="rounded-xl bg-canvas px-3 py-1.5">
      <div className="flex min-h-8 items-center gap-2 text-body-sm">
        <MessageSquareText aria-hidden className="size-4 text-ink-2" />
        <b className="flex-1">{PLAN_CARD_COPY.smsCount(count)}</b>
        {steps.length > 0 && (
          <PlanTextButton aria-expanded={showsTexts} onClick={() => setShowsTexts(!showsTexts)}>
            {showsTexts ? PLAN_ACTION_COPY.hideSmsText : PLAN_ACTION_COPY.smsText}
          </PlanTextButton>
        )}
      </div>
      {showsTexts && <PlanSmsPreviews steps={steps} className="py-1.5" />}
    </div>
  )
}

export function PendingPhase(props: PendingPhaseProps) {
  const { approval, headingId, bar, stickyActions, checkboxes, onCancel, onRevise, onShowDetails } = props
  const { plan, action, choices } = approval
  const { moneySteps, groups } = choices
  // `money` holds warnings by step id, for the block of that step. Of `rest` only the first is
  // drawn here; the details dialog lists every warning of the plan.
  const warnings = splitMoneyWarnings(plan)
  // Without groups every step passes the first filter, whatever its status. With groups only
  // pending steps that belong to none pass, so of a pending step in a group, a pending one without
  // and a finished one, just the second remains. Money steps have their own block and are taken
  // out in both cases. Riders are looked up against the full `plan.steps`, since the filtered list
  // may lack the step they go with.
  const previewed = plan.steps
    .filter(({ status, groupFa }) => groups.length === 0 || (status === 'pending' && !groupFa))
    .filter((step) => !moneySteps.includes(step) && !isRiderStep(step, plan.steps))

  // The hint under the buttons exists only while a money step is unconfirmed, and carries the id
  // by which the card scrolls to it. The edit button is only `aria-disabled` while an action runs,
  // so its click still arrives, and `approval.edit` has to turn it away.
  return (
    <>
      <div className="flex items-start justify-between gap-2">
        <CardHeading id={headingId} className="font-bold text-headline">
          {vorliApprovalText(plan)}
        </CardHeading>
        <DropdownMenu>
          <DropdownMenuTrigger asChild>
            <Button
              type="button"
              variant="text"
              size="icon-sm"
              busy={action.busy === 'cancel'}
              aria-label={PLAN_ACTION_COPY.more}
              className="-my-1 -me-2 text-ink-2"
            >
              <Ellipsis aria-hidden />
            </Button>
          </DropdownMenuTrigger>
          <DropdownMenuContent align="end" width="compact">
            <DropdownMenuItem onSelect={() => action.run('cancel', onCancel)}>
              {PLAN_ACTION_COPY.cancel}
            </DropdownMenuItem>
          </DropdownMenuContent>
        </DropdownMenu>
      </div>
      {moneySteps.map((step) => (
        <MoneyStepBlock
          key={step.id}
          step={step}
          warning={warnings.money.get(step.id)}
          confirm={{ ...choices.confirmOf(step.id), checkboxRef: (box) => void checkboxes.set(step.id, box) }}
        />
      ))}
      {groups.length > 0 && <StepGroups steps={plan.steps} choices={choices} />}
      <StepPreview steps={previewed} onRevise={onRevise} onShowAll={onShowDetails} />
      {warnings.rest[0] && (
        <p className="flex gap-1.5 text-caption text-ink-2">
          <Info aria-hidden className="mt-0.75 size-4" />
          {warnings.rest[0]}
        </p>
      )}
      <SmsBox plan={plan} />
      <ActionError action={action} />
      {bar ? (
        createPortal(<ApprovalControls approval={approval} layout="bar" />, bar)
      ) : (
        <div className={cn(stickyActions && 'sticky bottom-0 z-2 -mx-4 -my-2 bg-surface px-4 py-2')}>
          <ApprovalControls approval={approval} layout="card" />
        </div>
      )}
      {choices.unconfirmed.length > 0 && (
        <p
          id={approval.hintId}
          className={cn('scroll-my-3 text-caption', choices.insists ? 'font-bold text-ink' : 'text-ink-2')}
        >
          {MONEY_CONFIRM_HINT}
        </p>
      )}
      <div className="-my-1.5 flex gap-5">
        <PlanTextButton aria-haspopup="dialog" onClick={onShowDetails}>
          {PLAN_ACTION_COPY.details}
        </PlanTextButton>
        {withoutOwnLabel(approval) && (
          <PlanTextButton aria-disabled={action.busy !== null || undefined} onClick={approval.edit}>
            {PLAN_ACTION_COPY.edit}
          </PlanTextButton>
        )}
      </div>
    </>
  )
}
