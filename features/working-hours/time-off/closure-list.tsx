/*
 * Shows groups of closures as rows, each with its days, a description from the caller and, when
 * removal is allowed, a delete button. The states are told apart in order: failed with nothing to
 * show, still loading, empty, then the list. It changes nothing itself; removal and retry go back
 * to the caller's handlers.
 */
import { Trash2 } from 'lucide-react'
import { getErrorMessage } from '@/core/errors/error-message'
import { Button } from '@/kit/actions/button'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { keepFocusNear } from '@/kit/overlays/use-focus-after-removal'
import type { ClosureGroup } from '../closures'
import { RowsSkeleton } from '../parts/rows-skeleton'
import { groupLabel } from './closure-texts'
import type { Closures } from './use-closures'

interface ClosureListProps {
  closures: Closures
  /**
   * `remove` words the accessible name of an icon button, so it takes the days to tell one row's
   * button from another's.
   */
  copy: { loadFailed: string; empty: string; remove: (days: string) => string }
  describe: (group: ClosureGroup) => string | undefined
  hideEmpty?: boolean
  /** Absent for a viewer who may only look. */
  onRemove?: (group: ClosureGroup) => void
}

export function ClosureList({ closures, copy, describe, hideEmpty, onRemove }: ClosureListProps) {
  const { groups, error, refresh } = closures
  // Only an error without groups takes the place of the list. When groups are there, they stay on
  // view despite the error.
  if (error && !groups) return <InlineRetryAlert message={getErrorMessage(error, copy.loadFailed)} onRetry={refresh} />
  if (!groups) return <RowsSkeleton rows={2} />
  // With `hideEmpty` the note is left out and the list group renders without rows.
  if (groups.length === 0 && !hideEmpty) {
    return <p className="rounded-card bg-surface p-4 text-body-sm text-ink-2 shadow-card">{copy.empty}</p>
  }

  return (
    <ListGroup>
      {groups.map((group) => (
        <ListRow
          key={group.ids[0]}
          title={<span className="whitespace-normal">{groupLabel(group)}</span>}
          description={describe(group)}
          className="nums-tabular"
          trailing={
            onRemove && (
              <Button
                type="button"
                variant="ghost"
                size="icon-sm"
                className="text-ink-2"
                aria-label={copy.remove(groupLabel(group))}
                onClick={(event) => {
                  // Runs before the removal, while the row and its button are still in the page to
                  // find a neighbour from.
                  keepFocusNear(event.currentTarget)
                  onRemove(group)
                }}
              >
                <Trash2 />
              </Button>
            )
          }
        />
      ))}
    </ListGroup>
  )
}
