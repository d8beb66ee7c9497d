/*
 * Draws one invoice of the list as a row that links to its own page, with a title, a line of
 * status and the total.
 */
import { Link } from '@/core/router'
import { formatCustomerName } from '@/features/customers/customer'
import { Amount } from '@/kit/format/amount'
import { ListRow } from '@/kit/lists/list-row'
import { getInvoiceRemaining, type Invoice } from '../invoice'
import { formatInvoiceDate, getInvoiceKindLabel } from '../invoice-labels'
import { invoicePath } from '../invoice-paths'
import { INVOICES_COPY } from '../invoices-copy'
import { LIST_COPY, ROW_STATUS_LABELS } from './list-copy'

/**
 * Parts that do not apply are null or false and are filtered out before joining. A PARTIAL_PAID
 * deposit with 200 left gives kind, status and remainder; a plain ISSUED invoice gives its status
 * alone.
 */
function statusLineOf(invoice: Invoice) {
  const { status, paidAt } = invoice
  const remaining = getInvoiceRemaining(invoice)
  return [
    getInvoiceKindLabel(invoice),
    ROW_STATUS_LABELS[status] ?? ROW_STATUS_LABELS.ISSUED,
    status === 'PAID' && paidAt && formatInvoiceDate(paidAt),
    status === 'PARTIAL_PAID' && remaining > 0 && LIST_COPY.remaining(remaining),
  ]
    .filter(Boolean)
    .join(' · ')
}

export function InvoiceRow({ invoice }: { invoice: Invoice }) {
  const { customer } = invoice
  // An invoice need not have a customer; its number then serves as the title.
  const title = customer
    ? formatCustomerName(customer.firstName, customer.lastName)
    : INVOICES_COPY.numbered(invoice.invoiceNumber)
  return (
    <ListRow
      asChild
      title={<bdi>{title}</bdi>}
      description={statusLineOf(invoice)}
      trailing={<Amount value={invoice.totalAmount} size="sm" className="min-w-24" />}
    >
      <Link href={invoicePath(invoice.id)} />
    </ListRow>
  )
}
