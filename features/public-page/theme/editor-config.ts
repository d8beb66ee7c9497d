import { sameJson } from '@/core/same-json'
import { normalizePageThemeConfig } from '@/features/page-look/normalize-page-theme-config'
import {
  DEFAULT_PAGE_THEME_KEY,
  PAGE_SECTION_KEYS,
  type PageThemeConfig,
  resolveSectionOrder,
} from '@/features/page-look/page-theme-config'
import type { WorkspaceOnline } from '../workspace-online'

export type ThemeRecord = Pick<WorkspaceOnline, 'theme' | 'recommendedTheme'>

/** Where the editor starts. A draft that cannot be read does not give way to the published look. */
export const initialPageThemeConfig = ({ theme, recommendedTheme }: ThemeRecord): PageThemeConfig =>
  normalizePageThemeConfig(theme.draft ?? theme.published) ??
  normalizePageThemeConfig(recommendedTheme) ?? { key: DEFAULT_PAGE_THEME_KEY, settings: {} }

/** The one form in which a look leaves the editor, down to the order of its keys: equal looks give equal JSON. */
export function canonicalPageThemeConfig(config: PageThemeConfig): PageThemeConfig {
  const { key, settings, sections, ...extras } = normalizePageThemeConfig(config) ?? config
  const order = resolveSectionOrder(sections?.order)
  return {
    key,
    settings,
    sections: { order: sameJson(order, [...PAGE_SECTION_KEYS]) ? [] : order, hidden: sections?.hidden ?? [] },
    ...extras,
  }
}
