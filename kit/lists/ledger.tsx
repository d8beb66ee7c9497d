import type { ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'

/** For everything between the card and a cell, so that all amounts share one column and units stand under units. */
export const LEDGER_ROW = 'col-span-full grid grid-cols-subgrid'

/** A card of three columns: what, how much, and a row's options. Large letters need a line for "what" alone. */
export function Ledger({ children }: { children: ReactNode }) {
  return (
    <div className="grid grid-cols-[minmax(0,1fr)_auto_auto] rounded-card bg-surface px-4 py-1 shadow-card">
      {children}
    </div>
  )
}

export function LedgerLines({ children }: { children: ReactNode }) {
  return <dl className={cn(LEDGER_ROW, 'gap-y-1.5 py-3 not-first:border-t')}>{children}</dl>
}

export function LedgerLine({ label, strong, children }: { label: string; strong?: boolean; children: ReactNode }) {
  return (
    <div className={cn(LEDGER_ROW, 'items-baseline')}>
      <dt className={cn('pe-3 large-text:col-span-full', strong ? 'font-bold text-body' : 'text-body-sm text-ink-2')}>
        {label}
      </dt>
      <dd className="col-span-2">{children}</dd>
    </div>
  )
}
