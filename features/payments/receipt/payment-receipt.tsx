/*
 * Shows the receipt of the payment that the query names. Without a payment id it stops at a
 * notice; otherwise the guarded part creates a watch around a payment finder, starts it after
 * mounting and renders from its store. The status preset by the route goes to telemetry and to the
 * receipt view, while the payment itself comes from the store.
 */
import { CircleAlert } from 'lucide-react'
import { type ComponentType, type ReactNode, useEffect, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { useQuery } from '@/core/router'
import { trackEvent } from '@/core/telemetry/session-recording'
import { Button } from '@/kit/actions/button'
import { AppHeader } from '@/kit/chrome/app-header'
import { useScrolledAway } from '@/kit/chrome/use-scrolled-away'
import { Alert, AlertDescription, AlertTitle } from '@/kit/feedback/alert'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { WaitingScreen } from '@/kit/feedback/waiting-screen'
import { HomeButton, leaveForHome } from './home-button'
import { createPaymentFinder } from './payment-finder'
import { type ReceiptAddress, readReceiptAddress } from './receipt-address'
import { RECEIPT_COPY } from './receipt-copy'
import { ReceiptView } from './receipt-view'
import { createReceiptWatch } from './receipt-watch'

const COLUMN = 'mx-auto flex w-full max-w-lg flex-col gap-5 px-4 pt-5 pb-10'

interface PaymentReceiptProps {
  /** The outcome that the route names. */
  presetStatus: 'success' | 'failed'
  /** Lets only somebody who is signed in through. */
  Guard: ComponentType<{ children: ReactNode }>
}

export function PaymentReceipt({ presetStatus, Guard }: PaymentReceiptProps) {
  const address = readReceiptAddress(useQuery())
  // Stands above the early return, so a visit without a payment id is tracked too, and the hooks
  // keep their order.
  useEffect(() => trackEvent(`payment_receipt_page_${presetStatus}`), [presetStatus])

  if (!address.paymentId) {
    // This notice is outside `Guard`, so it also appears to somebody who is not signed in.
    return (
      <main className={`${COLUMN} min-h-safe-screen justify-center`}>
        <Alert variant="destructive">
          <CircleAlert aria-hidden />
          <AlertTitle>{RECEIPT_COPY.noId}</AlertTitle>
          <AlertDescription>{RECEIPT_COPY.noIdHint}</AlertDescription>
        </Alert>
        <HomeButton size="lg" />
      </main>
    )
  }
  // The key covers the whole address, so a change in any part of it mounts a new receipt. Without
  // it, the watch made for the old address would stay in use.
  return (
    <Guard>
      <WatchedReceipt key={JSON.stringify(address)} address={address} presetStatus={presetStatus} />
    </Guard>
  )
}

function WatchedReceipt({ address, presetStatus }: { address: ReceiptAddress; presetStatus: string }) {
  // The initialiser function runs once per mount; a direct call would build another watch on each
  // render.
  const [watch] = useState(() => createReceiptWatch(createPaymentFinder(address)))
  const { payment, error, isLoading, isRefreshing, isPolling } = useStore(watch.store)
  // `ReceiptView` receives this ref, while the header here uses it to learn whether the amount has
  // been scrolled away.
  const amountRef = useRef<HTMLDivElement>(null)
  const isAmountAway = useScrolledAway(amountRef)
  // What `start` returns is passed to React as the effect's cleanup.
  useEffect(() => watch.start(), [watch])

  if (isLoading) return <WaitingScreen text={RECEIPT_COPY.loading} />
  // The error and the payment are tested separately, so an alert can stand above a payment that is
  // still shown. The header hides its title while a payment is there and its amount is in view,
  // and its key mounts it anew when a payment appears or goes away.
  return (
    <>
      <AppHeader
        key={String(payment !== null)}
        title={RECEIPT_COPY.title}
        titleHidden={payment !== null && !isAmountAway}
        backLabel={RECEIPT_COPY.home}
        onBack={leaveForHome}
        contentClassName="max-w-lg"
      />
      <main className={COLUMN}>
        {error && (
          <Alert variant="destructive">
            <CircleAlert aria-hidden />
            <AlertTitle>{RECEIPT_COPY.failed}</AlertTitle>
            <AlertDescription>{error}</AlertDescription>
            <div className="flex flex-wrap gap-2 pt-3 pb-1">
              <Button variant="neutral" onClick={watch.reload}>
                {FEEDBACK_COPY.retry}
              </Button>
              <HomeButton />
            </div>
          </Alert>
        )}
        {payment && (
          <ReceiptView
            {...{ address, payment, presetStatus, isPolling, isRefreshing, amountRef }}
            onRefresh={watch.refresh}
          />
        )}
      </main>
    </>
  )
}
