/*
 * Draws the two fact lists of one invoice: its amounts, ending with what is left to pay, and its
 * order link and dates. The row helpers return false instead of a row when there is nothing to
 * show, so the components place their calls one under another without further checks. Amounts are
 * read into numbers before they are compared or drawn.
 */
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { orderPath } from '@/features/orders/order-paths'
import { Amount } from '@/kit/format/amount'
import { readAmount } from '@/kit/format/numbers'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { getInvoiceRemaining, type Invoice } from '../invoice'
import { formatInvoiceDateTime, UNKNOWN_INVOICE_DATE } from '../invoice-labels'
import { INVOICES_COPY } from '../invoices-copy'
import { DETAIL_COPY } from './detail-copy'

/** One width for all, so that units stand under units. */
const AMOUNT_COLUMN = 'min-w-30'

const plainLabel = (label: string) => <span className="font-normal text-ink-2">{label}</span>

/**
 * React draws nothing for false, so an amount of 0, such as a missing discount, leaves no row.
 */
const plainRow = (label: string, amount: number) =>
  amount > 0 && (
    <ListRow title={plainLabel(label)} trailing={<Amount value={amount} size="sm" className={AMOUNT_COLUMN} />} />
  )

/**
 * Has no guard of its own: the total is drawn even at 0, and the caller decides about the
 * remainder.
 */
const strongRow = (label: string, amount: number) => (
  <ListRow
    title={<span className="font-bold">{label}</span>}
    trailing={<Amount value={amount} className={AMOUNT_COLUMN} />}
  />
)

export function InvoiceAmounts({ invoice }: { invoice: Invoice }) {
  const subtotal = readAmount(invoice.subtotalAmount)
  // The subtotal row appears only when it tells something new: 500 and 500 give the total alone,
  // 500 and 450 give both.
  const total = readAmount(invoice.totalAmount)
  // The remainder of a VOID invoice is not drawn, whatever its amounts say.
  const remaining = getInvoiceRemaining(invoice)
  return (
    <ListGroup title={DETAIL_COPY.amounts}>
      {subtotal !== total && plainRow(DETAIL_COPY.subtotal, subtotal)}
      {plainRow(INVOICES_COPY.discount, readAmount(invoice.discountAmount))}
      {plainRow(INVOICES_COPY.tax, readAmount(invoice.taxAmount))}
      {strongRow(INVOICES_COPY.total, total)}
      {plainRow(DETAIL_COPY.paid, readAmount(invoice.paidAmount))}
      {remaining > 0 && invoice.status !== 'VOID' && strongRow(DETAIL_COPY.remaining, remaining)}
    </ListGroup>
  )
}

/**
 * The formatter answers a missing or unreadable date with one fixed text, and comparing with that
 * same constant is what drops the row.
 */
function dateRow(label: string, wireText: string | null | undefined) {
  const date = formatInvoiceDateTime(wireText)
  return (
    date !== UNKNOWN_INVOICE_DATE && (
      <ListRow title={plainLabel(label)} trailing={<span className="text-ink">{date}</span>} />
    )
  )
}

export function InvoiceDetails({ invoice }: { invoice: Invoice }) {
  // The link needs the id and the row needs the number, so the order is shown only when both are
  // there.
  const { orderId, order } = invoice
  return (
    <ListGroup title={DETAIL_COPY.details}>
      {orderId && order && (
        <ListRow
          asChild
          title={plainLabel(DETAIL_COPY.order)}
          trailing={<bdi className="font-semibold text-ink">{toPersianDigits(order.orderNumber)}</bdi>}
        >
          <Link href={orderPath(orderId)} />
        </ListRow>
      )}
      {dateRow(DETAIL_COPY.issuedAt, invoice.issuedAt)}
      {dateRow(DETAIL_COPY.paidAt, invoice.paidAt)}
      {dateRow(DETAIL_COPY.voidAt, invoice.voidAt)}
    </ListGroup>
  )
}
