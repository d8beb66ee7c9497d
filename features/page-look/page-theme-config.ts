export const PRO_PAGE_THEME_KEYS = ['salmani', 'poster', 'howz', 'ayeneh', 'ghalamkar', 'ghatreh'] as const
export const PAGE_THEME_KEYS = ['compose', ...PRO_PAGE_THEME_KEYS] as const
/** Once themes of their own; a look stored under one of them is the compose theme set to the preset of that id. */
export const LEGACY_PAGE_THEME_KEYS = ['classic', 'card', 'atelier', 'studio', 'gallery', 'taagh', 'meh'] as const
/** In the default order of the page. */
export const PAGE_SECTION_KEYS = ['services', 'reviews', 'team', 'map', 'about', 'contact', 'hours'] as const

export type PageThemeKey = (typeof PAGE_THEME_KEYS)[number]
export type ProPageThemeKey = (typeof PRO_PAGE_THEME_KEYS)[number]
export type LegacyPageThemeKey = (typeof LEGACY_PAGE_THEME_KEYS)[number]
export type PageSectionKey = (typeof PAGE_SECTION_KEYS)[number]

export const DEFAULT_PAGE_THEME_KEY = 'compose' satisfies PageThemeKey
/** The palette id that stands for the owner's own colours. */
export const CUSTOM_PALETTE_ID = 'custom'
export const PAGE_FEATURED_MAX = 3

export const PAGE_SECTION_LABELS = {
  services: 'خدمات',
  reviews: 'نظر مشتری‌ها',
  team: 'تیم',
  map: 'نقشه',
  about: 'درباره ما',
  contact: 'راه‌های تماس',
  hours: 'ساعات کاری',
} satisfies Record<PageSectionKey, string>

/** A theme's colour slots, each with a lower-case `#rrggbb`. */
export type PageThemeColors = Record<string, string>
export type PageThemeOptionValues = Record<string, string | boolean>

export interface PageThemeSettings {
  palette: string
  /** Stored only under the custom palette; a slot left out takes the first palette's colour. */
  colors?: PageThemeColors
  options?: PageThemeOptionValues
}

export interface PageSections {
  /** May be partial; empty is the default order. */
  order: PageSectionKey[]
  hidden: PageSectionKey[]
}

/** The stored look of the public page. One from the server goes through `normalizePageThemeConfig` before use. */
export interface PageThemeConfig {
  key: PageThemeKey
  /** Every theme keeps its own, so that trying another and coming back loses nothing. */
  settings: Partial<Record<PageThemeKey, PageThemeSettings>>
  sections?: PageSections
  seasonal?: boolean
  hideBranding?: boolean
  /** The ids of at most three services that the page puts first. */
  featured?: string[]
}

export const isPageThemeKey = (value: unknown): value is PageThemeKey => PAGE_THEME_KEYS.some((key) => key === value)

export const isPageSectionKey = (value: unknown): value is PageSectionKey =>
  PAGE_SECTION_KEYS.some((key) => key === value)

/** All seven sections, once each: those named first, the rest in their default order. */
export const resolveSectionOrder = (order: readonly unknown[] = []): PageSectionKey[] => [
  ...new Set([...order.filter(isPageSectionKey), ...PAGE_SECTION_KEYS]),
]
