/*
 * Shows the status and the kind of an invoice as badges, with their wording taken from the shared
 * invoice labels. The kind badge draws nothing for an invoice whose kind has no label.
 */
import { Badge } from '@/kit/marks/badge'
import type { Invoice, InvoiceStatus } from './invoice'
import { getInvoiceKindLabel, getInvoiceStatusBadgeVariant, INVOICE_STATUS_LABELS } from './invoice-labels'

export function InvoiceStatusBadge({ status }: { status: InvoiceStatus }) {
  return <Badge variant={getInvoiceStatusBadgeVariant(status)}>{INVOICE_STATUS_LABELS[status]}</Badge>
}

export function InvoiceKindBadge({ invoice }: { invoice: Pick<Invoice, 'kind' | 'issuedFor'> }) {
  const label = getInvoiceKindLabel(invoice)
  return label && <Badge variant="outline">{label}</Badge>
}
