/*
 * Turns one working look into the next: each edit takes a config and returns a changed copy, or
 * the same config where a section cannot move. Palette, colours and options sit under
 * `settings[config.key]`, so those edits reach just the selected theme, while featured items and
 * sections belong to the look as a whole. The session puts the result in its store as a new
 * revision.
 */
import { type ComposeChoices, composeSettings } from '@/features/page-look/compose-choices'
import {
  CUSTOM_PALETTE_ID,
  PAGE_FEATURED_MAX,
  type PageSectionKey,
  type PageThemeColors,
  type PageThemeConfig,
  type PageThemeSettings,
  resolveSectionOrder,
} from '@/features/page-look/page-theme-config'
import { getDefaultPalette } from '@/features/page-look/page-themes'
import { resolvePageTheme } from '@/features/page-look/resolve-page-theme'

/**
 * A theme without settings counts as having its default palette, so the first option set on it
 * stores that palette too.
 */
const currentSettings = ({ key, settings }: PageThemeConfig) => settings[key] ?? { palette: getDefaultPalette(key).id }

/**
 * The merge is shallow: a given `options` or `colors` replaces the old one whole, so a caller that
 * changes one entry must spread the others in.
 */
const withSettings = (config: PageThemeConfig, changes: Partial<PageThemeSettings>): PageThemeConfig => ({
  ...config,
  settings: { ...config.settings, [config.key]: { ...currentSettings(config), ...changes } },
})

/** The colours that the owner mixed earlier, or else those on show. */
const ownColors = (config: PageThemeConfig) => currentSettings(config).colors ?? resolvePageTheme(config).colors

export const withCustomColors = (config: PageThemeConfig, colors: PageThemeColors) =>
  withSettings(config, { palette: CUSTOM_PALETTE_ID, colors })

export const withCustomColor = (config: PageThemeConfig, slot: string, hex: string) =>
  withCustomColors(config, { ...ownColors(config), [slot]: hex })

/** An ordinary palette leaves the owner's colours in the working look, so that going back to them finds them. */
export const withPalette = (config: PageThemeConfig, palette: string) =>
  palette === CUSTOM_PALETTE_ID ? withCustomColors(config, ownColors(config)) : withSettings(config, { palette })

export const withOption = (config: PageThemeConfig, key: string, value: string | boolean) =>
  withSettings(config, { options: { ...currentSettings(config).options, [key]: value } })

/**
 * Duplicates go before the cut, so a repeated id does not use up a place.
 */
export const withFeatured = (config: PageThemeConfig, ids: string[]): PageThemeConfig => ({
  ...config,
  featured: [...new Set(ids)].slice(0, PAGE_FEATURED_MAX),
})

export function withSectionHidden(config: PageThemeConfig, section: PageSectionKey, hide: boolean): PageThemeConfig {
  const { order = [], hidden = [] } = config.sections ?? {}
  return {
    ...config,
    sections: { order, hidden: hide ? [...new Set([...hidden, section])] : hidden.filter((key) => key !== section) },
  }
}

export function withSectionMoved(config: PageThemeConfig, section: PageSectionKey, delta: number): PageThemeConfig {
  const order = resolveSectionOrder(config.sections?.order)
  const from = order.indexOf(section)
  const neighbour = order[from + delta]
  // Index 0 moved by -1 reads `order[-1]`, which is undefined, so nothing changes. A section that
  // is not found has `from` -1, where a delta of 1 would hit index 0, hence the separate check.
  if (from < 0 || !neighbour) return config
  order[from] = neighbour
  order[from + delta] = section
  return { ...config, sections: { order, hidden: config.sections?.hidden ?? [] } }
}

/** Unlike `withPalette`, an ordinary palette drops the owner's colours here. */
export function withComposeChoices(config: PageThemeConfig, choices: ComposeChoices): PageThemeConfig {
  // False or undefined both spread to nothing below, which leaves `colors` out altogether.
  const colors = choices.palette === CUSTOM_PALETTE_ID && config.settings.compose?.colors
  return {
    ...config,
    key: 'compose',
    settings: { ...config.settings, compose: { ...composeSettings(choices), ...(colors && { colors }) } },
  }
}
