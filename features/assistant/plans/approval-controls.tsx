/*
 * Draws the pair of buttons that approve a waiting plan, sized for the place they stand in. One
 * Approval object carries the plan, the state of its running action and the owner's choices, and
 * the controls keep no state of their own: a press goes straight to approve or edit. SheetApproval
 * sets the money confirmations above the same buttons.
 */
import { cn } from '@/kit/foundation/cn'
import { MONEY_CONFIRM_HINT, ownStepsSuffix, PLAN_ACTION_COPY, PLAN_CARD_COPY } from '../model/plan-copy'
import type { PlanView } from '../model/plan-view'
import { CardButton } from './card-parts'
import { MoneyConfirmCheck } from './money-step-block'
import type { CardAction } from './use-card-action'
import type { PlanChoices } from './use-plan-choices'

export interface Approval {
  plan: PlanView
  action: CardAction
  choices: PlanChoices
  /** The id of the line that says why the approval waits. */
  hintId: string
  /**
   * The main button passes true; the second one passes false, to approve without the owner's own
   * steps.
   */
  approve: (withOwn: boolean) => void
  edit: () => void
}

/**
 * CardButton brings min-h-11 and md:min-h-10, so bar has to repeat its height for md, or the
 * buttons would shrink there.
 */
const BUTTON_SIZES = { card: '', sheet: 'md:min-h-11', bar: 'min-h-12 text-control md:min-h-12' }

/** Takes the place of "edit" as the second button. */
export const withoutOwnLabel = ({ plan, choices }: Approval) =>
  choices.ownSteps.length > 0 ? plan.primaryActionWithoutOwnFa : undefined

export function ApprovalControls({ approval, layout }: { approval: Approval; layout: keyof typeof BUTTON_SIZES }) {
  const { plan, action, choices, hintId, approve, edit } = approval
  // This only changes what is announced. The press still reaches approve(true), so approve itself
  // has to refuse while a confirmation is missing.
  const awaitsMoney = choices.unconfirmed.length > 0
  // Undefined without own steps, and then the second button is "edit".
  const withoutOwn = withoutOwnLabel(approval)
  const size = BUTTON_SIZES[layout]
  return (
    <div className={cn('flex gap-2 large-text:flex-col', layout === 'sheet' && 'flex-wrap')}>
      {/* It stays pressable while it is announced as disabled: the press shows what is missing. */}
      <CardButton
        busy={action.busy === 'approve'}
        aria-disabled={action.busy !== null || awaitsMoney || choices.leavesNothing || undefined}
        aria-describedby={awaitsMoney ? hintId : undefined}
        className={cn('flex-1', size)}
        onClick={() => approve(true)}
      >
        {choices.leavesSomeOut
          ? PLAN_CARD_COPY.approveSome(choices.remaining)
          : plan.primaryActionFa + ownStepsSuffix(plan.primaryActionFa, choices.ownSteps)}
      </CardButton>
      <CardButton
        variant="outline"
        {...action.stateOf('approve-without-own')}
        className={cn('min-w-20 max-w-1/2', size)}
        onClick={withoutOwn ? () => approve(false) : edit}
      >
        {withoutOwn ?? PLAN_ACTION_COPY.edit}
      </CardButton>
    </div>
  )
}

/** The footer of the details dialog, which hides the card's own confirmations. */
export function SheetApproval({ approval }: { approval: Approval }) {
  // The alert needs both insists and an unconfirmed step, so it goes away once the last box is
  // ticked.
  const { moneySteps, confirmOf, unconfirmed, insists } = approval.choices
  return (
    <div className="flex w-full flex-col gap-3">
      {moneySteps.map((step) => (
        <MoneyConfirmCheck key={step.id} step={step} {...confirmOf(step.id)} />
      ))}
      {insists && unconfirmed.length > 0 && (
        <p role="alert" className="text-caption">
          {MONEY_CONFIRM_HINT}
        </p>
      )}
      <ApprovalControls approval={approval} layout="sheet" />
    </div>
  )
}
