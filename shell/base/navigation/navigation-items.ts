/*
 * Defines the main menu once and derives the other lists from it. The tools item borrows its
 * label, href and icon from the catalog and claims further prefixes, so a page such as '/orders/7'
 * marks it although the path doesn't start with '/tools'.
 */
import { CalendarDays, House, type LucideIcon, Sparkles, Users } from 'lucide-react'
import { NEWS_PAGE, SETTINGS_INDEX, SHOP_PAGE, TOOLS_HUB } from './catalog'

export interface NavItem {
  readonly key: 'home' | 'calendar' | 'assistant' | 'customers' | 'tools'
  readonly title: string
  readonly href: string
  readonly icon: LucideIcon
  /** Further paths under which the item counts as active. */
  readonly activePrefixes?: readonly string[]
}

/**
 * A constant of its own because the breadcrumb answers '/' and '/home' with it directly.
 */
export const HOME_ITEM: NavItem = { key: 'home', title: 'خانه', href: '/home', icon: House }

export const navigationItems: readonly NavItem[] = [
  HOME_ITEM,
  { key: 'calendar', title: 'تقویم', href: '/calendar', icon: CalendarDays },
  { key: 'assistant', title: 'راهنما', href: '/assistant', icon: Sparkles },
  { key: 'customers', title: 'مشتری‌ها', href: '/customers', icon: Users },
  {
    key: 'tools',
    title: TOOLS_HUB.label,
    href: TOOLS_HUB.href,
    icon: TOOLS_HUB.icon,
    activePrefixes: [
      '/settle',
      '/orders',
      '/payments',
      '/reports',
      SETTINGS_INDEX.href,
      SHOP_PAGE.href,
      NEWS_PAGE.href,
    ],
  },
]

/** The bottom bar shows the same five as the sidebar. */
export const primaryNavItems = navigationItems

/**
 * Compared by equality, so '/customers' counts as a main page and '/customers/7' as an internal
 * one.
 */
export const mainPageHrefs: readonly string[] = navigationItems.map(({ href }) => href)
