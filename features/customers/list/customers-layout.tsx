import { UserRound } from 'lucide-react'
import type { ReactNode } from 'react'
import { useRouteParams } from '@/core/router'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { cn } from '@/kit/foundation/cn'
import { CustomersListScreen } from './customers-list-page'
import { LIST_COPY } from './list-copy'

/** Around the list page and the profile. On a wide screen one list stays beside them, with its search and page. */
export function CustomersLayout({ children }: { children: ReactNode }) {
  const { id } = useRouteParams<{ id?: string }>()
  const hasColumns = useMinBreakpoint('expanded')

  return (
    <div className="squeezed:block lg:grid lg:grid-cols-[24rem_minmax(0,1fr)] lg:items-start lg:gap-6 xl:gap-10">
      {hasColumns && (
        // The padding keeps focus rings and the card's outline inside what scrolls, and carries the column through
        // the page's margins: the rows pass under the header and out of the window, not behind an unseen edge.
        <div
          className={cn(
            id && 'squeezed:hidden',
            'sticky top-[calc(var(--connection-banner-offset,0px)+4rem+1px)] -mx-1 -my-6 box-content h-[calc(100dvh-7rem-1px)] overflow-y-auto overscroll-contain px-1 py-6 [scrollbar-width:thin]',
          )}
        >
          <CustomersListScreen selectedId={id} />
        </div>
      )}
      {hasColumns && !id ? (
        <AppEmptyState icon={UserRound} title={LIST_COPY.chooseOne} size="full" className="squeezed:hidden" />
      ) : (
        children
      )}
    </div>
  )
}
