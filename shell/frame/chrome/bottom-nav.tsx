/*
 * Draws the fixed bar of tabs at the bottom of the main pages. BottomNav decides from the path
 * whether there is a bar at all, TabBar gathers the live state (unsettled count, keyboard, open
 * sheets), and Tab only draws what it is handed. Because TabBar is a component of its own, its
 * hooks, the count among them, run only while a bar is mounted.
 */
import { useRef } from 'react'
import { Link, usePath } from '@/core/router'
import { trackToolsEvent } from '@/core/telemetry/session-recording'
import { isAssistantPage } from '@/features/assistant/is-assistant-page'
import { useSettleCount } from '@/features/orders/use-settle-count'
import { cn } from '@/kit/foundation/cn'
import { useAnySheetOpen } from '@/kit/overlays/open-sheets'
import { getHighlightedNavHref } from '@/shell/base/navigation/active-nav-href'
import { TOOLS_HUB } from '@/shell/base/navigation/catalog'
import { type NavItem, primaryNavItems } from '@/shell/base/navigation/navigation-items'
import { useIsInternalPage } from '@/shell/base/navigation/use-is-internal-page'
import { useKeyboardVisibility } from '@/shell/base/use-keyboard-visibility'
import { NAVIGATION_COPY } from './chrome-copy'
import { useIosPositionFix } from './use-ios-position-fix'

/**
 * The dot is hidden from screen readers, so the same state is told again in `sr-only` text, which
 * becomes part of the link's name.
 */
function Tab({ item, active, waitsToBeSettled }: { item: NavItem; active: boolean; waitsToBeSettled: boolean }) {
  return (
    <Link
      href={item.href}
      aria-current={active ? 'page' : undefined}
      onClick={() => trackToolsEvent('nav_tab', item.key)}
      className={cn(
        'pressable focus-inset icons-6 flex min-w-0 flex-col items-center justify-center gap-0.5 rounded-lg pt-1 text-micro [--press-scale:0.94]',
        active ? 'font-semibold text-ink [--icon-stroke:2]' : 'text-ink-2',
      )}
    >
      <span className="relative">
        <item.icon />
        {waitsToBeSettled && (
          <span
            aria-hidden
            className="absolute -end-0.5 -top-0.5 size-2 rounded-full bg-attention ring-2 ring-canvas"
          />
        )}
      </span>
      <span className="max-w-full truncate large-text:text-[0.5625rem]/4">{item.title}</span>
      {waitsToBeSettled && <span className="sr-only">{NAVIGATION_COPY.waitsToBeSettled}</span>}
    </Link>
  )
}

function TabBar({ path }: { path: string }) {
  const bar = useRef<HTMLElement>(null)
  const { count } = useSettleCount()
  const { isKeyboardVisible } = useKeyboardVisibility()
  const isSheetOpen = useAnySheetOpen()
  // The two flags go in apart, not as one `hidden`: the hook takes the bar out of layout for a
  // keyboard but leaves an open sheet to the classes below.
  useIosPositionFix(bar, { isKeyboardVisible, isSheetOpen })
  // The bar stays mounted while hidden. `invisible` also takes its links out of the tab order,
  // which sliding it down alone would not do.
  const hidden = isSheetOpen || isKeyboardVisible
  const activeHref = getHighlightedNavHref(path, primaryNavItems)

  return (
    <nav
      ref={bar}
      aria-label={NAVIGATION_COPY.landmark}
      aria-hidden={hidden || undefined}
      data-hidden={hidden}
      className={cn(
        'bottom-nav-fixed fixed inset-x-0 bottom-0 z-40 select-none border-t bg-surface pb-safe',
        'transition-[translate,visibility] duration-base data-[hidden=true]:invisible data-[hidden=true]:translate-y-full',
      )}
    >
      <div className="mx-auto grid h-14 max-w-2xl grid-cols-5 px-1">
        {primaryNavItems.map((item) => (
          <Tab
            key={item.key}
            item={item}
            active={item.href === activeHref}
            waitsToBeSettled={item.href === TOOLS_HUB.href && count > 0}
          />
        ))}
      </div>
    </nav>
  )
}

export function BottomNav() {
  const path = usePath()
  // The hook has to stand first: behind `||` it would be skipped on assistant pages, and the order
  // of hooks would change between renders.
  return useIsInternalPage() || isAssistantPage(path) ? null : <TabBar path={path} />
}
