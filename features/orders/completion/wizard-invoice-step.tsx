/*
 * Issues the order's invoice when the step opens without one, then shows its amounts, its payment
 * state and the actions its status allows. The invoice is held by the wizard: issuing and voiding
 * both write it there, and this step redraws from it. The issuer comes from outside, so a remount
 * does not forget a running request or an earlier refusal.
 */
import { CircleCheck, Info } from 'lucide-react'
import { useEffectEvent, useLayoutEffect, useState } from 'react'
import { Link } from '@/core/router'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { getInvoiceRemaining, type Invoice } from '@/features/payments/invoice'
import { InvoiceKindBadge, InvoiceStatusBadge } from '@/features/payments/invoice-badges'
import { recordPaymentPath } from '@/features/payments/invoice-paths'
import { INVOICES_COPY } from '@/features/payments/invoices-copy'
import { VoidInvoiceDialog } from '@/features/payments/void-invoice-dialog'
import { Button } from '@/kit/actions/button'
import { Amount, type AmountProps } from '@/kit/format/amount'
import { readAmount } from '@/kit/format/numbers'
import { cn } from '@/kit/foundation/cn'
import { Ledger, LedgerLine, LedgerLines } from '@/kit/lists/ledger'
import { UNGUARDED_LINK } from '@/shell/base/leave-guards'
import { completeOrderPath } from '../order-paths'
import { ORDERS_COPY } from '../orders-copy'
import { canCollectPayment, canVoidInvoice } from '../rules/order-payment-summary'
import { INVOICE_STEP_COPY as COPY, WIZARD_COPY } from './completion-copy'
import { depositPaidAmount } from './deposit-paid-amount'
import type { InvoiceIssuer } from './use-invoice-issuer'
import type { WizardStepProps } from './use-order-completion-wizard'
import { WizardStepHeading } from './wizard-step-frame'

export function WizardInvoiceStep({ wizard, order, issuer }: WizardStepProps & { issuer: InvoiceIssuer }) {
  const { invoice } = wizard
  const { isIssuing, issue } = issuer
  const { isOwner } = useWorkspaceAccess()
  const [isVoiding, setVoiding] = useState(false)
  // A deposit changes two things: the hint an owner reads, and how the ledger splits what was
  // paid.
  const deposit = depositPaidAmount(order)
  const ownersHint = deposit > 0 ? COPY.depositHint : COPY.collectHint

  // The effect below runs on mount only. The effect event lets it call the current issueIfMissing
  // without listing it as a dependency, which would run it again after other renders.
  const issueIfMissing = useEffectEvent(issuer.issueIfMissing)
  // Before the first paint, which would else say that nothing was issued.
  useLayoutEffect(() => issueIfMissing(), [])

  // Covers a running request as well as a failed or refused one. The button calls issue, which
  // skips the checks of issueIfMissing, so the user can still try again after a refusal that stops
  // the automatic attempt.
  if (!invoice) {
    return (
      <>
        <WizardStepHeading wizard={wizard} hint={isIssuing ? COPY.comingHint : COPY.issueFailed} />
        <Button type="button" busy={isIssuing} onClick={issue}>
          {isIssuing ? COPY.issuingFirst : COPY.issueAgain}
        </Button>
      </>
    )
  }

  // A voided invoice is not a missing one, so its successor is issued only by the button. The
  // payment link encodes the way back, because its own slashes or query signs would otherwise mix
  // with the outer address. It is appended with "&", so recordPaymentPath must already contain a
  // query.
  return (
    <>
      <WizardStepHeading wizard={wizard} hint={isOwner ? ownersHint : PERMISSION_COPY.manualPaymentsByOwner} />
      <div className="flex flex-col gap-4">
        <InvoiceCard invoice={invoice} deposit={deposit} />
        <PaymentVerdict invoice={invoice} />
        <div className="flex gap-2 *:first:flex-1 empty:hidden large-text:flex-col">
          {invoice.status === 'VOID' && (
            <Button type="button" variant="neutral" busy={isIssuing} onClick={issue}>
              {isIssuing ? COPY.issuingNew : COPY.issueNew}
            </Button>
          )}
          {canCollectPayment(invoice) && (
            <Button asChild>
              <Link
                href={`${recordPaymentPath(invoice.id)}&returnTo=${encodeURIComponent(completeOrderPath(order.id))}`}
                {...UNGUARDED_LINK}
              >
                {ORDERS_COPY.recordPayment}
              </Link>
            </Button>
          )}
          {canVoidInvoice(invoice) && (
            <Button type="button" variant="neutral" onClick={() => setVoiding(true)}>
              {COPY.void}
            </Button>
          )}
        </div>
      </div>
      <VoidInvoiceDialog
        open={isVoiding}
        onOpenChange={setVoiding}
        invoice={invoice}
        onSuccess={(voided) => {
          // Storing the voided invoice first shows it at once and remembers its id. The reload
          // then asks for that same invoice, along with the order and the credit options.
          wizard.setInvoice(voided)
          void wizard.loadData()
        }}
      />
    </>
  )
}

