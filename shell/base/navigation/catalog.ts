/*
 * Holds the tables of tools and settings pages that the menu and the breadcrumb draw on. The tool
 * and settings row tables are written as constants, so that their keys become literal unions, and
 * are exported again under wider interfaces for reading. Two maps built at load serve the lookups
 * by key. Hrefs do more than link: the breadcrumb matches a path against them, so changing one
 * also moves the page's trail.
 */
import {
  ArrowLeftRight,
  Banknote,
  Bell,
  BellRing,
  CalendarCog,
  ChartColumn,
  ClipboardCheck,
  Clock,
  CreditCard,
  Crown,
  Gift,
  Globe,
  HandCoins,
  LayoutGrid,
  type LucideIcon,
  MessageCircleHeart,
  MessageSquareText,
  MonitorSmartphone,
  ReceiptText,
  Scissors,
  Settings,
  ShoppingBag,
  Smartphone,
  UserRound,
  UserRoundClock,
  UsersRound,
  Wallet,
} from 'lucide-react'
import type { WorkspaceRole } from '@/core/workspace/workspace'
import type { SectionKey } from '@/kit/marks/section-key'

export interface Destination {
  readonly label: string
  readonly href: string
}

export const TOOLS_HUB = { label: 'ابزارها', href: '/tools', icon: LayoutGrid } as const
export const SETTINGS_INDEX = { label: 'تنظیمات', href: '/settings', icon: Settings } as const
/**
 * Spread into the shop tool below and used as a prefix of the tools menu item, so the href is
 * written once.
 */
export const SHOP_PAGE = { label: 'فروشگاه', href: '/shop' } as const
export const NEWS_PAGE = { label: 'تازه‌های ورلا', href: '/news' } as const

export const VORLI_SETTINGS_HREF = '/settings/vorli'
/**
 * Its path lies under '/settings', yet the breadcrumb hangs it below the assistant item. A
 * settings row with the same href would add a second trail of equal length, which stands earlier
 * in the list and would win.
 */
export const VORLI_SETTINGS_PAGE = { label: 'تنظیمات راهنما', href: VORLI_SETTINGS_HREF } as const

interface CatalogEntry extends Destination {
  /** Also the entry's name in analytics events. */
  readonly key: string
  readonly icon: LucideIcon
  readonly section: SectionKey
}

export interface Tool extends CatalogEntry {
  readonly family: 'booking' | 'money' | 'records'
  /** Without it every role sees the tool. */
  readonly roles?: readonly WorkspaceRole[]
  readonly badge?: 'wallet' | 'beta' | 'settle'
}

/**
 * `satisfies` checks the entries against Tool while `as const` keeps the literal keys; a plain
 * `Tool[]` annotation would widen the keys, and ToolKey with them, to string. An href may lie
 * below a settings row's, as the waitlist's does, because the breadcrumb prefers the longer path.
 */
const TOOL_TABLE = [
  {
    key: 'services',
    label: 'خدمات',
    href: '/settings/services',
    icon: Scissors,
    family: 'booking',
    section: 'calendar',
  },
  {
    key: 'workspace_online',
    label: 'صفحهٔ اختصاصی',
    href: '/settings/workspace-online',
    icon: Globe,
    family: 'booking',
    section: 'page',
  },
  {
    key: 'working_hours',
    label: 'ساعات کاری',
    href: '/settings/working-hours',
    icon: Clock,
    family: 'booking',
    section: 'team',
  },
  { key: 'deposit', label: 'بیعانه', href: '/settings/deposit', icon: HandCoins, family: 'booking', section: 'money' },
  {
    key: 'waitlist',
    label: 'فهرست انتظار',
    href: '/settings/booking-rules/waitlist',
    icon: UserRoundClock,
    family: 'booking',
    section: 'calendar',
  },
  {
    key: 'wallet',
    label: 'کیف پول پیامک',
    href: '/settings/wallet',
    icon: Wallet,
    family: 'money',
    section: 'money',
    badge: 'wallet',
  },
  { key: 'shop', ...SHOP_PAGE, icon: ShoppingBag, family: 'money', section: 'money' },
  {
    key: 'automations',
    label: 'پیامک خودکار',
    href: '/settings/automations',
    icon: MessageSquareText,
    family: 'money',
    section: 'page',
  },
  {
    key: 'customer_credits',
    label: 'اعتبار مشتری',
    href: '/settings/customer-credits',
    icon: Gift,
    family: 'money',
    section: 'customers',
  },
  {
    key: 'surveys',
    label: 'نظرسنجی',
    href: '/tools/surveys',
    icon: MessageCircleHeart,
    family: 'money',
    section: 'customers',
    badge: 'beta',
  },
  {
    key: 'customer_payments',
    label: 'پرداخت مشتری‌ها',
    href: '/payments',
    icon: ArrowLeftRight,
    family: 'money',
    section: 'customers',
  },
  {
    key: 'settle',
    label: 'نوبت‌های بسته‌نشده',
    href: '/settle',
    icon: ClipboardCheck,
    family: 'records',
    section: 'money',
    badge: 'settle',
  },
  { key: 'orders', label: 'نوبت‌ها', href: '/orders', icon: ReceiptText, family: 'records', section: 'calendar' },
  {
    key: 'weekly_report',
    label: 'گزارش',
    href: '/reports/weekly',
    icon: ChartColumn,
    family: 'records',
    section: 'calendar',
  },
  {
    key: 'staff',
    label: 'همکاران',
    href: '/settings/workspace-users',
    icon: UsersRound,
    family: 'records',
    section: 'team',
  },
] as const satisfies readonly Tool[]

