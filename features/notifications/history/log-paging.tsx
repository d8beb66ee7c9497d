/*
 * Draws the previous and next steps with the page position between them, and passes a chosen page
 * up without keeping one itself.
 */
import { PageSteps } from '@/kit/lists/page-steps'
import type { NotificationLogPage } from '../notification-logs-api'
import { HISTORY_COPY } from './history-copy'

interface LogPagingProps {
  pagination: NotificationLogPage['pagination']
  onPageChange: (page: number) => void
}

export function LogPaging({ pagination, onPageChange }: LogPagingProps) {
  // An answer without pagination leaves nothing to step through.
  if (!pagination) return null
  const { page, totalPages } = pagination

  return (
    <PageSteps
      label={HISTORY_COPY.paging}
      previousLabel={HISTORY_COPY.previousPage}
      nextLabel={HISTORY_COPY.nextPage}
      page={page}
      pages={totalPages}
      onPageChange={onPageChange}
    >
      {HISTORY_COPY.pageOf(page, totalPages)}
    </PageSteps>
  )
}
