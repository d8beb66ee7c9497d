import { Button } from '@/kit/actions/button'
import type { NotificationLogPage } from '../notification-logs-api'
import { HISTORY_COPY } from './history-copy'

interface LogPagingProps {
  pagination: NotificationLogPage['pagination']
  onPageChange: (page: number) => void
}

export function LogPaging({ pagination, onPageChange }: LogPagingProps) {
  if (!pagination || pagination.totalPages <= 1) return null
  const { page, totalPages, hasMore } = pagination

  return (
    <nav aria-label={HISTORY_COPY.paging} className="mt-2 flex items-center justify-between gap-2">
      <Button variant="neutral" className="text-sm" disabled={page <= 1} onClick={() => onPageChange(page - 1)}>
        {HISTORY_COPY.previousPage}
      </Button>
      <p className="text-body-sm text-ink-2">{HISTORY_COPY.pageOf(page, totalPages)}</p>
      <Button
        variant="neutral"
        className="text-sm"
        disabled={!hasMore && page >= totalPages}
        onClick={() => onPageChange(Math.min(totalPages, page + 1))}
      >
        {HISTORY_COPY.nextPage}
      </Button>
    </nav>
  )
}
