/*
 * Picks what stands in place of the template list. The checks run in order: no business selected,
 * still loading, failed, and only then whether any templates remain. The order matters because an
 * empty `templates` array also occurs before the first answer and after a failure, so testing it
 * earlier would announce that everything has been added.
 */
import { ArrowRight, Check, RefreshCw } from 'lucide-react'
import type { ReactNode } from 'react'
import { Link } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { MANAGE_COPY } from './manage-copy'
import type { useAutomationTemplates } from './use-automation-templates'

interface TemplateCatalogProps {
  /**
   * The caller passes the result of its own hook call, so the retry button reloads the same list
   * that the caller renders from.
   */
  state: ReturnType<typeof useAutomationTemplates>
  allAdded: { title: string; description?: string }
  listPath: string
  children: ReactNode
}

/** Shows its children once there are templates to choose from, and otherwise why there are none. */
export function TemplateCatalog({ state, allAdded, listPath, children }: TemplateCatalogProps) {
  if (!state.workspaceId) return <NoWorkspaceNotice />
  if (state.isLoading) return <ListSkeleton rows={3} />
  if (state.error) {
    return (
      <>
        <Alert variant="destructive">{state.error}</Alert>
        <Button variant="neutral" className="self-center" onClick={state.refetch}>
          <RefreshCw data-icon="inline-start" />
          {FEEDBACK_COPY.retry}
        </Button>
      </>
    )
  }
  // `templates` is already filtered by the screen's options, so templates that the filter hides do
  // not count here.
  if (state.templates.length > 0) return children

  const backToList = (
    <Button asChild variant="neutral">
      <Link href={listPath}>
        <ArrowRight data-icon="inline-start" />
        {MANAGE_COPY.backToList}
      </Link>
    </Button>
  )
  return <AppEmptyState icon={Check} {...allAdded} action={backToList} />
}
