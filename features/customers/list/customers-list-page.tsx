/*
 * Draws the customer list with its header, search field, count, rows and page numbers. The screen
 * first settles which workspace is shown; the list inside then takes all its data and flags from
 * `useCustomerList`, and `ListBody` turns those flags into exactly one of skeleton, error, empty
 * state or rows. Typing changes only the search text, which the hook loads after a pause, while
 * Enter, paging and pulling down load at once.
 */
import { BookUser, FunnelX, Plus, UsersRound } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { isNativeApp } from '@/core/app-info'
import { Link, useQuery, useRouter } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { VorliCustomersChips } from '@/features/assistant/vorli-page-chips'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { PullToRefreshWrapper } from '@/kit/feedback/pull-to-refresh-wrapper'
import { SearchInput } from '@/kit/forms/search-input'
import { ListGroup } from '@/kit/lists/list-group'
import { PageNumbers } from '@/kit/lists/page-numbers'
import { SectionHeader } from '@/kit/lists/section-header'
import { PageHeader } from '@/shell/base/page-header'
import { NEW_CUSTOMER_PATH } from '../customer'
import { CustomerRow } from './customer-row'
import { LIST_COPY } from './list-copy'
import { useCustomerList } from './use-customer-list'

const IMPORT_PATH = '/customers/import/'

interface CustomersListProps {
  /** The customer whose profile stands beside the list. */
  selectedId?: string
}

export function CustomersListScreen({ selectedId }: CustomersListProps) {
  const workspaceId = useWorkspaceId()
  // Runs before the early return because hooks must be called in the same order on every render,
  // with or without a workspace.
  useNewCustomerShortcut()
  if (!workspaceId) return <NoWorkspaceNotice />
  // The key remounts the list when the workspace changes, so search text and page start afresh and
  // the first page is loaded for the new workspace.
  return <CustomersList key={workspaceId} workspaceId={workspaceId} selectedId={selectedId} />
}

/** The phone app's shortcut opens "?new=1". Going back from the form must find the plain list. */
function useNewCustomerShortcut() {
  const router = useRouter()
  const wantsNew = useQuery().get('new') === '1'
  useEffect(() => {
    // After the `replace` below, `wantsNew` turns false, so the effect's next run stops here and
    // the form is not pushed twice.
    if (!wantsNew || !isNativeApp()) return
    // Replace comes before push: the history then holds the plain list under the form, and the
    // entry with "?new=1" is gone.
    router.replace('/customers/')
    router.push(NEW_CUSTOMER_PATH)
  }, [wantsNew, router])
}

function CustomersList({ workspaceId, selectedId }: CustomersListProps & { workspaceId: string }) {
  const list = useCustomerList(workspaceId)
  const top = useRef<HTMLDivElement>(null)

  function turnPage(page: number) {
    // Without a second argument `load` keeps the query last asked for, so text still waiting out
    // the typing delay does not affect this page.
    void list.load(page)
    // "nearest" scrolls only when the top is out of view, so turning a page on a short list moves
    // nothing.
    top.current?.scrollIntoView({ block: 'nearest' })
  }

  return (
    <PullToRefreshWrapper onRefresh={() => list.load(1)}>
      <div className="flex flex-col gap-4 pb-1">
        <div ref={top} className="flex scroll-mt-24 flex-col gap-4">
          <PageHeader
            title={LIST_COPY.title}
            actions={list.isEmpty ? <ImportButton /> : <AddButton variant={selectedId ? 'tonal' : 'default'} />}
          />
          <SearchInput
            aria-label={LIST_COPY.search}
            placeholder={LIST_COPY.searchPlaceholder}
            value={list.searchText}
            onChange={(event) => list.setSearchText(event.target.value)}
            onKeyDown={(event) => event.key === 'Enter' && list.load(1, list.searchText)}
          />
        </div>

        {list.isOutdated && <InlineRetryAlert message={LIST_COPY.failed} onRetry={list.reload} />}

        <div className="flex flex-col gap-2">
          {list.total !== null && (
            <SectionHeader
              title={<span aria-live="polite">{LIST_COPY.count(list.total)}</span>}
              action={
                <Link href={IMPORT_PATH} className="-my-3 py-3">
                  {LIST_COPY.import}
                </Link>
              }
            />
          )}
          <ListBody list={list} selectedId={selectedId} />
        </div>

        <PageNumbers
          label={LIST_COPY.pages}
          page={list.page}
          pages={list.pages}
          isLoading={list.isLoading}
          onPageChange={turnPage}
        />
        {!list.isEmpty && <VorliCustomersChips className="mt-2" />}
      </div>
    </PullToRefreshWrapper>
  )
}

/**
 * The order of the checks matters. Customers may be an empty array during a load or after a
 * failure too, so both are ruled out before emptiness is taken as an answer.
 */
function ListBody({ list, selectedId }: CustomersListProps & { list: ReturnType<typeof useCustomerList> }) {
  if (list.isLoading) return <ListSkeleton rows={6} label={LIST_COPY.loading} />
  if (list.hasFailed) return <ErrorState title={LIST_COPY.failed} body={LIST_COPY.failedHint} onRetry={list.reload} />
  if (list.isEmpty) {
    return (
      <AppEmptyState
        icon={UsersRound}
        title={LIST_COPY.empty}
        description={LIST_COPY.emptyHint}
        action={<AddButton />}
      />
    )
  }
  // Reached only with a query, since no rows without one is `isEmpty`. A query of blanks is
  // trimmed to nothing, and `noMatch` then leaves out the quotation.
  if (list.customers.length === 0) {
    return (
      <AppEmptyState
        icon={UsersRound}
        title={
          <span role="status" className="wrap-anywhere">
            {LIST_COPY.noMatch(list.query.trim())}
          </span>
        }
        description={LIST_COPY.noMatchHint}
        action={
          <Button variant="neutral" onClick={() => list.setSearchText('')}>
            <FunnelX data-icon="inline-start" aria-hidden />
            {LIST_COPY.clearSearch}
          </Button>
        }
      />
    )
  }
  // These rows may predate a failed reload; `isOutdated` then shows the retry alert above them
  // instead of taking them away.
  return (
    <ListGroup>
      {list.customers.map((customer) => (
        <CustomerRow key={customer.id} customer={customer} selected={customer.id === selectedId} />
      ))}
    </ListGroup>
  )
}

/**
 * The empty state passes no variant and so gets the button's default look; the header passes
 * "tonal" while a profile is open.
 */
function AddButton({ variant }: Pick<ButtonProps, 'variant'>) {
  return (
    <Button asChild variant={variant}>
      <Link href={NEW_CUSTOMER_PATH}>
        <Plus data-icon="inline-start" aria-hidden />
        {LIST_COPY.add}
      </Link>
    </Button>
  )
}

/**
 * Takes the header's place for adding while the list is empty, because the empty state below
 * already carries the add button.
 */
function ImportButton() {
  return (
    <Button asChild variant="outline">
      <Link href={IMPORT_PATH}>
        <BookUser data-icon="inline-start" aria-hidden />
        {LIST_COPY.import}
      </Link>
    </Button>
  )
}
