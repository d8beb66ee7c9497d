/*
 * Gives an invoice status a toned dot and sets an amount above whatever mark the caller passes, so
 * that a null or undefined amount shows as 0.
 */
import type { ReactNode } from 'react'
import { PLATFORM_INVOICE_STATUS_LABELS } from '@/features/payments/invoice-labels'
import { Amount } from '@/kit/format/amount'
import type { AmountValue } from '@/kit/format/numbers'
import { StatusDot } from '@/kit/marks/status-dot'
import { PLATFORM_INVOICE_STATUS_TONES, type PlatformInvoiceStatus } from '../platform-invoice'

/**
 * A status that has no label shows its raw code, so the dot still comes with text.
 */
export function InvoiceStatusDot({ status }: { status: PlatformInvoiceStatus }) {
  return (
    <StatusDot tone={PLATFORM_INVOICE_STATUS_TONES[status]} label={PLATFORM_INVOICE_STATUS_LABELS[status] ?? status} />
  )
}

/** The end of a row: an amount over its status. */
export function AmountOver({ value, children }: { value: AmountValue; children: ReactNode }) {
  return (
    <span className="flex flex-col items-end">
      <Amount size="sm" value={value ?? 0} />
      {children}
    </span>
  )
}
