/*
 * Draws a customer's sorted credits: wallet balance, usable vouchers, then past vouchers and
 * transactions folded into an accordion. The sorting is done beforehand by holdingsOf, so this
 * view only leaves out what is empty. Voiding isn't done here either: a voucher's button hands the
 * credit to onVoid, and the parent asks the question.
 */
import { Link } from '@/core/router'
import { orderPath } from '@/features/orders/order-paths'
import { Button } from '@/kit/actions/button'
import { Accordion, AccordionContent, AccordionItem, AccordionTrigger } from '@/kit/containers/accordion'
import { formatJalaliDay } from '../credit-labels'
import { CreditTicket } from '../credit-ticket'
import { type CustomerCredit, holdOf } from '../customer-credit'
import { WalletBalance } from '../wallet-balance'
import type { CreditHoldings } from './credit-holdings'
import { CreditTransactionRow } from './credit-transaction-row'
import { PROFILE_CREDITS_COPY } from './profile-credits-copy'

/** Two columns where they fit: on a wide screen the profile is a narrow pane beside the list. */
export const TICKET_GRID = 'relative grid grid-cols-1 gap-3 @2xl:grid-cols-2'

/** Left out for a viewer who may not void. */
type OnVoid = ((credit: CustomerCredit) => void) | undefined

/**
 * Only usable vouchers get a footer. Those in the history are drawn without one, so they offer
 * neither a link to an order nor a way to void.
 */
export function CreditHoldingsView({ holdings, onVoid }: { holdings: CreditHoldings; onVoid: OnVoid }) {
  const { wallet, usable, history, transactions } = holdings
  // The accordion needs at least one filled list, otherwise an empty frame would remain. Inside it
  // each list is checked again, as either can be empty alone.
  return (
    <>
      {wallet && <WalletBalance availableAmount={wallet.availableAmount} heldAmount={wallet.heldAmount} />}
      {usable.length > 0 && (
        <div className={TICKET_GRID}>
          {usable.map((credit) => (
            <CreditTicket key={credit.id} credit={credit} footer={<VoucherFooter credit={credit} onVoid={onVoid} />} />
          ))}
        </div>
      )}
      {(history.length > 0 || transactions.length > 0) && (
        <Accordion type="multiple" className="bg-surface *:data-open:bg-transparent">
          {history.length > 0 && (
            <AccordionItem value="history">
              <AccordionTrigger>{PROFILE_CREDITS_COPY.history(history.length)}</AccordionTrigger>
              <AccordionContent className={TICKET_GRID}>
                {history.map((credit) => (
                  <CreditTicket key={credit.id} credit={credit} />
                ))}
              </AccordionContent>
            </AccordionItem>
          )}
          {transactions.length > 0 && (
            <AccordionItem value="transactions">
              <AccordionTrigger>{PROFILE_CREDITS_COPY.ledger}</AccordionTrigger>
              <AccordionContent className="pb-1">
                <ul className="divide-y">
                  {transactions.map((transaction) => (
                    <CreditTransactionRow key={transaction.id} transaction={transaction} />
                  ))}
                </ul>
              </AccordionContent>
            </AccordionItem>
          )}
        </Accordion>
      )}
    </>
  )
}

/**
 * What can be done with a usable voucher, decided in order: a held one links to its order, a free
 * one can be voided, and a viewer without that right gets nothing.
 */
function VoucherFooter({ credit, onVoid }: { credit: CustomerCredit; onVoid: OnVoid }) {
  const hold = holdOf(credit)
  // Must come before the void button. ProfileCredits drops a chosen voucher that is held, so a
  // button on one would only have its choice cleared again.
  if (hold) {
    // Can come back empty, in which case the link names the order and leaves out the part about
    // automatic use.
    const day = formatJalaliDay(hold.autoUseAt, false)
    return (
      <Link
        href={orderPath(hold.orderId)}
        className="touch-target text-caption text-info underline-offset-4 hover:underline"
      >
        {PROFILE_CREDITS_COPY.heldOn(hold.orderNumber)}
        {day && PROFILE_CREDITS_COPY.autoUse(day)}
      </Link>
    )
  }
  // Reached by free vouchers only, so a viewer who may not void still sees the links of held ones.
  if (!onVoid) return null
  return (
    <Button
      type="button"
      variant="ghost"
      size="sm"
      className="-me-2 -mb-1 self-end px-3 text-ink-2"
      onClick={() => onVoid(credit)}
    >
      {PROFILE_CREDITS_COPY.void}
    </Button>
  )
}
