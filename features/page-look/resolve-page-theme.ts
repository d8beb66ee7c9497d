import { readThemeColors } from './normalize-page-theme-config'
import {
  CUSTOM_PALETTE_ID,
  type PageSections,
  type PageThemeColors,
  type PageThemeConfig,
  type PageThemeKey,
  type PageThemeOptionValues,
  resolveSectionOrder,
} from './page-theme-config'
import type { PageThemeDefinition } from './page-theme-definition'
import { PAGE_THEME_FONT_FAMILIES, type PageThemeFonts } from './page-theme-fonts'
import type { PageThemeTokens, TokenSet } from './page-theme-tokens'
import { getPageTheme, resolveThemeFonts } from './page-themes'

/** A look with every default filled in: what a drawing of the page works from. */
export interface ResolvedPageTheme {
  definition: Omit<PageThemeDefinition, 'buildTokens' | 'resolveFonts'>
  key: PageThemeKey
  palette: string
  colors: PageThemeColors
  options: PageThemeOptionValues
  fonts: PageThemeFonts
  sections: PageSections
  seasonal: boolean
  showBranding: boolean
  featured: string[]
  tokens: PageThemeTokens
}

/** Takes a normalised look. It costs some dozens of colour conversions: keep the result while the look stays. */
export function resolvePageTheme(config?: PageThemeConfig | null): ResolvedPageTheme {
  const theme = getPageTheme(config?.key)
  const { buildTokens, resolveFonts: _, ...definition } = theme
  const settings = config?.settings[theme.key]
  const custom = settings?.palette === CUSTOM_PALETTE_ID
  const palette = theme.palettes.find(({ id }) => id === settings?.palette) ?? theme.palettes[0]
  const colors = { ...palette.colors, ...(custom && readThemeColors(theme, settings.colors ?? {})) }
  const options = Object.fromEntries(
    theme.options.map((option) => [option.key, settings?.options?.[option.key] ?? option.default]),
  )

  return {
    definition,
    key: theme.key,
    palette: custom ? CUSTOM_PALETTE_ID : palette.id,
    colors,
    options,
    fonts: resolveThemeFonts(theme, options),
    sections: { order: resolveSectionOrder(config?.sections?.order), hidden: config?.sections?.hidden ?? [] },
    seasonal: config?.seasonal ?? false,
    showBranding: config?.hideBranding !== true,
    featured: config?.featured ?? [],
    tokens: buildTokens(colors, options),
  }
}

/** The custom properties for the root of a drawing of the look, which also takes `themeFontVariables`. */
export const pageLookVariables = ({ tokens, fonts }: Pick<ResolvedPageTheme, 'tokens' | 'fonts'>): TokenSet => ({
  ...tokens.light,
  '--pt-font-heading': PAGE_THEME_FONT_FAMILIES[fonts.heading],
})
