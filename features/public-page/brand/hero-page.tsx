import { useRedirect } from '@/core/router'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { getWorkspaceOnlineSectionHref } from '../parts/workspace-online-sections'

/** The main image is edited on the brand page; links to its own address still arrive there. */
export function WorkspaceOnlineHeroPage() {
  useRedirect(getWorkspaceOnlineSectionHref('brand'))
  return <FormSkeleton />
}