export type ToolKey = (typeof TOOL_TABLE)[number]['key']
/**
 * The wider type makes optional fields readable on each entry; in the literal table, an entry
 * without `badge` lacks the property altogether. ToolKey has to come from the table, since `key`
 * is just a string here.
 */
export const TOOLS: readonly Tool[] = TOOL_TABLE

export const SETTINGS_GROUPS = [
  { key: 'booking_rules', label: 'نوبت و پرداخت' },
  { key: 'notifications', label: 'اعلان‌ها' },
  { key: 'account', label: 'اشتراک و حساب' },
] as const

export type SettingsGroup = (typeof SETTINGS_GROUPS)[number]

export interface SettingsRow extends CatalogEntry {
  readonly description?: string
  readonly group: SettingsGroup['key']
  /** "app": listed only inside the phone or the desktop shell. */
  readonly only?: 'app'
}

/**
 * A row's page may live outside '/settings', as '/profile/edit' does. The breadcrumb still places
 * it below the settings index, because that trail comes from this table and not from the path.
 */
const SETTINGS_TABLE = [
  {
    key: 'booking_rules',
    label: 'قوانین نوبت‌دهی',
    href: '/settings/booking-rules',
    icon: CalendarCog,
    section: 'calendar',
    group: 'booking_rules',
    description: 'نوبت آنلاین، لغو، جابه‌جایی و تأیید',
  },
  {
    key: 'payment_methods',
    label: 'روش‌های پرداخت',
    href: '/settings/payment-methods',
    icon: Banknote,
    section: 'money',
    group: 'booking_rules',
  },
  {
    key: 'notifications',
    label: 'اعلان‌های ورلا',
    href: '/settings/notifications',
    icon: Bell,
    section: 'page',
    group: 'notifications',
  },
  {
    key: 'app',
    label: 'تنظیمات اپ',
    href: '/settings/app',
    icon: Smartphone,
    section: 'team',
    group: 'notifications',
    only: 'app',
  },
  {
    key: 'notification_history',
    label: 'تاریخچهٔ اعلان‌ها',
    href: '/settings/notifications/history',
    icon: BellRing,
    section: 'page',
    group: 'notifications',
  },
  {
    key: 'subscription',
    label: 'اشتراک',
    href: '/settings/subscription',
    icon: Crown,
    section: 'page',
    group: 'account',
  },
  {
    key: 'platform_payments',
    label: 'تاریخچهٔ پرداخت',
    href: '/settings/payments',
    icon: CreditCard,
    section: 'money',
    group: 'account',
  },
  { key: 'profile', label: 'اطلاعات من', href: '/profile/edit', icon: UserRound, section: 'team', group: 'account' },
  {
    key: 'sessions',
    label: 'دستگاه‌ها',
    href: '/settings/sessions',
    icon: MonitorSmartphone,
    section: 'team',
    group: 'account',
  },
] as const satisfies readonly SettingsRow[]

export type SettingsRowKey = (typeof SETTINGS_TABLE)[number]['key']
export const SETTINGS_ROWS: readonly SettingsRow[] = SETTINGS_TABLE

/** A settings page that hangs below a row and has no row of its own. */
export interface SettingsSubpage extends Destination {
  /**
   * Limited to existing row keys, so that looking up the parent while the trails are built can't
   * give undefined.
   */
  readonly parent: SettingsRowKey
}

/**
 * The path '/settings/booking-approval' isn't nested under '/settings/booking-rules', so this
 * entry is what puts the rules crumb into its trail.
 */
export const SETTINGS_SUBPAGES: readonly SettingsSubpage[] = [
  { href: '/settings/booking-approval', label: 'تأیید نوبت‌های آنلاین', parent: 'booking_rules' },
]

/**
 * Should a key occur twice, the later tool would replace the earlier one here, while both would
 * still be listed in TOOLS.
 */
const toolsByKey = new Map(TOOLS.map((tool) => [tool.key, tool]))
const settingsRowsByKey = new Map(SETTINGS_ROWS.map((row) => [row.key, row]))

/**
 * The overload for known keys has to stand first: TypeScript takes the first that fits, and with
 * the string one ahead, `getTool('customer_payments')` would be typed as possibly undefined.
 */
export function getTool(key: ToolKey): Tool
export function getTool(key: string): Tool | undefined
export function getTool(key: string) {
  return toolsByKey.get(key)
}

export function getSettingsRow(key: SettingsRowKey): SettingsRow
export function getSettingsRow(key: string): SettingsRow | undefined
export function getSettingsRow(key: string) {
  return settingsRowsByKey.get(key)
}

/**
 * Returns a new array in table order. A missing or null role hides the tools that list roles.
 */
export function visibleTools({ role }: { role?: WorkspaceRole | null }): Tool[] {
  return TOOLS.filter(({ roles }) => !roles || (role && roles.includes(role)))
}
