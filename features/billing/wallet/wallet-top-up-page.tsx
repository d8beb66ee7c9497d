/*
 * Lets a payer top up the workspace wallet with an amount of their own choosing. WalletTopUpPage
 * reads the wallet of the current workspace and shows a skeleton, an error with a retry, or the
 * form. The form keeps the typed digits as text and derives the number, its validity and the
 * button label from them on each render. A submission goes through useWalletTopUp, which reports
 * back by callbacks: settling leaves for the wallet page, a failure becomes the error of the
 * amount field.
 */
import { type FormEvent, useId, useState } from 'react'
import { takeFailure } from '@/core/api/handle-api-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { useRouter } from '@/core/router'
import { useRead } from '@/core/use-read'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { ErrorState } from '@/kit/feedback/error-state'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { FieldDescription } from '@/kit/forms/field'
import { PriceInput } from '@/kit/forms/price-input'
import { PageHeader } from '@/shell/base/page-header'
import { usePageHeader } from '@/shell/base/page-header-store'
import { useFormExit } from '@/shell/base/use-form-exit'
import { BILLING_COPY } from '../billing-copy'
import { WALLET_PATH } from '../billing-paths'
import { PayersOnly } from '../payers-only'
import { MIN_TOP_UP } from '../sms-wallet'
import { walletApi } from '../wallet-api'
import { useWalletTopUp } from './use-wallet-top-up'
import { WALLET_COPY } from './wallet-copy'

function TopUpForm({ workspaceId, walletId }: { workspaceId: string; walletId: string }) {
  const router = useRouter()
  const hintId = useId()
  const [digits, setDigits] = useState('')
  const [error, setError] = useState<string | null>(null)
  const onSettled = useFormExit(() => router.replace(WALLET_PATH))
  // Runs when the top-up fails. The digits stay in the field, so the payer can try again without
  // retyping the amount.
  function explain(failure: unknown) {
    takeFailure(failure)
    setError(getErrorMessage(failure, WALLET_COPY.topUpFailed))
  }
  const { amountInProgress, topUp } = useWalletTopUp({ onSettled, onFailure: explain, staysBusy: true })
  // Compared with null rather than tested for truth, so that an amount of 0 would still count as
  // in progress.
  const isBusy = amountInProgress !== null
  const amount = Number(digits)
  // Text that is not a number gives NaN, which isFinite rejects; an amount equal to the minimum is
  // accepted.
  const isValid = Number.isFinite(amount) && amount >= MIN_TOP_UP

  function submit(event: FormEvent) {
    event.preventDefault()
    setError(isValid ? null : WALLET_COPY.belowMinimum)
    // The promise is not awaited because the outcome arrives through onSettled or explain.
    if (isValid) void topUp(workspaceId, walletId, amount)
  }

  return (
    <form noValidate onSubmit={submit} className="flex flex-col gap-1">
      <PriceInput
        label={BILLING_COPY.amount}
        value={digits}
        disabled={isBusy}
        error={error}
        aria-describedby={error ? undefined : hintId}
        onChange={(typed) => {
          // An error belongs to the amount that was submitted, so typing drops it. That also
          // brings back the minimum hint, which is rendered and linked by aria-describedby only
          // while there is no error.
          setDigits(typed)
          setError(null)
        }}
      />
      {!error && <FieldDescription id={hintId}>{WALLET_COPY.minimum}</FieldDescription>}
      <StickyFormActions>
        <Button type="submit" size="lg" busy={isBusy} disabled={!isValid}>
          {isValid ? WALLET_COPY.payAmount(amount) : WALLET_COPY.pay}
        </Button>
      </StickyFormActions>
    </form>
  )
}

export function WalletTopUpPage() {
  const workspaceId = useWorkspaceId()
  const { status, data: wallet, reload } = useRead((id: string) => walletApi.getWorkspaceWallet(id), workspaceId)
  usePageHeader({ title: WALLET_COPY.otherAmount })

  function body() {
    // Data is tested before the status, so a form that has its wallet stays mounted, with its
    // digits, while the status is loading. The key remounts it for another wallet, which drops the
    // old digits and error.
    if (workspaceId && wallet) return <TopUpForm key={wallet.id} workspaceId={workspaceId} walletId={wallet.id} />
    if (status !== 'loading') return <ErrorState title={WALLET_COPY.loadFailed} onRetry={reload} />
    return (
      <div role="status" aria-busy aria-label={FEEDBACK_COPY.loading} className="flex flex-col gap-2">
        <Skeleton className="h-5 w-12" />
        <Skeleton className="h-12" />
      </div>
    )
  }

  return (
    <PayersOnly>
      <div className="flex flex-col gap-5">
        <PageHeader title={WALLET_COPY.otherAmount} description={WALLET_COPY.otherAmountHint} />
        {body()}
      </div>
    </PayersOnly>
  )
}
