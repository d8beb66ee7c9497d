/*
 * Lists a customer's orders page by page, with a total in the heading and steps to other pages at
 * the end. The page number is owned by the parent: a step asks for the new number, the parent's
 * hook reads that page, and the result comes back through `profile`. Without any visits the
 * section is left out.
 */
import { useRef } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { OrderCard } from '@/features/orders/order-card'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { Skeleton } from '@/kit/feedback/skeleton'
import { PageSteps } from '@/kit/lists/page-steps'
import { SectionHeader } from '@/kit/lists/section-header'
import { HISTORY_COPY } from './profile-copy'
import type { CustomerProfile } from './use-customer-profile'

interface VisitHistoryProps {
  profile: CustomerProfile
  page: number
  onPageChange: (page: number) => void
}

export function VisitHistory({ profile, page, onPageChange }: VisitHistoryProps) {
  const { orders, ordersPagination: pagination, isOrdersLoading, ordersError, refreshOrders } = profile
  const section = useRef<HTMLElement>(null)
  const total = pagination?.total ?? 0
  // The page count is taken from whichever of the two fields is there, and is one page until an
  // answer has come.
  const pages = pagination?.totalPages ?? pagination?.pages ?? 1
  // Nothing to list and nothing on its way. While a page loads this is false, so the section with
  // its heading stays.
  const isBlank = !isOrdersLoading && orders.length === 0
  // A first page that fails leaves the section out; a later one must not make it vanish under the reader's finger.
  const hasTurnFailed = isBlank && page > 1 && Boolean(ordersError)
  // A customer with a total of 0 gets no section. With a total of 12 and an empty page the section
  // stays and says that this page has no visits.
  if (isBlank && total === 0 && !hasTurnFailed) return null

  // The steps sit below the list, so the reader is taken back to its top before the page changes.
  // The scroll margin on the section keeps the heading clear of the screen's upper edge.
  function turnPage(next: number) {
    section.current?.scrollIntoView()
    onPageChange(next)
  }

  // The count waits for `pagination`, so no zero is shown while the first page loads. A failed
  // turn shows the retry alert in place of the empty-page text, never both.
  return (
    <section ref={section} className="flex scroll-mt-20 flex-col gap-2">
      <SectionHeader
        size="lg"
        title={HISTORY_COPY.title}
        action={pagination && <span className="font-medium text-ink-2">{HISTORY_COPY.count(total)}</span>}
      />
      <div className="flex flex-col gap-4">
        {isOrdersLoading && (
          <div aria-busy className="flex flex-col gap-3">
            {[1, 2, 3].map((card) => (
              <Skeleton key={card} className="h-32 rounded-card" />
            ))}
          </div>
        )}
        {hasTurnFailed && <InlineRetryAlert message={getErrorMessage(ordersError)} onRetry={refreshOrders} />}
        {isBlank && !hasTurnFailed && <p className="text-body-sm text-ink-2">{HISTORY_COPY.emptyPage}</p>}
        {orders.length > 0 && (
          <ul className="flex flex-col gap-3">
            {orders.map((order) => (
              <OrderCard key={order.id} order={order} perspective="customer" showPaymentStatus={false} />
            ))}
          </ul>
        )}
        <PageSteps
          label={HISTORY_COPY.pages}
          page={page}
          pages={pages}
          isLoading={isOrdersLoading}
          onPageChange={turnPage}
        >
          {HISTORY_COPY.place(page, pages)}
        </PageSteps>
      </div>
    </section>
  )
}
