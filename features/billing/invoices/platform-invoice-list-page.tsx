/*
 * Lists the platform invoices of a workspace, 20 to a page, with filters for status and kind. A
 * single state object holds the page and both filters and is spread into the live read, so
 * changing it is how another list is asked for. The header and filters stay in place while the
 * part beneath them changes between error, loading, empty and rows. Changing a filter keeps the
 * other one and goes back to page 1; turning the page keeps both.
 */
import { FunnelX, ReceiptText } from 'lucide-react'
import { useState } from 'react'
import { Link } from '@/core/router'
import { useLiveRead } from '@/core/use-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import {
  formatInvoiceDateTime,
  PLATFORM_INVOICE_ITEM_TYPE_LABELS,
  PLATFORM_INVOICE_STATUS_LABELS,
} from '@/features/payments/invoice-labels'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { FilterChips } from '@/kit/stats/filter-chips'
import { PageHeader } from '@/shell/base/page-header'
import { BILLING_COPY, joinParts } from '../billing-copy'
import { BillingPager } from '../billing-pager'
import { platformInvoicePath } from '../billing-paths'
import {
  getPlatformInvoiceDisplayNumber,
  getPlatformInvoiceItemTypeLabel,
  type PlatformInvoice,
  type PlatformInvoiceItemType,
  type PlatformInvoiceStatus,
} from '../platform-invoice'
import { platformInvoicesApi } from '../platform-invoices-api'
import { AmountOver, InvoiceStatusDot } from './invoice-marks'
import { INVOICE_LIST_COPY } from './invoices-copy'

const PAGE_SIZE = 20
const STATUSES = ['ISSUED', 'PARTIAL_PAID', 'PAID', 'CANCELLED'] as const
/**
 * The literal types kept by "as const" are what the kind filter infers its Value from. As a plain
 * string array, its onChange would hand back a string that the state does not accept.
 */
const KINDS = ['SUBSCRIPTION', 'WALLET_TOP_UP'] as const

/**
 * Labels must cover the whole Value type, while values may offer only some of it, in the order the
 * chips should take.
 */
interface FilterRowProps<Value extends string> {
  label: string
  values: readonly Value[]
  labels: Record<Value, string>
  /** Undefined is "all". */
  value: Value | undefined
  onChange: (value: Value | undefined) => void
}

/**
 * The chips need a real value for "all", so undefined becomes 'all' on the way in. On the way out,
 * 'PAID' is found in values and comes back with its type, while 'all' is not found and so becomes
 * undefined again. This needs values never to contain 'all' itself.
 */
function FilterRow<Value extends string>({ label, values, labels, value, onChange }: FilterRowProps<Value>) {
  const options = values.map((one) => ({ value: one, label: labels[one] }))
  // The visible label is hidden from screen readers because the chips receive the same label.
  return (
    <div className="no-scrollbar -mx-4 flex items-center gap-2 overflow-x-auto px-4 py-1">
      <span aria-hidden className="min-w-12 shrink-0 font-semibold text-caption text-ink-2">
        {label}
      </span>
      <FilterChips<Value | 'all'>
        label={label}
        className="shrink-0 flex-nowrap"
        options={[{ value: 'all', label: INVOICE_LIST_COPY.all }, ...options]}
        value={value ?? 'all'}
        onChange={(chosen) => onChange(values.find((one) => one === chosen))}
      />
    </div>
  )
}

/**
 * The row is titled by what the invoice is for, with its number and date beneath, and the link is
 * passed as the child that the row is built on.
 */
function InvoiceRow({ invoice }: { invoice: PlatformInvoice }) {
  const issued = formatInvoiceDateTime(invoice.issuedAt || invoice.createdAt)
  return (
    <ListRow
      asChild
      title={getPlatformInvoiceItemTypeLabel(invoice)}
      description={joinParts(getPlatformInvoiceDisplayNumber(invoice), issued)}
      trailing={
        <AmountOver value={invoice.totalAmount}>
          <InvoiceStatusDot status={invoice.status} />
        </AmountOver>
      }
    >
      <Link href={platformInvoicePath(invoice.id)} />
    </ListRow>
  )
}

