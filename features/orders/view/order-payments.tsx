/*
 * Lists the successful payments of an order, then the sum paid and what is still owed, and links
 * to the invoice. The single lines come from the order but both sums come from the invoice;
 * nothing is added up here.
 */
import { formatPersianDate } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { getInvoiceRemaining, type Invoice } from '@/features/payments/invoice'
import { invoicePath } from '@/features/payments/invoice-paths'
import { Button } from '@/kit/actions/button'
import { Amount } from '@/kit/format/amount'
import { Ledger, LedgerLine, LedgerLines } from '@/kit/lists/ledger'
import { SectionHeader } from '@/kit/lists/section-header'
import { getSuccessfulPayments, type Order, type OrderPayment } from '../order'
import { DEPOSIT_CARD_COPY, ORDER_PAYMENT_METHOD_LABELS, PAYMENTS_COPY } from './order-view-copy'

/**
 * Joins whatever parts are known: a deposit paid in cash reads «بیعانه · نقد» followed by its day
 * and month. A method type without a label falls back to the method's own name, and a payment
 * without a method to the general word, so the label is never empty.
 */
function describePayment({ id, method, paidAt }: OrderPayment, { deposit }: Order) {
  return [
    id === deposit?.paymentId && DEPOSIT_CARD_COPY.title,
    (method && (ORDER_PAYMENT_METHOD_LABELS[method.type] ?? method.name)) || PAYMENTS_COPY.title,
    paidAt && toPersianDigits(formatPersianDate(paidAt, 'd MMMM')),
  ]
    .filter(Boolean)
    .join(' · ')
}

export function OrderPayments({ order, invoice }: { order: Order; invoice: Invoice }) {
  const payments = getSuccessfulPayments(order)
  // Nobody owes what a voided invoice asked for, as that of a cancelled visit did.
  const remaining = invoice.status === 'VOID' ? 0 : getInvoiceRemaining(invoice)

  // The list is left out when there are no payments, but the paid line always stands, with 0 for
  // an invoice that has no `paidAmount`. A remainder of zero or less gets no line, which also
  // hides it for a voided invoice.
  return (
    <section className="flex flex-col gap-2">
      <SectionHeader size="lg" title={PAYMENTS_COPY.title} />
      <Ledger>
        {payments.length > 0 && (
          <LedgerLines>
            {payments.map((payment) => (
              <LedgerLine key={payment.id} label={describePayment(payment, order)}>
                <Amount value={payment.amount} size="sm" unit={null} />
              </LedgerLine>
            ))}
          </LedgerLines>
        )}
        <LedgerLines>
          <LedgerLine label={PAYMENTS_COPY.paid}>
            <Amount value={invoice.paidAmount ?? 0} size="sm" />
          </LedgerLine>
          {remaining > 0 && (
            <LedgerLine strong label={PAYMENTS_COPY.remaining}>
              <Amount value={remaining} />
            </LedgerLine>
          )}
        </LedgerLines>
        <Button asChild variant="neutral" size="sm" className="col-span-full mb-3 justify-self-start">
          <Link href={invoicePath(invoice.id)}>{PAYMENTS_COPY.openInvoice}</Link>
        </Button>
      </Ledger>
    </section>
  )
}
