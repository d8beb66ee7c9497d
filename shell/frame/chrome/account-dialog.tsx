/*
 * Draws the account button and, once its code has been fetched, the account sheet.
 * `useOverlayOnDemand` supplies both halves: the trigger props start the fetch on pointer or focus
 * and open on click, while the overlay props carry the open state.
 */
import { UserRound } from 'lucide-react'
import { useAuthStore } from '@/core/session/auth-store'
import { Button } from '@/kit/actions/button'
import { useOverlayOnDemand } from '@/shell/base/use-overlay-on-demand'
import { ACCOUNT_COPY } from './chrome-copy'

const loadSheet = () => import('./account-sheet').then((code) => code.AccountSheet)

export function AccountDialog({ outline, onNavy }: { outline?: boolean; onNavy?: boolean }) {
  const account = useAuthStore((state) => state.account)
  const { Overlay, overlayProps, triggerProps } = useOverlayOnDemand(loadSheet)
  // Returns only after the hooks, so their order holds when the account appears or goes.
  if (!account) return null

  return (
    <>
      <Button
        type="button"
        variant={outline ? 'outline' : 'ghost'}
        size={outline ? 'icon-sm' : 'icon'}
        aria-haspopup="dialog"
        className={outline && onNavy ? 'border-ink/30' : undefined}
        {...triggerProps}
      >
        <UserRound />
        <span className="sr-only">{ACCOUNT_COPY.open}</span>
      </Button>
      {Overlay && <Overlay account={account} {...overlayProps} />}
    </>
  )
}
