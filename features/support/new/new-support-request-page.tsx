/*
 * Renders the page for filing a support request: the address's query parameters become a typed
 * query, which the form receives beneath a header of fixed copy.
 */
import { useQuery } from '@/core/router'
import { PageHeader } from '@/shell/base/page-header'
import { SUPPORT_COPY } from '../support-copy'
import { readNewTicketQuery } from '../support-paths'
import { NewSupportRequestForm } from './new-support-request-form'

export function NewSupportRequestPage() {
  const query = readNewTicketQuery(useQuery())
  return (
    <div className="flex flex-col gap-5">
      <PageHeader title={SUPPORT_COPY.newTitle} description={SUPPORT_COPY.newDescription} />
      <NewSupportRequestForm query={query} />
    </div>
  )
}
