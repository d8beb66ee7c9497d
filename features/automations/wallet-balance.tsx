/*
 * Draws the wallet card: an icon, the available amount and, when some money is held, a second line
 * for it. Both amounts come from the caller and are shown as given; the held one is not subtracted
 * here.
 */
import { Wallet } from 'lucide-react'
import type { CSSProperties, ReactNode } from 'react'
import { Amount } from '@/kit/format/amount'
import { formatToman } from '@/kit/format/numbers'
import { cn } from '@/kit/foundation/cn'
import { CREDIT_COPY } from './credit-copy'

interface WalletBalanceProps {
  availableAmount: number
  heldAmount?: number
  /**
   * Placed after the amounts, at the end of the row.
   */
  trailing?: ReactNode
  className?: string
  style?: CSSProperties
}

/**
 * Leaving out `heldAmount` is the same as 0, and the held line appears just for amounts above 0.
 */
export function WalletBalance({ availableAmount, heldAmount = 0, trailing, className, style }: WalletBalanceProps) {
  return (
    <div
      data-slot="wallet-balance"
      style={style}
      className={cn(
        'flex items-center gap-3 rounded-xl border bg-surface px-4 py-3 text-start transition-colors',
        className,
      )}
    >
      <span className="flex size-11 shrink-0 items-center justify-center rounded-lg bg-palette-green-background text-credit">
        <Wallet aria-hidden />
      </span>
      <span className="flex min-w-0 flex-1 flex-col">
        <span className="text-caption text-ink-2">{CREDIT_COPY.wallet}</span>
        <Amount value={availableAmount} size="md" />
        {heldAmount > 0 && (
          <span className="text-caption text-ink-2">{CREDIT_COPY.walletHeld(formatToman(heldAmount))}</span>
        )}
      </span>
      {trailing}
    </div>
  )
}
