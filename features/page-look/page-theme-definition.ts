/*
 * Describes what a page theme must supply: its texts and fonts, colour slots, palettes, options,
 * and a function that turns chosen colours and options into style tokens. The slot names run
 * through as a type parameter, so the compiler demands a colour for each slot in every palette.
 */
import type { PageThemeColors, PageThemeKey, PageThemeOptionValues } from './page-theme-config'
import type { PageThemeFonts } from './page-theme-fonts'
import type { PageThemeTokens } from './page-theme-tokens'

export interface PageThemePalette<Slot extends string = string> {
  id: string
  name: string
  colors: Record<Slot, string>
}

export interface PageThemeChoice {
  value: string
  label: string
  hint?: string
}

export interface PageThemeSelectOption {
  key: string
  label: string
  hint?: string
  type: 'select'
  choices: PageThemeChoice[]
  /**
   * A plain string, so the compiler doesn't check that it is one of the choices.
   */
  default: string
}

interface PageThemeToggleOption {
  key: string
  label: string
  type: 'toggle'
  description: string
  default: boolean
}

/**
 * Testing `type` narrows the union; `choices` can be read only once a toggle is ruled out.
 */
export type PageThemeOption = PageThemeSelectOption | PageThemeToggleOption

export interface PageThemeDefinition<Slot extends string = string> {
  key: PageThemeKey
  /** The look of `PagePlaceholderArt` where a photo is missing. */
  placeholderLook: string
  name: string
  summary: string
  audience: string
  /** Where a pro theme comes from. */
  idea?: string
  fonts: PageThemeFonts
  colorScheme: 'fixed'
  colorSlots: { key: Slot; label: string }[]
  /** The first is the default. */
  palettes: [PageThemePalette<Slot>, ...PageThemePalette<Slot>[]]
  options: PageThemeOption[]
  resolveFonts?: (options: PageThemeOptionValues) => PageThemeFonts
  buildTokens: (colors: PageThemeColors, options: PageThemeOptionValues) => PageThemeTokens
}
