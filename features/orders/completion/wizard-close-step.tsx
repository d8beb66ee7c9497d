/*
 * Draws the last step: a summary of the visit, the note and the button that closes the order. The
 * note and the closing run live in the hook result passed in as closing, so they do not depend on
 * this component staying mounted. Customer and invoice come from the wizard, services and amounts
 * from the order.
 */
import type { ReactNode } from 'react'
import { toPersianDigits } from '@/core/digits'
import { formatCustomerName } from '@/features/customers/customer'
import { InvoiceStatusBadge } from '@/features/payments/invoice-badges'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { Amount } from '@/kit/format/amount'
import { readAmount } from '@/kit/format/numbers'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Textarea } from '@/kit/forms/textarea'
import { SectionHeader } from '@/kit/lists/section-header'
import { getOrderCustomerPhone, ORDER_NOTE_MAX } from '../order'
import { canCloseOrder } from '../rules/order-payment-summary'
import { CLOSE_STEP_COPY as COPY, WIZARD_COPY, WIZARD_STEP_HINTS } from './completion-copy'
import type { OrderClosing } from './use-order-closing'
import type { WizardStepProps } from './use-order-completion-wizard'
import { formatVisitTime } from './visit-time'
import { WizardFooter, WizardStepHeading } from './wizard-step-frame'

export function WizardCloseStep({ wizard, order, closing }: WizardStepProps & { closing: OrderClosing }) {
  // Locks the note and the way back while the writes run. A stored note clears the typed text, so
  // letters added meanwhile would be lost with it.
  const { isClosing } = closing
  // One verdict drives both the alert and the disabled button, so a close that is blocked has its
  // reason on screen.
  const canClose = canCloseOrder(order, wizard.invoice)

  // An empty note leaves dir unset and inherits the page's direction, because "auto" has no
  // letters to judge by. Once there is text, its own first strong letter decides.
  return (
    <>
      <WizardStepHeading wizard={wizard} hint={WIZARD_STEP_HINTS.close} />
      <VisitSummary wizard={wizard} order={order} />
      <LabelledField label={COPY.note}>
        {(link) => (
          <Textarea
            {...link}
            rows={3}
            maxLength={ORDER_NOTE_MAX}
            dir={closing.note ? 'auto' : undefined}
            value={closing.note}
            disabled={isClosing}
            onChange={(event) => closing.setNote(event.target.value)}
          />
        )}
      </LabelledField>
      {!canClose && <Alert variant="destructive">{COPY.unpaid}</Alert>}
      <WizardFooter>
        <Button type="button" variant="outline" size="lg" disabled={isClosing} onClick={wizard.goBack}>
          {WIZARD_COPY.previous}
        </Button>
        <Button type="button" size="lg" busy={isClosing} disabled={!canClose} onClick={() => closing.close()}>
          {isClosing ? COPY.closing : COPY.close}
        </Button>
      </WizardFooter>
    </>
  )
}

/**
 * The credit line disappears when there is no discount, while the other lines stay and show a dash
 * if they have no value. A total of zero is written as free, not as an amount.
 */
function VisitSummary({ wizard, order }: WizardStepProps) {
  const { invoice } = wizard
  // The order still carries the name from before the first step.
  const customer = wizard.customer ?? order.customer
  // Without a customer this stays empty and is filtered out below, so that no separator is left
  // standing alone beside the phone.
  const name = customer && formatCustomerName(customer.firstName, customer.lastName)
  // The digits helper is given an empty string for a missing phone, and the same filter then drops
  // it.
  const phone = toPersianDigits(getOrderCustomerPhone(customer) ?? '')

  return (
    <section className="flex flex-col gap-2">
      <SectionHeader as="h3" title={COPY.summary} />
      <dl className="rounded-card bg-surface px-4 py-1 shadow-card">
        <SummaryLine label={COPY.customer}>{[name, phone].filter(Boolean).join(' · ')}</SummaryLine>
        <SummaryLine label={COPY.date}>{formatVisitTime(order)}</SummaryLine>
        <SummaryLine label={COPY.services}>{order.items.map(({ serviceName }) => serviceName).join('، ')}</SummaryLine>
        {readAmount(order.discountAmount) > 0 && (
          <SummaryLine label={WIZARD_COPY.credit}>
            <Amount value={order.discountAmount} size="sm" sign="minus" tone="success" />
          </SummaryLine>
        )}
        <SummaryLine label={WIZARD_COPY.total}>
          {readAmount(order.totalAmount) > 0 ? <Amount value={order.totalAmount} size="sm" /> : COPY.free}
        </SummaryLine>
        <SummaryLine label={COPY.invoiceNumber}>
          {invoice && <bdi dir="ltr">{toPersianDigits(invoice.invoiceNumber)}</bdi>}
        </SummaryLine>
        <SummaryLine label={COPY.paymentStatus}>
          {invoice && (
            <span className="flex flex-wrap items-center gap-2">
              <InvoiceStatusBadge status={invoice.status} />
              <Amount value={invoice.paidAmount} size="sm" />
            </span>
          )}
        </SummaryLine>
      </dl>
    </section>
  )
}

/**
 * Any falsy child becomes a dash: the empty string of an order without services, the null of a
 * sale without an appointment, or a missing invoice. An element counts as a value even if it draws
 * nothing.
 */
function SummaryLine({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div className="flex items-baseline gap-3 py-2.5 text-body-sm not-first:border-t">
      <dt className="w-26 shrink-0 text-ink-2">{label}</dt>
      <dd className="wrap-anywhere min-w-0 font-medium">{children || '—'}</dd>
    </div>
  )
}
