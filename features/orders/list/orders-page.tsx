/*
 * Shows the orders screen: a header, a row that leads to the unsettled visits, and the two tabs
 * with their paged list. The tab lives in the address, while the filters and the page number live
 * in `useOrderList`, inside the one panel that both tabs share. Choosing a tab rewrites the
 * address, which comes back down as the `tab` prop and makes the hook ask for another list.
 * Invoices are looked up separately when orders come without them.
 */
import { CalendarPlus } from 'lucide-react'
import { useRef } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { Link, Redirect, useQuery, useRouter } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { VorliPageChips } from '@/features/assistant/vorli-page-chips'
import { NEW_APPOINTMENT_PATH } from '@/features/calendar/appointment-paths'
import { useOrdersInvoices } from '@/features/payments/use-orders-invoices'
import { Button } from '@/kit/actions/button'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/containers/tabs'
import { ErrorState } from '@/kit/feedback/error-state'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { CountBadge } from '@/kit/format/count-badge'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { PageSteps } from '@/kit/lists/page-steps'
import { IconCircle } from '@/kit/marks/icon-circle'
import { getTool } from '@/shell/base/navigation/catalog'
import { PageHeader } from '@/shell/base/page-header'
import { orderPath } from '../order-paths'
import { useSettleCount } from '../use-settle-count'
import { ORDER_LIST_COPY as COPY, EMPTY_TAB_COPY, ORDERS_TAB_LABELS } from './list-copy'
import { OrderHistoryFilterBar } from './order-history-filter-bar'
import { OrderList, OrderListSkeleton } from './order-list'
import { hasHistoryFilters, NO_HISTORY_FILTERS } from './orders-list-params'
import { HISTORY_COMPLETED_LABEL, type OrdersTab, ordersTabHref, parseOrdersTab } from './orders-tabs'
import { useOrderList } from './use-order-list'

export function OrdersPage() {
  const workspaceId = useWorkspaceId()
  const query = useQuery()
  const orderId = query.get('orderId')

  if (!workspaceId) return <NoWorkspaceNotice />
  // An address that names an order by `orderId` goes on to that order's own page, whatever tab it
  // also names.
  if (orderId) return <Redirect to={orderPath(orderId)} />
  // The key remounts everything below when the workspace changes, so the filters and page number
  // of one workspace are not carried into another. A missing or unknown `tab` in the address means
  // history.
  return <Orders key={workspaceId} workspaceId={workspaceId} tab={parseOrdersTab(query.get('tab'))} />
}

interface OrdersProps {
  workspaceId: string
  tab: OrdersTab
}

function Orders({ workspaceId, tab }: OrdersProps) {
  const router = useRouter()

  function showTab(value: string) {
    const next = parseOrdersTab(value)
    // Replacing the address instead of pushing it keeps tab changes out of the browser's history,
    // so Back leaves the screen rather than walking through the tabs. `scroll: false` asks the
    // router to leave the scroll position alone.
    if (next !== tab) router.replace(ordersTabHref(next), { scroll: false })
  }

  return (
    <div className="mx-auto flex w-full max-w-3xl flex-col gap-4">
      <PageHeader
        title={getTool('orders').label}
        actions={
          <Button asChild>
            <Link href={NEW_APPOINTMENT_PATH}>
              <CalendarPlus data-icon="inline-start" aria-hidden />
              {COPY.add}
            </Link>
          </Button>
        }
      />
      <SettleListRow />
      <Tabs value={tab} onValueChange={showTab} className="gap-4">
        <TabsList className="w-full">
          {Object.entries(ORDERS_TAB_LABELS).map(([value, label]) => (
            <TabsTrigger key={value} value={value}>
              {label}
            </TabsTrigger>
          ))}
        </TabsList>
        {/* One panel for both tabs, so that the filters outlive a look at the other one. */}
        <TabsContent value={tab} forceMount>
          <OrdersOfTab workspaceId={workspaceId} tab={tab} />
        </TabsContent>
      </Tabs>
      <VorliPageChips className="mt-2" />
    </div>
  )
}

function SettleListRow() {
  const { count } = useSettleCount()
  const { label, href, icon: Icon, section } = getTool('settle')
  // The row disappears only at exactly zero. The return stands after the hook call because hooks
  // have to run in every render.
  if (count === 0) return null

  return (
    <ListGroup>
      <ListRow
        asChild
        leading={
          <IconCircle section={section}>
            <Icon />
          </IconCircle>
        }
        title={label}
        description={COPY.unclosed(count)}
        trailing={<CountBadge aria-hidden count={count} />}
      >
        <Link href={href} />
      </ListRow>
    </ListGroup>
  )
}

function OrdersOfTab({ workspaceId, tab }: OrdersProps) {
  const router = useRouter()
  // Until the first answer `orders` is undefined, and so is the second argument of the invoice
  // lookup below. After that it is true as soon as one order lacks its `invoice` field; an invoice
  // of null is an answer and does not count as lacking.
  const list = useOrderList(workspaceId, tab)
  // Only for a server that gives no invoices with its orders.
  const invoices = useOrdersInvoices(
    workspaceId,
    list.orders?.some(({ invoice }) => invoice === undefined),
  )
  // Marks the top of the panel, where a page turn scrolls to. The scroll margin on that element
  // leaves room above it.
  const top = useRef<HTMLDivElement>(null)
  const { orders, error, total } = list
  const isHistory = tab === 'history'

  // The page controls sit below the list, so without the scroll a reader would land at the end of
  // the next page.
  function turnPage(page: number) {
    list.turnPage(page)
    top.current?.scrollIntoView()
  }

  // The filter bar stands outside the three branches, so it stays mounted while a search loads or
  // fails. An error goes before any orders still held; the hook withholds it while a read is
  // running, so a retry brings back the held list or the skeleton. An empty array is truthy and
  // reaches `OrderList`, which picks the empty state; only undefined shows the skeleton.
  return (
    <div ref={top} className="flex scroll-mt-20 flex-col gap-4">
      {isHistory && <OrderHistoryFilterBar filters={list.filters} onChange={list.changeFilters} />}
      {error ? (
        <ErrorState title={COPY.failed} body={getErrorMessage(error, COPY.failedHint)} onRetry={list.reload} />
      ) : orders ? (
        <>
          <div aria-busy={list.isLoading} className="flex flex-col gap-2 transition-opacity aria-busy:opacity-60">
            {isHistory && total > 0 && <p className="text-caption text-ink-2">{COPY.shown(orders.length, total)}</p>}
            <OrderList
              orders={orders}
              invoicesByOrderId={invoices}
              closedLabel={isHistory ? HISTORY_COMPLETED_LABEL : undefined}
              isFiltered={isHistory && hasHistoryFilters(list.filters)}
              onClearFilters={() => list.changeFilters(NO_HISTORY_FILTERS)}
              onAdd={isHistory ? undefined : () => router.push(NEW_APPOINTMENT_PATH)}
              {...EMPTY_TAB_COPY[tab]}
            />
          </div>
          <PageSteps
            label={COPY.pages}
            page={list.page}
            pages={list.pages}
            isLoading={list.isLoading}
            onPageChange={turnPage}
          >
            {COPY.place(list.page, list.pages)}
          </PageSteps>
        </>
      ) : (
        <OrderListSkeleton />
      )}
    </div>
  )
}
