/*
 * Draws the credits that a booking may use as a group of pressed buttons: no credit, the wallet,
 * then the vouchers in the order of the options. It keeps no choice of its own: `value` decides
 * which row looks chosen, and a click only reports through `onChange`, so the parent must pass the
 * new value back. `ChoiceButton` gives the rows their click area and their words for a screen
 * reader, and `EvaluationNote` tells under a voucher why it takes nothing off or cannot be used.
 */
import { CircleAlert, Info, Plus } from 'lucide-react'
import { type ReactNode, useId } from 'react'
import { Button } from '@/kit/actions/button'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { Amount } from '@/kit/format/amount'
import { cn } from '@/kit/foundation/cn'
import { type CreditChoice, hasCreditChoices, NO_CREDIT, WALLET_CREDIT } from './credit-choice'
import { formatToman } from './credit-labels'
import { CreditTicket, SELECTED_EDGE, SelectedTick, TicketLine } from './credit-ticket'
import type { CreditEvaluation, CreditOptions } from './customer-credit'
import { WalletBalance } from './wallet-balance'

const PICKER_COPY = {
  group: 'انتخاب اعتبار',
  noneName: 'بدون اعتبار',
  none: 'بدون استفاده از اعتبار',
  walletName: 'پرداخت از کیف اعتبار',
  discount: (money: string) => `${money} تخفیف در این نوبت`,
  // `||` and not `??`, so that an empty name also falls back to the general word.
  addService: (name?: string | null) => `افزودن ${name || 'خدمت'}`,
}

/**
 * For the two plain rows. A voucher gets `selected` instead, and its ticket draws the mark.
 */
const SELECTED_ROW = cn('bg-sunken', SELECTED_EDGE)

interface CreditPickerProps {
  /**
   * Null or undefined shows the placeholder while `isLoading`, and nothing after that.
   */
  options: CreditOptions | null | undefined
  isLoading: boolean
  /**
   * Compared as text with each row's choice: 'wallet' presses the wallet, a voucher's id that
   * voucher. An id that is not among the options leaves each row unpressed.
   */
  value: CreditChoice
  onChange: (choice: CreditChoice) => void
  /** Offers the service that a voucher's discount would come off, when the booking lacks it. */
  onAddService?: (serviceId: string, name?: string | null) => void
  /**
   * Leaves out the row that sends `NO_CREDIT`. The picker then has no way to take a choice back,
   * so the parent has to offer one where it is needed.
   */
  hideNone?: boolean
  className?: string
}

