/*
 * Renders an amount as a sign, a figure and a unit. The value is read into a number first, and the
 * sign is split off so that the formatter only sees a size without one. A missing value becomes a
 * muted dash instead.
 */
import { cva, type VariantProps } from 'class-variance-authority'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { type AmountValue, formatNumberFa, formatTomanShort, readAmount, TOMAN } from './numbers'

export const amountVariants = cva('nums-price inline-flex items-baseline gap-1 whitespace-nowrap', {
  variants: {
    size: {
      sm: 'font-semibold text-body-sm',
      md: 'font-bold text-headline',
      hero: 'font-extrabold text-display large-text:flex-wrap',
    },
    tone: {
      default: 'text-ink',
      muted: 'text-ink-2',
      success: 'text-success',
      danger: 'text-danger',
      brand: 'text-brand-ink',
    },
  },
  defaultVariants: { size: 'md', tone: 'default' },
})

export interface AmountProps extends Omit<ComponentProps<'span'>, 'children'>, VariantProps<typeof amountVariants> {
  value?: AmountValue
  /**
   * Left out, it means toman; null or an empty text shows the figure alone.
   */
  unit?: string | null
  short?: boolean
  sign?: 'plus' | 'minus'
}

// The left-to-right mark keeps the sign on the left of its figure, as Persian writes it, and words after it on their side.
const SIGNS = { plus: '\u200e+', minus: '\u200e−' }

export function Amount({ value, unit = TOMAN, short, sign, size, tone, className, ...props }: AmountProps) {
  // Asked of the raw value, because `readAmount` turns null and the empty text into 0, and a real
  // 0 must still show as a figure.
  const isEmpty = value == null || value === ''
  const amount = readAmount(value)
  // -2500 gives a minus here and 2500 below, so the sign is not written twice.
  const shownSign = sign ?? (amount < 0 ? 'minus' : undefined)

  return (
    <span
      data-slot="amount"
      className={cn(amountVariants({ size, tone: isEmpty ? 'muted' : tone }), className)}
      {...props}
    >
      {isEmpty ? (
        '—'
      ) : (
        <>
          <span>
            {shownSign && SIGNS[shownSign]}
            {(short ? formatTomanShort : formatNumberFa)(Math.abs(amount))}
          </span>
          {unit && <span className="font-medium text-[length:max(0.75rem,0.62em)] text-ink-2">{unit}</span>}
        </>
      )}
    </span>
  )
}
