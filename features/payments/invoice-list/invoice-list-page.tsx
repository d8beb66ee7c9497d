/*
 * Shows the invoices of the current workspace, with a search box, filter chips and page steps. The
 * page component supplies the header and the workspace id; the inner component calls
 * useInvoiceList once and hands the whole result to the body. Search text, chip and page number
 * all live in that hook, so the controls here only report what was typed or pressed and draw what
 * comes back.
 */
import { ReceiptText } from 'lucide-react'
import { Link } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { SearchInput } from '@/kit/forms/search-input'
import { ToggleGroup, ToggleGroupItem } from '@/kit/forms/toggle-group'
import { ListGroup } from '@/kit/lists/list-group'
import { PageSteps } from '@/kit/lists/page-steps'
import { getTool } from '@/shell/base/navigation/catalog'
import { PageHeader } from '@/shell/base/page-header'
import { NEW_INVOICE_PATH } from '../invoice-paths'
import { INVOICES_COPY } from '../invoices-copy'
import { PAYMENT_METHODS_PATH } from '../payment-settings-paths'
import { InvoiceRow } from './invoice-row'
import { CHIP_LABELS, LIST_COPY } from './list-copy'
import { type InvoiceChip, useInvoiceList } from './use-invoice-list'

/**
 * The key on the list makes React mount it anew when the workspace changes, which sets search,
 * chip and page back to their start.
 */
export function InvoiceListPage() {
  const workspaceId = useWorkspaceId()
  return (
    <div className="flex flex-col gap-4">
      <PageHeader
        title={getTool('customer_payments').label}
        description={LIST_COPY.description}
        className="max-sm:flex-col max-sm:items-start"
        actions={
          <>
            <Button asChild variant="ghost" size="sm">
              <Link href={PAYMENT_METHODS_PATH}>{LIST_COPY.paymentMethods}</Link>
            </Button>
            <Button asChild variant="tonal" size="sm">
              <Link href={NEW_INVOICE_PATH}>{INVOICES_COPY.issue}</Link>
            </Button>
          </>
        }
      />
      {/* Another business may have no page of this number. */}
      <InvoiceList key={workspaceId} workspaceId={workspaceId} />
    </div>
  )
}

/**
 * The id may be null while no workspace is known; the hook takes it as it is, and the controls are
 * drawn all the same.
 */
function InvoiceList({ workspaceId }: { workspaceId: string | null }) {
  const list = useInvoiceList(workspaceId)
  // An empty value from the toggle group is dropped, so one chip stays chosen at all times. The
  // cast to InvoiceChip holds because the items are made from the keys of CHIP_LABELS, the same
  // keys that define the type.
  return (
    <>
      <SearchInput
        aria-label={LIST_COPY.search}
        placeholder={LIST_COPY.searchPlaceholder}
        value={list.searchText}
        onChange={(event) => list.setSearchText(event.target.value)}
      />
      <div className="-mx-4 -my-1 overflow-x-auto px-4 py-1 no-scrollbar">
        <ToggleGroup
          aria-label={LIST_COPY.chips}
          variant="outline"
          spacing={2}
          value={list.chip}
          onValueChange={(chip) => chip && list.chooseChip(chip as InvoiceChip)}
        >
          {Object.entries(CHIP_LABELS).map(([chip, label]) => (
            <ToggleGroupItem key={chip} value={chip}>
              {label}
            </ToggleGroupItem>
          ))}
        </ToggleGroup>
      </div>
      <ListBody list={list} />
    </>
  )
}

/**
 * Takes the result of the hook as a prop instead of calling the hook again, which would create a
 * second, separate search and page state.
 */
function ListBody({ list }: { list: ReturnType<typeof useInvoiceList> }) {
  const { invoices, pagination } = list
  // The order of these checks matters: the hook gives an empty array while there is no data, so
  // testing the length first would say "no invoices" during loading or after a failure.
  if (list.isLoading) return <ListSkeleton label={LIST_COPY.loading} />
  if (list.hasFailed) {
    return <ErrorState title={LIST_COPY.failed} body={INVOICES_COPY.failedHint} onRetry={list.reload} />
  }
  // Reached only after a read that has not failed, so empty here means that the chip and search
  // found nothing, or that nothing was issued yet.
  if (invoices.length === 0) {
    return (
      <AppEmptyState variant="muted" icon={ReceiptText} title={LIST_COPY.empty} description={LIST_COPY.emptyHint} />
    )
  }
  // Page steps need the page numbers of the answer, so without pagination the rows stand alone.
  return (
    <>
      <ListGroup>
        {invoices.map((invoice) => (
          <InvoiceRow key={invoice.id} invoice={invoice} />
        ))}
      </ListGroup>
      {pagination && (
        <PageSteps label={LIST_COPY.pages} page={pagination.page} pages={pagination.pages} onPageChange={list.turnTo}>
          {LIST_COPY.page(pagination.page, pagination.pages)}
        </PageSteps>
      )}
    </>
  )
}
