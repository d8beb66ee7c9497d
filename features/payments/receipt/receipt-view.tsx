/*
 * Shows a payment that has already been loaded: a notice for its status, the amount with a status
 * pill, the card of lines with its buttons, and a caption while further polls are to come. It
 * holds no state of its own. Loading, polling and refreshing belong to the caller, which passes
 * the results down and receives the refresh back through onRefresh.
 */
import { CircleAlert, ReceiptText } from 'lucide-react'
import type { Ref } from 'react'
import { formatPersianDate } from '@/core/dates/display'
import { tehranNow } from '@/core/dates/tehran'
import type { LegacyPayment } from '@/features/billing/legacy-payment'
import { Button } from '@/kit/actions/button'
import { ProfileHeader } from '@/kit/chrome/profile-header'
import { Alert, AlertDescription, AlertTitle } from '@/kit/feedback/alert'
import { Spinner } from '@/kit/feedback/spinner'
import { IconCircle } from '@/kit/marks/icon-circle'
import { StatusPill } from '@/kit/marks/status-pill'
import { HomeButton } from './home-button'
import { PayAgainButton } from './pay-again-button'
import type { ReceiptAddress } from './receipt-address'
import { ReceiptCard } from './receipt-card'
import { RECEIPT_COPY, RECEIPT_STATUSES } from './receipt-copy'
import { formatReceiptMoney } from './receipt-lines'
import { FIRST_POLL_GAP_MS } from './receipt-watch'

interface ReceiptViewProps {
  address: ReceiptAddress
  payment: LegacyPayment
  presetStatus: string
  isPolling: boolean
  isRefreshing: boolean
  onRefresh: () => Promise<void>
  amountRef: Ref<HTMLDivElement>
}

export function ReceiptView(props: ReceiptViewProps) {
  const { address, payment, presetStatus, isPolling, amountRef } = props
  // The route speaks only for a payment that names no status; one we don't know is not called a success.
  const status = payment.status || (presetStatus === 'success' ? 'successful' : 'failed')
  // The notices test payment.status itself, so a status taken from the route changes the pill and
  // nothing else. A status that RECEIPT_STATUSES does not know gets the pending pill, which keeps
  // the spread from receiving undefined.
  return (
    <>
      {payment.status === 'processing' && <ProcessingNotice />}
      {payment.status === 'failed' && (
        <Alert variant="destructive">
          <CircleAlert aria-hidden />
          <AlertTitle>{RECEIPT_COPY.whyFailed}</AlertTitle>
          <AlertDescription>{RECEIPT_COPY.whyFailedHint}</AlertDescription>
        </Alert>
      )}
      <ProfileHeader
        ref={amountRef}
        media={
          <IconCircle className="icons-7 size-16">
            <ReceiptText />
          </IconCircle>
        }
        name={formatReceiptMoney(payment.amount, payment.currency)}
        meta={<StatusPill role="status" {...(RECEIPT_STATUSES[status] ?? RECEIPT_STATUSES.pending)} />}
      />
      <ReceiptCard payment={payment} flow={address.flow} actions={<ReceiptActions {...props} />} />
      {isPolling && (
        <p className="text-center text-caption text-ink-2">{RECEIPT_COPY.polling(FIRST_POLL_GAP_MS / 1000)}</p>
      )}
    </>
  )
}

/**
 * The time is read during rendering, so it moves on when the view renders again and not by a clock
 * of its own.
 */
function ProcessingNotice() {
  return (
    <div className="flex flex-col gap-1 rounded-xl bg-warning-soft px-4 py-3">
      <p role="status" className="font-medium text-body-sm text-ink">
        {RECEIPT_COPY.processing}
      </p>
      <p className="flex items-center gap-2 text-caption text-ink-2">
        <Spinner size="sm" aria-hidden />
        {RECEIPT_COPY.updatedAt(formatPersianDate(tehranNow(), 'HH:mm:ss'))}
      </p>
    </div>
  )
}

function ReceiptActions({ address, payment, isRefreshing, onRefresh }: ReceiptViewProps) {
  // Both conditions are needed. A workspace invoice's payment in cash can still be paid again from
  // here, but one through the online gateway cannot.
  const isCustomersToPay = address.source === 'workspaceInvoice' && payment.paymentMethod === 'ONLINE_GATEWAY'
  // Paying again is offered only on a stated failure. The home button turns neutral here because
  // it stands second to that action.
  if (payment.status === 'failed' && !isCustomersToPay) {
    return (
      <>
        <PayAgainButton address={address} payment={payment} onRefresh={onRefresh} />
        <HomeButton variant="neutral" />
      </>
    )
  }
  // Also reached by a failed gateway payment of a workspace invoice, which then gets the home
  // button alone. The refresh button exists only while the payment is processing, and shows itself
  // busy for as long as isRefreshing is set.
  return (
    <>
      <HomeButton />
      {payment.status === 'processing' && (
        <Button variant="neutral" busy={isRefreshing} onClick={onRefresh}>
          {isRefreshing ? RECEIPT_COPY.refreshing : RECEIPT_COPY.refresh}
        </Button>
      )}
    </>
  )
}