/**
 * With a deposit of 200 and 500 paid, the lines read deposit 200 and other payments 300. If only
 * the deposit was paid, the second line is left out. Without a deposit there is a single line for
 * all 500.
 */
function InvoiceCard({ invoice, deposit }: { invoice: Invoice; deposit: number }) {
  // Read as a number once, for the comparison with the deposit and the subtraction.
  const paid = readAmount(invoice.paidAmount)
  return (
    <Ledger>
      <div className="col-span-full flex flex-wrap items-center gap-2 py-3">
        <p className="me-auto text-headline">{INVOICES_COPY.numbered(invoice.invoiceNumber)}</p>
        <InvoiceKindBadge invoice={invoice} />
        <InvoiceStatusBadge status={invoice.status} />
      </div>
      <LedgerLines>
        {readAmount(invoice.discountAmount) > 0 && (
          <AmountLine label={WIZARD_COPY.credit} value={invoice.discountAmount} sign="minus" tone="success" />
        )}
        <AmountLine label={WIZARD_COPY.total} value={invoice.totalAmount} />
        {deposit > 0 ? (
          <AmountLine label={COPY.deposit} value={deposit} />
        ) : (
          <AmountLine label={COPY.paid} value={paid} />
        )}
        {deposit > 0 && paid > deposit && <AmountLine label={COPY.otherPayments} value={paid - deposit} />}
      </LedgerLines>
      <LedgerLines>
        <LedgerLine strong label={COPY.remaining}>
          <Amount value={getInvoiceRemaining(invoice)} />
        </LedgerLine>
      </LedgerLines>
    </Ledger>
  )
}

/**
 * The small size and the missing unit stand before the spread, so a caller can override either.
 */
function AmountLine({ label, ...amount }: { label: string } & AmountProps) {
  return (
    <LedgerLine label={label}>
      <Amount size="sm" unit={null} {...amount} />
    </LedgerLine>
  )
}

/**
 * States in one sentence whether the invoice is settled, as a status region that screen readers
 * announce when it changes.
 */
function PaymentVerdict({ invoice }: { invoice: Invoice }) {
  // Everything but PAID gets the unpaid wording, a voided invoice included.
  const isPaid = invoice.status === 'PAID'
  // Free means that credit took the whole price: a total of 0 with a discount of 500,000
  // qualifies, 0 with 0 does not. It only matters for a paid invoice.
  const isFree = readAmount(invoice.totalAmount) <= 0 && readAmount(invoice.discountAmount) > 0
  const Icon = isPaid ? CircleCheck : Info
  return (
    <p role="status" className={cn('flex gap-2 text-body-sm', isPaid ? 'text-success' : 'text-ink-2')}>
      <Icon aria-hidden className="mt-1 size-4" />
      {isPaid ? (isFree ? COPY.isFree : COPY.isPaid) : COPY.isUnpaid}
    </p>
  )
}
