/*
 * Draws the sticky row above a desktop page: sidebar toggle, back button, trail, page actions,
 * assistant, support and account. The page header store links it to the page: Trail reads the
 * title from there, and the header puts the element of an empty slot there for the page's actions.
 * The parts that navigate need at least one workspace, while support and account stay without one.
 */
import { ArrowRight, PanelRight } from 'lucide-react'
import { Fragment } from 'react'
import { Link, useQuery } from '@/core/router'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { SupportChatButton } from '@/features/support/support-chat-button'
import { Button } from '@/kit/actions/button'
import { stickyBarClassName } from '@/kit/chrome/app-header'
import { HeaderIconButton } from '@/kit/chrome/header-icon-button'
import {
  Breadcrumb,
  BreadcrumbItem,
  BreadcrumbLink,
  BreadcrumbList,
  BreadcrumbPage,
  BreadcrumbSeparator,
} from '@/kit/containers/breadcrumb'
import { useIsInternalPage } from '@/shell/base/navigation/use-is-internal-page'
import { usePageHeaderStore } from '@/shell/base/page-header-store'
import { AccountDialog } from './account-dialog'
import { AskAssistantButton } from './ask-assistant-button'
import { NAVIGATION_COPY } from './chrome-copy'
import { addressAbove, leadsToPage, useShellBreadcrumbs } from './shell-breadcrumbs'
import { useSidebarStore } from './sidebar-store'
import { useHeaderBack } from './use-header-back'

function Trail() {
  const isInternal = useIsInternalPage()
  const pageTitle = usePageHeaderStore((state) => state.title)
  // Crumbs that no label names come with an empty title. Unfiltered, they would draw as blank
  // steps between separators.
  const crumbs = useShellBreadcrumbs().filter(({ title }) => title)
  // Needed for the links upwards: a parent whose record stands in the query keeps it, so with
  // `id=7` the crumb "/orders/deposit" links to "/orders/deposit?id=7".
  const query = useQuery()
  // Decides between link and plain text. A crumb the viewer cannot open, such as the surveys for
  // anyone but the owner, still shows its name but leads nowhere.
  const { isOwner } = useWorkspaceAccess()
  // A title set by the page wins, and the last crumb stands in while there is none. With neither,
  // the closing item is left out.
  const title = pageTitle || crumbs.at(-1)?.title

  return (
    <Breadcrumb className="min-w-0">
      <BreadcrumbList className="flex-nowrap whitespace-nowrap">
        {crumbs.slice(0, -1).map((crumb) => (
          <Fragment key={crumb.href}>
            <BreadcrumbItem className="min-w-8 shrink-[99] squeezed:max-xl:hidden">
              {leadsToPage(crumb.href, isOwner) ? (
                <BreadcrumbLink asChild className="truncate py-2.5">
                  <Link href={addressAbove(crumb.href, query)}>{crumb.title}</Link>
                </BreadcrumbLink>
              ) : (
                <span className="truncate">{crumb.title}</span>
              )}
            </BreadcrumbItem>
            <BreadcrumbSeparator className="squeezed:max-xl:hidden" />
          </Fragment>
        ))}
        {title && (
          <BreadcrumbItem className="min-w-0">
            {isInternal ? (
              <h1 aria-current="page" className="truncate text-headline text-ink">
                {title}
              </h1>
            ) : (
              <BreadcrumbPage className="truncate font-medium">{title}</BreadcrumbPage>
            )}
          </BreadcrumbItem>
        )}
      </BreadcrumbList>
    </Breadcrumb>
  )
}

/**
 * The label is the same in both states, so `aria-expanded` is what tells a screen reader whether
 * the sidebar is open.
 */
function SidebarToggle() {
  const { isOpen, toggleSidebar } = useSidebarStore()
  return (
    <Button
      type="button"
      variant="ghost"
      size="icon"
      aria-label={NAVIGATION_COPY.toggleSidebar}
      aria-expanded={isOpen}
      className="-ms-3 -me-2 text-ink-2 not-hover:aria-expanded:bg-transparent"
      onClick={toggleSidebar}
    >
      <PanelRight />
    </Button>
  )
}

export function DesktopHeader() {
  // Selects a boolean, not the list, so the header renders again only when the first workspace
  // comes or the last one goes.
  const hasAnyWorkspace = useWorkspaceStore((state) => state.workspaces.length > 0)
  // Serves directly as the slot's ref, so React calls it with the element on mount and with null
  // on unmount. An inline function in its place would be called again on each render.
  const setDesktopSlot = usePageHeaderStore((state) => state.setDesktopSlot)
  const isInternal = useIsInternalPage()
  // Called on main pages too, where no back button is drawn, because a hook cannot stand behind
  // the condition.
  const goBack = useHeaderBack()

  return (
    <header data-slot="desktop-header" className={stickyBarClassName}>
      {/* On a small laptop the assistant's panel leaves this row 368 px: the title and the page's actions come first. */}
      <div className="flex h-16 items-center gap-4 px-8 squeezed:max-xl:gap-3 squeezed:max-xl:px-5">
        {hasAnyWorkspace && (
          <>
            <SidebarToggle />
            {isInternal && (
              <HeaderIconButton aria-label={NAVIGATION_COPY.back} onClick={goBack}>
                <ArrowRight className="ltr:rotate-180" />
              </HeaderIconButton>
            )}
            <Trail />
          </>
        )}
        <div className="-ms-4 flex-1" />
        <div ref={setDesktopSlot} className="flex shrink-0 items-center gap-2 empty:hidden" />
        {hasAnyWorkspace && <AskAssistantButton />}
        <SupportChatButton className="-mx-2 px-3 font-medium text-ink-2 text-sm squeezed:max-xl:hidden" />
        <div className="-ms-1 -me-3 flex">
          <AccountDialog />
        </div>
      </div>
    </header>
  )
}
