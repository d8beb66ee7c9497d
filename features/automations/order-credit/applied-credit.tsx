/*
 * Shows the credit already on an order: its title and benefit, the amount it takes off, and notes
 * on its state. A held credit also tells when it will be used and may offer a row to detach it.
 * Nothing is written from here; the tap goes to onDetach, and busy blocks the row until the caller
 * is done.
 */
import { Clock, Info, type LucideIcon, Unlink } from 'lucide-react'
import { Spinner } from '@/kit/feedback/spinner'
import { Amount } from '@/kit/format/amount'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { StatusDot } from '@/kit/marks/status-dot'
import { CREDIT_ZERO_REASON_COPY, type CreditApplication } from '../credit-application'
import { CREDIT_COPY } from '../credit-copy'
import { formatJalaliDay } from '../credit-labels'
import { ORDER_CREDIT_COPY } from './order-credit-copy'

interface AppliedCreditProps {
  application: CreditApplication
  /**
   * Not enough alone: the detach row also needs a held credit.
   */
  mayDetach: boolean
  busy: boolean
  onDetach: () => void
}

export function AppliedCredit({ application, mayDetach, busy, onDetach }: AppliedCreditProps) {
  const { status, title, benefitLabel, discountAmount, reasonCode, autoUseAt } = application
  // Two states are told apart, so a status other than held is shown as used.
  const isHeld = status === 'held'
  // Explains a discount of nothing. With 0 and a reason code this is the code's sentence; with
  // 50,000, or with no code, it is falsy and the note is left out.
  const reason = discountAmount <= 0 && reasonCode && CREDIT_ZERO_REASON_COPY[reasonCode]

  // The amount is a deduction: 50,000 is drawn with a minus sign, while 0 or less is drawn as a
  // plain 0.
  return (
    <ListGroup
      size="lg"
      title={CREDIT_COPY.title}
      action={
        <StatusDot
          tone={isHeld ? 'info' : 'neutral'}
          label={isHeld ? ORDER_CREDIT_COPY.held : ORDER_CREDIT_COPY.used}
        />
      }
    >
      <ListRow
        title={<bdi className="whitespace-normal">{title}</bdi>}
        description={benefitLabel ?? ORDER_CREDIT_COPY.someDiscount}
        trailing={
          <Amount
            value={Math.max(0, discountAmount)}
            sign={discountAmount > 0 ? 'minus' : undefined}
            size="sm"
            className="text-credit"
          />
        }
      />
      {reason && <NoteRow icon={Info} text={ORDER_CREDIT_COPY.noDiscount(reason)} />}
      {isHeld && <NoteRow icon={Clock} text={ORDER_CREDIT_COPY.heldUntil(formatJalaliDay(autoUseAt, false))} />}
      {isHeld && mayDetach && (
        <ListRow
          leading={busy ? <Spinner size="sm" aria-hidden /> : <Unlink aria-hidden />}
          title={ORDER_CREDIT_COPY.detach}
          asChild
          chevron={false}
          disabled={busy}
          onClick={onDetach}
        >
          <button type="button" aria-busy={busy} />
        </ListRow>
      )}
    </ListGroup>
  )
}

/**
 * A row that only informs. The text may wrap, since these are whole sentences.
 */
function NoteRow({ icon: Icon, text }: { icon: LucideIcon; text: string }) {
  return (
    <ListRow
      leading={<Icon aria-hidden />}
      title={<span className="block whitespace-normal font-normal text-body-sm text-ink-2">{text}</span>}
    />
  )
}
