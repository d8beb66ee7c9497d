/*
 * Offers four fixed top-up amounts and a link to the page for any other. A tap only hands the
 * amount to `onPick`; the parent runs the top-up and passes back the amount in progress, which
 * disables the rows and puts a spinner on the matching one.
 */
import { Link } from '@/core/router'
import { Spinner } from '@/kit/feedback/spinner'
import { formatToman } from '@/kit/format/numbers'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { WALLET_TOP_UP_PATH } from '../billing-paths'
import { WALLET_COPY } from './wallet-copy'

const FIXED_AMOUNTS = [100_000, 200_000, 500_000, 1_000_000]

interface TopUpSheetProps {
  open: boolean
  onClose: () => void
  /**
   * Null when no top-up is running. Any number, also one not listed here, makes the sheet busy.
   */
  amountInProgress: number | null
  onPick: (amount: number) => void
}

export function TopUpSheet({ open, onClose, amountInProgress, onPick }: TopUpSheetProps) {
  // While busy the sheet can't be dismissed, and `onOpenChange` ignores a request to close as
  // well. Otherwise `onClose` is called for closing only, never for opening.
  const isBusy = amountInProgress !== null
  return (
    <ResponsiveDialog open={open} dismissible={!isBusy} onOpenChange={(opens) => opens || isBusy || onClose()}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{WALLET_COPY.topUpTitle}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        <ListGroup>
          {FIXED_AMOUNTS.map((amount) => (
            <ListRow
              key={amount}
              asChild
              chevron={false}
              disabled={isBusy}
              title={<span className="nums-price">{formatToman(amount)}</span>}
              trailing={amount === amountInProgress && <Spinner size="sm" aria-hidden />}
            >
              <button type="button" onClick={() => onPick(amount)} />
            </ListRow>
          ))}
          <ListRow asChild disabled={isBusy} title={WALLET_COPY.otherAmount}>
            <Link href={WALLET_TOP_UP_PATH} />
          </ListRow>
        </ListGroup>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
