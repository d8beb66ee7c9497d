/*
 * Draws a labelled navigation row with a button on each side of the caller's children. It keeps no
 * page of its own: a press hands the wanted number to `onPageChange`, and the row moves on when
 * the caller renders it again with a new `page`.
 */
import type { ReactNode } from 'react'
import { PRESSED_IN_A_ROW } from '@/core/second-press'
import { Button } from '@/kit/actions/button'

const PAGE_STEPS_COPY = { previous: 'قبلی', next: 'بعدی' }

export interface Paging {
  page: number
  pages: number
  isLoading?: boolean
  onPageChange: (page: number) => void
}

interface PageStepsProps extends Paging {
  /** Names the row for screen readers. */
  label: string
  previousLabel?: ReactNode
  nextLabel?: ReactNode
  children: ReactNode
}

/** "Previous" and "next" around whatever says where the reader is. A single page needs none of it. */
export function PageSteps({
  page,
  pages,
  isLoading,
  onPageChange,
  label,
  previousLabel = PAGE_STEPS_COPY.previous,
  nextLabel = PAGE_STEPS_COPY.next,
  children,
}: PageStepsProps) {
  if (pages <= 1) return null

  // Builds both buttons. On page 1 of 3 the first targets 0 but is disabled and the second targets
  // 2, so a press stays within the range as long as `page` itself does.
  const stepTo = (target: number, text: ReactNode, isAtEnd: boolean) => (
    <Button
      {...PRESSED_IN_A_ROW}
      type="button"
      variant="neutral"
      size="sm"
      className="px-3"
      disabled={isLoading || isAtEnd}
      onClick={() => onPageChange(target)}
    >
      {text}
    </Button>
  )
  return (
    <nav
      data-slot="page-steps"
      aria-label={label}
      className="flex items-center justify-between gap-1 large-text:flex-wrap"
    >
      {stepTo(page - 1, previousLabel, page <= 1)}
      <div className="flex flex-wrap items-center justify-center text-body-sm text-ink-2">{children}</div>
      {stepTo(page + 1, nextLabel, page >= pages)}
    </nav>
  )
}
