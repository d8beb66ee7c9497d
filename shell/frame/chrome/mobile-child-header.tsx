/*
 * Draws the mobile bar of the internal pages, with a title, a way back and a slot whose element
 * goes to the page header store for the page's actions.
 */
import { usePath } from '@/core/router'
import { isAssistantPage } from '@/features/assistant/is-assistant-page'
import { AppHeader } from '@/kit/chrome/app-header'
import { useIsInternalPage } from '@/shell/base/navigation/use-is-internal-page'
import { usePageHeaderStore } from '@/shell/base/page-header-store'
import { NAVIGATION_COPY } from './chrome-copy'
import { useShellBreadcrumbs } from './shell-breadcrumbs'
import { useHeaderBack } from './use-header-back'

export function MobileChildHeader() {
  const path = usePath()
  const isInternal = useIsInternalPage()
  const pageTitle = usePageHeaderStore((state) => state.title)
  const titleHidden = usePageHeaderStore((state) => state.titleHidden)
  const setMobileSlot = usePageHeaderStore((state) => state.setMobileSlot)
  // Skips crumbs with an empty title, so a last crumb without a label gives way to the nearest
  // titled one above it.
  const crumbTitle = useShellBreadcrumbs().findLast(({ title }) => title)?.title
  const goBack = useHeaderBack()
  // Stands below the hooks, which must all run on pages without this bar too.
  if (!isInternal || isAssistantPage(path)) return null

  return (
    <AppHeader
      title={pageTitle || crumbTitle || NAVIGATION_COPY.untitledPage}
      titleHidden={titleHidden}
      onBack={goBack}
      actions={<div ref={setMobileSlot} className="flex items-center gap-2 empty:hidden" />}
    />
  )
}