/**
 * The callback doubles as the sign that filters are on. With it, the text speaks of filters and a
 * button clears them; without it, the text says that there are no invoices yet.
 */
function NoInvoices({ onClearFilters }: { onClearFilters?: () => void }) {
  return (
    <AppEmptyState
      size="compact"
      icon={ReceiptText}
      title={onClearFilters ? INVOICE_LIST_COPY.noMatch : INVOICE_LIST_COPY.empty}
      description={onClearFilters ? INVOICE_LIST_COPY.noMatchHint : INVOICE_LIST_COPY.emptyHint}
      action={
        onClearFilters && (
          <Button variant="neutral" onClick={onClearFilters}>
            <FunnelX data-icon="inline-start" />
            {INVOICE_LIST_COPY.clearFilters}
          </Button>
        )
      }
    />
  )
}

/**
 * Pages count from 1, and a filter left undefined does not narrow the list.
 */
interface Asked {
  page: number
  status?: PlatformInvoiceStatus
  itemType?: PlatformInvoiceItemType
}

function InvoiceList({ workspaceId }: { workspaceId: string | null }) {
  const [asked, setAsked] = useState<Asked>({ page: 1 })
  const { status, data, reload } = useLiveRead(['platform-invoices'], platformInvoicesApi.list, workspaceId, {
    ...asked,
    limit: PAGE_SIZE,
  })

  // The order of these tests matters. Without a workspace, or after a failed read that left no
  // data, the loading branch would otherwise show a skeleton with no way to retry. A failed read
  // also takes the place of any rows still held.
  function found() {
    if (!workspaceId || status === 'failed') {
      return <ErrorState title={INVOICE_LIST_COPY.loadFailed} body={BILLING_COPY.checkConnection} onRetry={reload} />
    }
    // Tests for data, not for a loading status, so any rows the read still holds stay up while it
    // runs again.
    if (!data) {
      return (
        <div aria-busy className="flex flex-col gap-2">
          <p className="text-caption text-ink-2">{INVOICE_LIST_COPY.loading}</p>
          <ListSkeleton label={INVOICE_LIST_COPY.loading} />
        </div>
      )
    }
    if (data.invoices.length === 0) {
      // Clearing sets a fresh object with only the page, which drops both filters at once. With no
      // filter on, the whole expression is undefined, and that selects the other text.
      return <NoInvoices onClearFilters={(asked.status || asked.itemType) && (() => setAsked({ page: 1 }))} />
    }
    return (
      <ListGroup>
        {data.invoices.map((invoice) => (
          <InvoiceRow key={invoice.id} invoice={invoice} />
        ))}
      </ListGroup>
    )
  }

  // The pager takes its numbers from the answer, not from the request, so it describes the rows
  // that came with it. New filters set page to 1 because a narrower result may not reach the old
  // page: page 4 of all invoices may have no match among the cancelled ones.
  return (
    <div className="flex flex-col gap-4">
      <PageHeader title={BILLING_COPY.paymentHistory} description={INVOICE_LIST_COPY.description} />
      <div>
        <FilterRow<PlatformInvoiceStatus>
          label={BILLING_COPY.status}
          values={STATUSES}
          labels={PLATFORM_INVOICE_STATUS_LABELS}
          value={asked.status}
          onChange={(status) => setAsked({ ...asked, status, page: 1 })}
        />
        <FilterRow
          label={INVOICE_LIST_COPY.kind}
          values={KINDS}
          labels={PLATFORM_INVOICE_ITEM_TYPE_LABELS}
          value={asked.itemType}
          onChange={(itemType) => setAsked({ ...asked, itemType, page: 1 })}
        />
      </div>
      {found()}
      {data?.pagination && (
        <BillingPager
          page={data.pagination.page}
          pages={data.pagination.pages}
          onPageChange={(page) => setAsked({ ...asked, page })}
        />
      )}
    </div>
  )
}

/**
 * The key mounts a new list when the workspace changes. Without it, page 3 and the filters chosen
 * in one workspace would be asked of the next.
 */
export function PlatformInvoiceListPage() {
  const workspaceId = useWorkspaceId()
  return <InvoiceList key={workspaceId} workspaceId={workspaceId} />
}
