/*
 * Shows the refresh error kept in the subscription store, with a button that asks for another try.
 * The error, the fetching flag and the retry all live in that store, so the alert goes when the
 * error does.
 */
import { RefreshCw } from 'lucide-react'
import { useEffect } from 'react'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { useSubscriptionStore } from '@/features/billing/subscription-store'
import { Button } from '@/kit/actions/button'
import { Alert, AlertDescription, AlertTitle } from '@/kit/feedback/alert'
import { BANNER_COPY } from './chrome-copy'

export function RefreshErrorBanner() {
  const hasAnyWorkspace = useWorkspaceStore((state) => state.workspaces.length > 0)
  const { refreshError, isFetching, requestManualRetry, clearRefreshError } = useSubscriptionStore()

  // Hiding alone would not do: an error left in the store would show again as soon as another
  // workspace came.
  useEffect(() => {
    if (refreshError && !hasAnyWorkspace) clearRefreshError()
  }, [refreshError, hasAnyWorkspace, clearRefreshError])

  // Also covers the render before the effect has run, when the last workspace is gone but the
  // error is still set.
  if (!refreshError || !hasAnyWorkspace) return null
  return (
    <Alert
      variant="destructive"
      className="mx-4 mt-3 flex w-auto shrink-0 flex-col items-start gap-y-2 lg:mx-8 lg:flex-row lg:items-center lg:justify-between lg:gap-x-4"
    >
      <div>
        <AlertTitle>{BANNER_COPY.refreshFailed}</AlertTitle>
        <AlertDescription>{refreshError}</AlertDescription>
      </div>
      <Button
        type="button"
        variant="neutral"
        size="sm"
        className="bg-surface"
        disabled={isFetching}
        onClick={requestManualRetry}
      >
        <RefreshCw data-icon="inline-start" />
        {BANNER_COPY.retry}
      </Button>
    </Alert>
  )
}
