/*
 * Shows the workspace's SMS wallet with its balance, a warning when it is stopped, and the way to
 * top it up. A live read supplies the wallet, and `body` chooses between error, skeleton, empty
 * state and content. Picking an amount in the sheet starts the top-up hook, whose success reloads
 * the same read. Both the sheet and the read belong to one workspace and start anew with another.
 */
import { BanknoteArrowUp, CircleAlert, History, RefreshCw, Wallet } from 'lucide-react'
import { useState } from 'react'
import { reasonOr, tellFailure } from '@/core/api/tell-failure'
import { Link } from '@/core/router'
import { showErrorToast } from '@/core/toast'
import { useLiveRead, useRefreshOnReturn } from '@/core/use-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { SUPPORT_COPY } from '@/features/support/support-copy'
import { SUPPORT_NEW_HREF } from '@/features/support/support-paths'
import { Button } from '@/kit/actions/button'
import { Card, CardContent } from '@/kit/containers/card'
import { Alert, AlertDescription, AlertTitle } from '@/kit/feedback/alert'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { toast } from '@/kit/feedback/toast'
import { Amount } from '@/kit/format/amount'
import { TOMAN } from '@/kit/format/numbers'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { PageHeader } from '@/shell/base/page-header'
import { BILLING_COPY } from '../billing-copy'
import { PLATFORM_INVOICES_PATH } from '../billing-paths'
import type { SmsWallet } from '../sms-wallet'
import { walletApi } from '../wallet-api'
import { WALLET } from '../wallet-keys'
import { TopUpSheet } from './top-up-sheet'
import { useWalletTopUp } from './use-wallet-top-up'
import { WALLET_COPY, WALLET_STATUS_LABELS } from './wallet-copy'

function StoppedAlert({ status }: Pick<SmsWallet, 'status'>) {
  // Shows nothing for an active wallet. The check names both stopped statuses, so a status outside
  // the label table can't lead to a sentence without its label.
  if (status !== 'inactive' && status !== 'suspended') return null
  return (
    <Alert variant="destructive">
      <CircleAlert aria-hidden />
      <AlertTitle>{WALLET_COPY.stopped(WALLET_STATUS_LABELS[status])}</AlertTitle>
      <AlertDescription>{WALLET_COPY.stoppedHint}</AlertDescription>
      <Button asChild variant="neutral" size="sm" className="mt-2 w-fit bg-surface">
        <Link href={SUPPORT_NEW_HREF}>{SUPPORT_COPY.contactSupport}</Link>
      </Button>
    </Alert>
  )
}

/**
 * The blocks have no text, so the role and label are what a screen reader gets to announce.
 */
function WalletSkeleton() {
  return (
    <Card role="status" aria-label={FEEDBACK_COPY.loading} className="px-5">
      <Skeleton className="h-4 w-16" />
      <Skeleton className="h-10 w-44" />
      <Skeleton className="h-13 rounded-full" />
    </Card>
  )
}

function WalletScreen({ workspaceId }: { workspaceId: string | null }) {
  // Read again when something in `WALLET` is noted as changed, which includes visits, since their
  // messages are paid from this wallet.
  const read = useLiveRead(WALLET, (id: string) => walletApi.getWorkspaceWallet(id), workspaceId)
  const { status, data: wallet, reload } = read
  useRefreshOnReturn(read)
  const [isSheetOpen, setSheetOpen] = useState(false)
  const { amountInProgress, topUp } = useWalletTopUp({
    // The hook waits for this before it releases the sheet. The balance is read first, so the
    // success message appears beside the new amount, and the sheet closes last.
    async onSettled() {
      await reload()
      toast.success(WALLET_COPY.toppedUp)
      setSheetOpen(false)
    },
    // Gets what the top-up throws. A refused payment method doesn't come here: the hook tells of
    // it and opens the invoice.
    onFailure: (error) => tellFailure(error, reasonOr(WALLET_COPY.topUpFailed)),
  })

  function body() {
    // Checked before the data, so after a failed read the error takes the place of any balance
    // still held.
    if (!workspaceId || status === 'failed') return <ErrorState title={WALLET_COPY.loadFailed} onRetry={reload} />
    // Undefined means that no answer has come yet; null, handled below, is an answer without a
    // wallet.
    if (wallet === undefined) return <WalletSkeleton />
    // With an answer in hand a new read keeps the content on screen and only marks the button
    // busy.
    const isRefreshing = status === 'loading'
    // Asking again can help here, because the server makes the wallet on request.
    if (!wallet) {
      return (
        <AppEmptyState
          size="compact"
          icon={Wallet}
          title={WALLET_COPY.missing}
          description={WALLET_COPY.missingHint}
          action={
            <Button variant="neutral" busy={isRefreshing} onClick={reload}>
              <RefreshCw data-icon="inline-start" />
              {FEEDBACK_COPY.retry}
            </Button>
          }
        />
      )
    }
    // IRT is shown with the toman unit, another currency with its own code, and a missing one with
    // no unit.
    return (
      <>
        <StoppedAlert status={wallet.status} />
        <Card>
          <CardContent className="flex items-center justify-between gap-3 large-text:flex-wrap">
            <div aria-live="polite" className="min-w-0">
              <p className="text-caption text-ink-2">{WALLET_COPY.balance}</p>
              <Amount
                size="hero"
                value={wallet.balance}
                unit={wallet.currency === 'IRT' ? TOMAN : (wallet.currency ?? null)}
              />
            </div>
            <Button variant="ghost" size="icon" aria-label={WALLET_COPY.refresh} busy={isRefreshing} onClick={reload}>
              <RefreshCw />
            </Button>
          </CardContent>
          <CardContent>
            <Button size="lg" className="w-full" aria-haspopup="dialog" onClick={() => setSheetOpen(true)}>
              <BanknoteArrowUp data-icon="inline-start" />
              {WALLET_COPY.topUp}
            </Button>
          </CardContent>
        </Card>
        <ListGroup>
          <ListRow asChild leading={<History />} title={BILLING_COPY.paymentHistory}>
            <Link href={PLATFORM_INVOICES_PATH} />
          </ListRow>
        </ListGroup>
      </>
    )
  }

  // The sheet stands outside `body`, so it stays mounted with its progress when the content behind
  // it switches to a skeleton or an error. For the same reason a pick has to check that there is a
  // wallet to charge.
  return (
    <div className="flex flex-col gap-5">
      <PageHeader title={BILLING_COPY.wallet} />
      {body()}
      <TopUpSheet
        open={isSheetOpen}
        onClose={() => setSheetOpen(false)}
        amountInProgress={amountInProgress}
        onPick={(amount) =>
          workspaceId && wallet ? topUp(workspaceId, wallet.id, amount) : showErrorToast(WALLET_COPY.notFound)
        }
      />
    </div>
  )
}

export function WalletPage() {
  const workspaceId = useWorkspaceId()
  // The key remounts the screen when the workspace changes, so an open sheet or an amount in
  // progress doesn't carry over to another business.
  return <WalletScreen key={workspaceId} workspaceId={workspaceId} />
}
