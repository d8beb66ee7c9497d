import type { ReactNode, RefObject } from 'react'
import { createPortal } from 'react-dom'
import { PageTitle } from '@/kit/chrome/page-title'
import { useScrolledAway } from '@/kit/chrome/use-scrolled-away'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { cn } from '@/kit/foundation/cn'
import { useIsInternalPage } from './navigation/use-is-internal-page'
import { usePageHeader, usePageHeaderStore } from './page-header-store'

interface PageHeaderProps {
  title: ReactNode
  description?: ReactNode
  actions?: ReactNode
  className?: string
  /** "standalone" draws the title on any page, for screens without an app header. */
  variant?: 'default' | 'standalone'
}

/** The top of a page's body. On internal pages the app header carries the title, so only the rest is drawn. */
export function PageHeader({ title, description, actions, className, variant = 'default' }: PageHeaderProps) {
  const isInternal = useIsInternalPage()
  if (!isInternal || variant === 'standalone') {
    return <PageTitle title={title} description={description} action={actions} className={className} />
  }
  if (!description && !actions) return null

  return (
    <div data-slot="page-header" className={cn('flex items-center gap-3 large-text:flex-wrap', className)}>
      <div className="min-w-0 flex-1 text-body-sm text-ink-2 large-text:basis-full">{description}</div>
      {actions && (
        <div className="flex shrink-0 items-center gap-2 large-text:shrink large-text:flex-wrap">{actions}</div>
      )}
    </div>
  )
}

/** Draws its children in the action area of whichever app header is visible. */
export function PageHeaderActions({ children }: { children: ReactNode }) {
  const isWide = useMinBreakpoint('expanded')
  const slot = usePageHeaderStore((state) => (isWide ? state.desktopSlot : state.mobileSlot))
  return slot && createPortal(children, slot)
}

interface ProfileBarTitleProps {
  headerRef: RefObject<HTMLElement | null>
  title?: string | null
}

/** Shows a profile's name in the app header once the page's large heading has scrolled away. */
export function ProfileBarTitle({ headerRef, title }: ProfileBarTitleProps) {
  const scrolledAway = useScrolledAway(headerRef)
  usePageHeader({ title, titleHidden: !scrolledAway })
  return null
}
