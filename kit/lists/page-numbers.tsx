/*
 * Maps the entries of `pageWindow` to buttons, with gaps as text hidden from screen readers. A
 * click only reports the page through `onPageChange`; the tint follows the `page` passed in.
 */
import { Button } from '@/kit/actions/button'
import { PageSteps, type Paging } from './page-steps'
import { PAGE_GAP, pageWindow } from './page-window'

/** `PageSteps` around a button for each page nearby. */
export function PageNumbers(paging: Paging & { label: string }) {
  const { page, pages, isLoading, onPageChange } = paging
  // A gap at index 1 takes the key "before" and a later one "after", so two gaps never share a
  // key.
  return (
    <PageSteps {...paging}>
      {pageWindow(page, pages).map((entry, place) =>
        entry === PAGE_GAP ? (
          <span key={place === 1 ? 'before' : 'after'} aria-hidden className="px-0.5">
            {PAGE_GAP}
          </span>
        ) : (
          <Button
            key={entry}
            variant={entry === page ? 'tonal' : 'ghost'}
            size="sm"
            className="nums-tabular min-w-9 px-1"
            aria-current={entry === page ? 'page' : undefined}
            disabled={isLoading}
            onClick={() => onPageChange(entry)}
          >
            {entry}
          </Button>
        ),
      )}
    </PageSteps>
  )
}