export function CreditPicker({
  options,
  isLoading,
  value,
  onChange,
  onAddService,
  hideNone = false,
  className,
}: CreditPickerProps) {
  const classes = cn('flex flex-col gap-2', className)

  // Only for a first read: when options are at hand, a reload leaves the rows in place and does
  // not swap them for the placeholder.
  if (isLoading && !options) {
    return (
      <div role="status" aria-busy aria-label={FEEDBACK_COPY.loading} className={classes}>
        <Skeleton className="h-14 rounded-xl" />
        <Skeleton className="h-28 rounded-xl" />
      </div>
    )
  }
  // With a null wallet and no vouchers the whole group goes, so "no credit" is not offered as the
  // only choice.
  if (!options || !hasCreditChoices(options)) return null

  const { wallet, vouchers } = options
  // Spread into each `ChoiceButton`, so that the pressed state and the click speak of the same
  // choice. It is no toggle: a click on the chosen row sends the same choice again, not
  // `NO_CREDIT`.
  const choose = (choice: CreditChoice) => ({ selected: value === choice, onChoose: () => onChange(choice) })

  return (
    // biome-ignore lint/a11y/useSemanticElements: pressed buttons, not form fields
    <div role="group" aria-label={PICKER_COPY.group} className={classes}>
      {!hideNone && (
        <ChoiceButton name={PICKER_COPY.noneName} {...choose(NO_CREDIT)}>
          <div
            className={cn(
              'flex min-h-14 items-center justify-between gap-3 rounded-xl border bg-surface px-4 font-medium text-body transition-colors',
              value === NO_CREDIT && SELECTED_ROW,
            )}
          >
            {PICKER_COPY.none}
            <SelectedTick shown={value === NO_CREDIT} />
          </div>
        </ChoiceButton>
      )}

      {wallet && (
        <ChoiceButton name={PICKER_COPY.walletName} disabled={!wallet.selectable} {...choose(WALLET_CREDIT)}>
          <WalletBalance
            availableAmount={wallet.availableAmount}
            className={cn(value === WALLET_CREDIT && SELECTED_ROW, !wallet.selectable && 'opacity-70')}
            trailing={
              wallet.evaluation.discount > 0 && (
                <Amount value={wallet.evaluation.discount} sign="minus" size="sm" className="text-credit" />
              )
            }
          />
        </ChoiceButton>
      )}

      {vouchers.map(({ credit, selectable, evaluation }) => {
        const { discount, missingTarget } = evaluation
        // The button that adds a service is a sibling of `ChoiceButton`, not a child: inside, the
        // click area that covers the ticket would lie over it. It needs a selectable voucher, a
        // handler and a missing target of type "service"; other targets show only the note.
        return (
          <div key={credit.id} className="flex flex-col items-start gap-2">
            <ChoiceButton name={credit.benefitLabel} disabled={!selectable} {...choose(credit.id)}>
              <CreditTicket
                credit={credit}
                hideStatus
                selected={value === credit.id}
                disabled={!selectable}
                highlight={selectable && discount > 0 && PICKER_COPY.discount(formatToman(discount))}
                footer={<EvaluationNote evaluation={evaluation} />}
              />
            </ChoiceButton>
            {selectable && onAddService && missingTarget?.type === 'service' && (
              <Button
                type="button"
                variant="neutral"
                size="sm"
                className="max-w-full"
                onClick={() => onAddService(missingTarget.id, missingTarget.name)}
              >
                <Plus data-icon="inline-start" aria-hidden />
                <span className="truncate">{PICKER_COPY.addService(missingTarget.name)}</span>
              </Button>
            )}
          </div>
        )
      })}
    </div>
  )
}

interface ChoiceButtonProps {
  /**
   * The whole accessible name. What `children` show is read after it, as the description.
   */
  name: string
  selected: boolean
  /**
   * Blocks the click, and also the shrinking of the row, which answers only to an enabled button.
   */
  disabled?: boolean
  onChoose: () => void
  children: ReactNode
}

function ChoiceButton({ name, selected, disabled, onChoose, children }: ChoiceButtonProps) {
  // Ties the button to its content for `aria-describedby`. It must differ for each row, or a row
  // would be described by another one's discount.
  const id = useId()
  // The button lies over the content, not around it: its short name would hide the discount and the conditions.
  return (
    <div className="relative w-full transition-[scale] duration-fast motion-safe:has-[button:enabled:active]:scale-99">
      <div id={id}>{children}</div>
      <button
        type="button"
        aria-label={name}
        aria-describedby={id}
        aria-pressed={selected}
        disabled={disabled}
        onClick={onChoose}
        className="pressable absolute inset-0 rounded-xl [--press-scale:1]"
      />
    </div>
  )
}

function EvaluationNote({ evaluation: { conditionsMet, zeroMessage, blockers } }: { evaluation: CreditEvaluation }) {
  // Met conditions win: blockers are then not looked at, and the one thing left to tell is why the
  // discount is zero.
  if (conditionsMet) {
    if (!zeroMessage) return null
    return (
      <ul className="text-ink-2">
        <TicketLine icon={Info}>{zeroMessage}</TicketLine>
      </ul>
    )
  }
  // With unmet conditions and no blockers the list has no children, and `empty:hidden` keeps it
  // from taking up space. The codes are the keys, so one evaluation must not repeat a code.
  return (
    <ul className="text-danger empty:hidden">
      {blockers.map(({ code, message }) => (
        <TicketLine key={code} icon={CircleAlert}>
          {message}
        </TicketLine>
      ))}
    </ul>
  )
}
