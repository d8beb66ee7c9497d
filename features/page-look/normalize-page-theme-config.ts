/*
 * Turns an unknown stored value into a page look that holds only known keys and allowed values.
 * `normalizePageThemeConfig` settles the theme key, then rebuilds the settings of every theme and
 * the page-wide fields. What doesn't fit is dropped or replaced by a default rather than reported;
 * only an unknown theme key or a value that is no record gives null.
 */
import { isRecord } from '@/core/is-record'
import { isHexColor, normalizeHex } from './color-math'
import { COMPOSE_PRESETS, composeSettings } from './compose-choices'
import {
  CUSTOM_PALETTE_ID,
  isPageSectionKey,
  isPageThemeKey,
  PAGE_FEATURED_MAX,
  PAGE_THEME_KEYS,
  type PageThemeColors,
  type PageThemeConfig,
  type PageThemeKey,
  type PageThemeOptionValues,
  type PageThemeSettings,
} from './page-theme-config'
import type { PageThemeDefinition } from './page-theme-definition'
import { getDefaultPalette, getPageTheme } from './page-themes'

const MAX_SERVICE_ID_LENGTH = 64

const isServiceId = (value: unknown): value is string =>
  typeof value === 'string' && value.length > 0 && value.length <= MAX_SERVICE_ID_LENGTH

/**
 * A set keeps the first of equal items, so the stored order survives; anything but an array gives
 * an empty list.
 */
const distinct = <Item>(list: unknown, accepts: (value: unknown) => value is Item) =>
  Array.isArray(list) ? [...new Set(list.filter(accepts))] : []

/** The theme's own slots that hold a colour. */
export function readThemeColors(theme: PageThemeDefinition, raw: Record<string, unknown>): PageThemeColors {
  const colors: PageThemeColors = {}
  for (const { key } of theme.colorSlots) {
    const color = raw[key]
    if (isHexColor(color)) colors[key] = normalizeHex(color)
  }
  return colors
}

function readThemeOptions(theme: PageThemeDefinition, raw: Record<string, unknown>): PageThemeOptionValues {
  const options: PageThemeOptionValues = {}
  for (const option of theme.options) {
    const allowed = option.type === 'toggle' ? [true, false] : option.choices.map(({ value }) => value)
    // Matched by strict equality, so the string 'true' doesn't switch a toggle on.
    const value = allowed.find((each) => each === raw[option.key])
    // The test is against undefined because false is a valid toggle value.
    if (value !== undefined) options[option.key] = value
  }
  return options
}

function normalizeThemeSettings(key: PageThemeKey, raw: unknown): PageThemeSettings | null {
  if (!isRecord(raw)) return null
  const theme = getPageTheme(key)
  const known = [CUSTOM_PALETTE_ID, ...theme.palettes.map(({ id }) => id)]
  // An unknown palette id falls back to the default, and colours stored beside it are then left
  // out.
  const palette = known.find((id) => id === raw.palette) ?? getDefaultPalette(key).id
  return {
    palette,
    ...(palette === CUSTOM_PALETTE_ID && isRecord(raw.colors) && { colors: readThemeColors(theme, raw.colors) }),
    ...(isRecord(raw.options) && { options: readThemeOptions(theme, raw.options) }),
  }
}

/** Rebuilds a stored look from its allowed values, field by field; null when it names no theme at all. */
export function normalizePageThemeConfig(value: unknown): PageThemeConfig | null {
  if (!isRecord(value)) return null
  // A look may be stored under a preset's id; it then becomes compose and passes the key check
  // below.
  const legacyPreset = COMPOSE_PRESETS.find(({ id }) => id === value.key)
  const key = legacyPreset ? 'compose' : value.key
  if (!isPageThemeKey(key)) return null

  const settings: PageThemeConfig['settings'] = {}
  const stored = isRecord(value.settings) ? value.settings : {}
  for (const themeKey of PAGE_THEME_KEYS) {
    const own = normalizeThemeSettings(themeKey, stored[themeKey])
    // Stored compose settings win over the preset, which fills in only when there are none.
    if (own) settings[themeKey] = own
    else if (themeKey === 'compose' && legacyPreset) settings.compose = composeSettings(legacyPreset.choices)
  }

  // Featured ids lose duplicates before the cut to three: a, a, b, c, d gives a, b, c.
  const { sections, seasonal, hideBranding, featured } = value
  return {
    key,
    settings,
    ...(isRecord(sections) && {
      sections: {
        order: distinct(sections.order, isPageSectionKey),
        hidden: distinct(sections.hidden, isPageSectionKey),
      },
    }),
    ...(typeof seasonal === 'boolean' && { seasonal }),
    ...(typeof hideBranding === 'boolean' && { hideBranding }),
    ...(Array.isArray(featured) && { featured: distinct(featured, isServiceId).slice(0, PAGE_FEATURED_MAX) }),
  }
}
