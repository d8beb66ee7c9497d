import type { ReactNode } from 'react'
import { Button } from '@/kit/actions/button'
import { CUSTOMERS_COPY } from '../customers-copy'

export interface Paging {
  page: number
  pages: number
  isLoading: boolean
  onPageChange: (page: number) => void
}

/** Small buttons that still take touches over 44 px of height. */
export const PAGE_BUTTON = 'touch-target px-3'

/** "Previous" and "next" around whatever says where the reader is. A single page needs none of it. */
export function PageSteps({ label, children, ...paging }: Paging & { label: string; children: ReactNode }) {
  const { page, pages, isLoading, onPageChange } = paging
  if (pages <= 1) return null

  const stepTo = (target: number, text: string) => (
    <Button
      variant="neutral"
      size="sm"
      className={PAGE_BUTTON}
      disabled={isLoading || target < 1 || target > pages}
      onClick={() => onPageChange(target)}
    >
      {text}
    </Button>
  )
  return (
    <nav aria-label={label} className="flex items-center justify-between gap-1">
      {stepTo(page - 1, CUSTOMERS_COPY.previousPage)}
      <div className="flex flex-wrap items-center justify-center text-body-sm text-ink-2">{children}</div>
      {stepTo(page + 1, CUSTOMERS_COPY.nextPage)}
    </nav>
  )
}
