/*
 * Shows money amounts and counters in their sizes, tones and signs, from fixed numbers.
 */
import { Amount } from '@/kit/format/amount'
import { CountBadge } from '@/kit/format/count-badge'
import { Sample } from '../sample'

/**
 * Edge values are included on purpose: null next to real amounts, zero, a negative amount, a unit
 * other than money, and counts of one, two and three digits.
 */
export default function Amounts() {
  return (
    <>
      <Sample title="مبلغ" className="items-baseline gap-x-6">
        <Amount size="hero" value={4_850_000} />
        <Amount value={1_250_000} />
        <Amount size="sm" value={380_000} />
        <Amount short value={48_500_000} />
        <Amount value={12} unit="نوبت" />
        <Amount value={null} />
      </Sample>
      <Sample title="رنگ و علامت" className="gap-x-6">
        <Amount tone="success" sign="plus" value={500_000} />
        <Amount tone="danger" value={-120_000} />
        <Amount tone="brand" value={2_400_000} />
        <Amount tone="muted" value={0} />
      </Sample>
      <Sample title="شمارنده">
        <CountBadge count={3} />
        <CountBadge count={24} />
        <CountBadge count={120} />
      </Sample>
    </>
  )
}
