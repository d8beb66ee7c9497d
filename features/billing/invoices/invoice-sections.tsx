/*
 * Draws the body of an invoice as four titled lists: details, amounts, items and payments. Each
 * section reads only its props and keeps no state, so none depends on another having been drawn.
 * No sum is worked out here: amounts are shown as they were given, and a missing one that still
 * gets a row counts as 0. Items and payments keep the order in which they arrive.
 */
import { formatInvoiceDateTime, PLATFORM_INVOICE_ITEM_TYPE_LABELS } from '@/features/payments/invoice-labels'
import type { WorkspacePayment } from '@/features/payments/workspace-payment'
import { Amount } from '@/kit/format/amount'
import { type AmountValue, readAmount } from '@/kit/format/numbers'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { StatusDot } from '@/kit/marks/status-dot'
import { BILLING_COPY, joinParts } from '../billing-copy'
import {
  getPlatformInvoiceDisplayDescription,
  getPlatformInvoiceDisplayNumber,
  PLATFORM_INVOICE_COPY,
  type PlatformInvoice,
} from '../platform-invoice'
import { AmountOver } from './invoice-marks'
import { INVOICE_COPY, PAYMENT_STATUS_TONES, WORKSPACE_PAYMENT_STATUS_LABELS } from './invoices-copy'

/**
 * Zero, a negative amount and NaN all answer false, so a row that hangs on this test is left out
 * for them.
 */
const isPositive = (amount: AmountValue) => readAmount(amount) > 0

/**
 * The invoice's own description is shown only when there are no items to speak for it, and only
 * when it is more than the fallback text. That last test compares strings, so it works as long as
 * the helper returns the very text of noDescription. The issue date falls back to the creation
 * date, while the paid and settled rows need a date of their own. The bdi element keeps the
 * number's direction apart from the text around it.
 */
export function InvoiceDetails({ invoice }: { invoice: PlatformInvoice }) {
  const { items, issuedAt, createdAt, paidAt, settledAt } = invoice
  const description = getPlatformInvoiceDisplayDescription(invoice)
  const number = getPlatformInvoiceDisplayNumber(invoice)
  return (
    <ListGroup title={INVOICE_COPY.details}>
      {!items?.length && description !== PLATFORM_INVOICE_COPY.noDescription && (
        <ListRow title={INVOICE_COPY.description} description={description} />
      )}
      {number && <ListRow title={INVOICE_COPY.number} trailing={<bdi>{number}</bdi>} />}
      <ListRow title={INVOICE_COPY.issuedAt} trailing={formatInvoiceDateTime(issuedAt || createdAt)} />
      {paidAt && <ListRow title={INVOICE_COPY.paidAt} trailing={formatInvoiceDateTime(paidAt)} />}
      {settledAt && <ListRow title={INVOICE_COPY.settledAt} trailing={formatInvoiceDateTime(settledAt)} />}
    </ListGroup>
  )
}

/**
 * The subtotal is shown only beside a discount or a tax. With subtotal 100, discount 0, tax 10,
 * total 110, paid 0 and remaining 110, the rows are subtotal, tax, total and remaining. With no
 * discount and no tax, the subtotal is skipped even though it is positive.
 */
export function InvoiceAmounts({ invoice }: { invoice: PlatformInvoice }) {
  const { subtotalAmount, discountAmount, taxAmount, totalAmount, paidAmount, remainingAmount } = invoice
  // One width for all, so that units stand under units.
  const row = (title: string, value: AmountValue) => (
    <ListRow title={title} trailing={<Amount size="sm" value={value ?? 0} className="min-w-26" />} />
  )
  // Gives false for an amount that is not positive, which React draws as nothing. The total goes
  // through row instead, so an invoice of 0 still states its total.
  const rowIfAny = (title: string, value: AmountValue) => isPositive(value) && row(title, value)
  return (
    <ListGroup title={BILLING_COPY.amount}>
      {(isPositive(discountAmount) || isPositive(taxAmount)) && rowIfAny(INVOICE_COPY.subtotal, subtotalAmount)}
      {rowIfAny(BILLING_COPY.discount, discountAmount)}
      {rowIfAny(BILLING_COPY.tax, taxAmount)}
      {row(INVOICE_COPY.total, totalAmount)}
      {rowIfAny(INVOICE_COPY.paidAmount, paidAmount)}
      {rowIfAny(INVOICE_COPY.remaining, remainingAmount)}
    </ListGroup>
  )
}

export function InvoiceItems({ invoice }: { invoice: PlatformInvoice }) {
  return (
    <ListGroup title={INVOICE_COPY.items}>
      {invoice.items?.map(({ id, itemType, title, description, totalAmount }) => {
        // An item type without a label shows its code, and an item without a type leaves this
        // empty. The title below falls back with || rather than ??, because a title made of spaces
        // trims to an empty string, which ?? would keep.
        const kind = itemType && (PLATFORM_INVOICE_ITEM_TYPE_LABELS[itemType] ?? itemType)
        return (
          <ListRow
            key={id}
            title={title?.trim() || kind}
            description={joinParts(kind, description?.trim())}
            trailing={<Amount size="sm" value={totalAmount ?? 0} />}
          />
        )
      })}
    </ListGroup>
  )
}

/**
 * A payment that has no paid date is dated by its creation, so each row has a time to show. An
 * unlisted status shows its code.
 */
export function InvoicePayments({ payments }: { payments: WorkspacePayment[] }) {
  return (
    <ListGroup title={INVOICE_COPY.payments}>
      {payments.map(({ id, paymentMethod, paidAt, createdAt, amount, status }) => (
        <ListRow
          key={id}
          title={paymentMethod?.name || INVOICE_COPY.unknownMethod}
          description={formatInvoiceDateTime(paidAt || createdAt)}
          trailing={
            <AmountOver value={amount}>
              <StatusDot
                tone={PAYMENT_STATUS_TONES[status]}
                label={WORKSPACE_PAYMENT_STATUS_LABELS[status] ?? status}
              />
            </AmountOver>
          }
        />
      ))}
    </ListGroup>
  )
}
