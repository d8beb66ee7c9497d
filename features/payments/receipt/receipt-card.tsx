/*
 * Renders one payment as a card: the lines computed by receiptLinesOf, then the payment's
 * description if it has any, then the buttons handed in by the caller. It keeps no state and does
 * not filter, because lines without a value are already dropped before they reach it.
 */
import type { ReactNode } from 'react'
import type { LegacyPayment } from '@/features/billing/legacy-payment'
import { Card, CardContent } from '@/kit/containers/card'
import { cn } from '@/kit/foundation/cn'
import { receiptLinesOf } from './receipt-lines'

interface ReceiptCardProps {
  payment: LegacyPayment
  flow: string
  actions: ReactNode
}

/**
 * The label doubles as the React key, so two lines of one receipt must not share a label.
 */
export function ReceiptCard({ payment, flow, actions }: ReceiptCardProps) {
  return (
    <Card className="pt-2">
      <CardContent className="flex flex-col gap-4">
        <dl className="divide-y divide-line">
          {receiptLinesOf(payment, flow).map(({ label, value, isStrong, dir }) => (
            <div key={label} className="flex items-baseline justify-between gap-x-4 py-3 large-text:flex-wrap">
              <dt className="shrink-0 text-body-sm text-ink-2">{label}</dt>
              <dd dir={dir} className={cn('wrap-anywhere', isStrong ? 'font-bold text-headline' : 'font-medium')}>
                {value}
              </dd>
            </div>
          ))}
        </dl>
        {payment.description && (
          <p dir="auto" className="wrap-anywhere rounded-lg bg-sunken px-4 py-3 text-body-sm text-ink-2">
            {payment.description}
          </p>
        )}
        <div className="flex flex-col gap-2">{actions}</div>
      </CardContent>
    </Card>
  )
}
