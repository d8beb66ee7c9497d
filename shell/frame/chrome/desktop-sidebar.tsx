/*
 * Draws the desktop navigation as a rail that is 16rem wide when open and 4rem when folded. The
 * width comes from the sidebar store, which the toggle in the header flips, so the two need no
 * props between them. Folding removes the workspace switcher and the full logo, but keeps the
 * icons and leaves the titles to screen readers.
 */
import { Link, usePath } from '@/core/router'
import { Logo } from '@/kit/brand/logo'
import { LogomarkBadge } from '@/kit/brand/logomark-badge'
import { cn } from '@/kit/foundation/cn'
import { getHighlightedNavHref } from '@/shell/base/navigation/active-nav-href'
import { navigationItems } from '@/shell/base/navigation/navigation-items'
import { NAVIGATION_COPY } from './chrome-copy'
import { useSidebarStore } from './sidebar-store'
import { SidebarWorkspaceSwitcher } from './workspace-switcher'

/** The mark and the icons stand on the middle line of the rail in both widths, so nothing jumps when it folds. */
export function DesktopSidebar() {
  // Also decides the tooltip: a folded link carries its title there because the text is out of
  // sight, while an open one would only say it twice.
  const isOpen = useSidebarStore((state) => state.isOpen)
  // Picked once among the rail's own items, then compared with each href, so the colour and
  // `aria-current` cannot disagree. The bottom bar asks the same function about its own list.
  const activeHref = getHighlightedNavHref(usePath(), navigationItems)

  return (
    <nav
      data-slot="desktop-sidebar"
      aria-label={NAVIGATION_COPY.landmark}
      className={cn(
        'sticky top-0 z-40 flex h-dvh shrink-0 flex-col overflow-y-auto overflow-x-hidden border-e bg-sidebar',
        'transition-[width] duration-300',
        isOpen ? 'w-64' : 'w-16',
      )}
    >
      <div className="box-content flex h-16 shrink-0 items-center gap-1 border-b ps-4 pe-2.5">
        <LogomarkBadge logoClassName="size-6" />
        {isOpen && <SidebarWorkspaceSwitcher />}
      </div>
      <ul className="flex flex-col gap-1 px-2.5 py-3">
        {navigationItems.map(({ key, title, href, icon: Icon }) => (
          <li key={key}>
            <Link
              href={href}
              title={isOpen ? undefined : title}
              aria-current={href === activeHref ? 'page' : undefined}
              className={cn(
                'pressable flex min-h-11 items-center gap-4.5 whitespace-nowrap rounded-lg ps-3 text-body [--press-scale:0.99]',
                href === activeHref ? 'bg-sunken font-semibold text-ink' : 'font-medium text-ink-2 hover:bg-sunken',
              )}
            >
              <Icon />
              <span className={isOpen ? undefined : 'sr-only'}>{title}</span>
            </Link>
          </li>
        ))}
      </ul>
      {isOpen && (
        <div className="mt-auto flex justify-center p-6">
          <Logo type="full" className="w-34 opacity-40" />
        </div>
      )}
    </nav>
  )
}
