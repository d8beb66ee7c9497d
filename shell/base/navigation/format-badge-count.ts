import { toPersianDigits } from '@/core/digits'

/** The text of a count bubble, or null when there is nothing to count. */
export function formatBadgeCount(count: number): string | null {
  if (!Number.isFinite(count) || count <= 0) return null
  return toPersianDigits(count > 9 ? '9+' : String(Math.trunc(count)))
}
