/*
 * Pins down the path of a stored look: untrusted data is normalised, the result is resolved with
 * its defaults, and the resolved colours and options become tokens. Expected values are written
 * out literally, so a reordered palette or choice shows up here as a failure.
 */
import { describe, expect, test } from 'vitest'
import { contrastRatio, isDark } from './color-math'
import { normalizePageThemeConfig } from './normalize-page-theme-config'
import { PAGE_SECTION_KEYS, PAGE_THEME_KEYS, type PageThemeKey, type PageThemeSettings } from './page-theme-config'
import { PAGE_THEMES } from './page-themes'
import { resolvePageTheme } from './resolve-page-theme'

/**
 * The first choice of each select in COMPOSE_OPTIONS, spelled out and not derived, so that a
 * changed default is noticed.
 */
const CLASSIC = {
  layout: 'showcase',
  font: 'plain',
  frame: 'plain',
  corners: 'soft',
  texture: 'none',
  photo: 'natural',
  services: 'cards',
}

/**
 * Files the settings under the theme's own key, the only place where resolvePageTheme looks for
 * them.
 */
const lookOf = (key: PageThemeKey, settings: PageThemeSettings) =>
  resolvePageTheme({ key, settings: { [key]: settings } })

describe('a stored look', () => {
  test.each([[null], [[]], [5], ['compose'], [{}], [{ key: 'constructor' }]])('%j is none', (value) => {
    expect(normalizePageThemeConfig(value)).toBeNull()
  })

  test('under an old key is the preset of that id, unless it has compose settings', () => {
    expect(normalizePageThemeConfig({ key: 'classic' })).toStrictEqual({
      key: 'compose',
      settings: { compose: { palette: 'lapis', options: CLASSIC } },
    })
    // An old key with compose settings of its own keeps them untouched: rose stays, and no preset
    // options are added.
    const chosen = { compose: { palette: 'rose' } }
    expect(normalizePageThemeConfig({ key: 'meh', settings: chosen })).toStrictEqual({
      key: 'compose',
      settings: chosen,
    })
  })

  test('loses its bad fields and no others', () => {
    const stored = {
      key: 'poster',
      settings: {
        poster: {
          palette: 'custom',
          colors: { first: ' #ABC ', second: 'red', glass: '#000' },
          options: { words: 'x' },
        },
        howz: { palette: 'lapis', colors: { water: '#000' }, options: { ripple: 'off' } },
        salmani: { palette: 'gold' },
        ghatreh: { palette: 'ice', options: { drop: false } },
        classic: { palette: 'lapis' },
      },
      sections: { order: ['map', 'map', 'shop'], hidden: 'team' },
      seasonal: 'true',
      hideBranding: false,
      featured: ['a', 'a', '', 5, 'x'.repeat(65), 'b', 'c', 'd'],
    }
    // ' #ABC ' is trimmed, lowercased and doubled to '#aabbcc'; 'red' is no hex colour and glass
    // is no slot of poster. The colours of howz go because its palette is lapis, not custom. Of
    // `featured`, the repeat, the blank, the number and the 65-character string drop out, and 'd'
    // would be a fourth.
    expect(normalizePageThemeConfig(stored)).toStrictEqual({
      key: 'poster',
      settings: {
        poster: { palette: 'custom', colors: { first: '#aabbcc' }, options: {} },
        howz: { palette: 'lapis', options: { ripple: 'off' } },
        salmani: { palette: 'bottle' },
        ghatreh: { palette: 'ice', options: { drop: false } },
      },
      sections: { order: ['map'], hidden: [] },
      hideBranding: false,
      featured: ['a', 'b', 'c'],
    })
  })
})

describe('a resolved look', () => {
  test('has every default', () => {
    expect(resolvePageTheme(null)).toMatchObject({
      key: 'compose',
      palette: 'lapis',
      colors: { background: '#edf0f8', accent: '#2d4a9a' },
      options: CLASSIC,
      fonts: { heading: 'yekan-bakh', body: 'yekan-bakh' },
      sections: { order: PAGE_SECTION_KEYS, hidden: [] },
      seasonal: false,
      showBranding: true,
      featured: [],
    })
  })

  test('fills up own colours and a partial order', () => {
    const look = resolvePageTheme({
      key: 'howz',
      settings: { howz: { palette: 'custom', colors: { water: '#123' } } },
      sections: { order: ['hours', 'services'], hidden: ['map'] },
    })
    // Only water was given, so stone comes from turquoise, the first palette.
    expect(look).toMatchObject({ palette: 'custom', colors: { water: '#112233', stone: '#ecede9' } })
    // The stored sections lead in their own order and the missing ones follow; a hidden section
    // such as map keeps its place.
    expect(look.sections.order).toEqual(['hours', 'services', 'reviews', 'team', 'map', 'about', 'contact'])
  })
})

describe('tokens', () => {
  test('of the compose theme follow palette, corners and font', () => {
    expect(resolvePageTheme().tokens.light).toMatchObject({
      '--color-foreground': '#14161b',
      '--color-card': '#f8f9fc',
      '--color-surface': '#e6e8f0',
      '--color-popover': '#e6e8f0',
      '--color-primary': '#2d4a9a',
      '--color-secondary': '#627bb8',
      '--color-muted-foreground': '#5d5f66',
      '--pt-line': '#d2d5dc',
      '--pt-radius-chip': '10px',
      '--pt-heading-weight': '800',
    })
    // Dark palettes also arrive in the `light` set: charcoal's foreground is near white.
    expect(
      lookOf('compose', { palette: 'charcoal', options: { corners: 'round', font: 'modern' } }).tokens.light,
    ).toMatchObject({
      '--color-foreground': '#f8fafe',
      '--pt-radius-card': '24px',
      '--pt-radius-button': '999px',
      '--pt-heading-weight': '850',
      '--pt-heading-variation': '"dots" 2',
    })
  })

  test('are complete for each theme, also when no colour is given', () => {
    // Calls buildTokens directly, past the defaults of resolvePageTheme, so the colours come from
    // defineTheme's fill and the token functions have to cope with missing options.
    const counts = PAGE_THEME_KEYS.map((key) => Object.keys(PAGE_THEMES[key].buildTokens({}, {}).light).length)
    // In the order of PAGE_THEME_KEYS; adding or removing a token means changing the number for
    // that theme.
    expect(counts).toEqual([46, 45, 43, 41, 41, 41, 41])
  })

  test.each(PAGE_THEME_KEYS)('of %s stay readable, even when the owner paints everything in one colour', (key) => {
    const { palettes, colorSlots } = PAGE_THEMES[key]
    // With the same colour in every slot, contrast cannot come from the owner's choice and must be
    // made by the token functions.
    const monochromes = ['#ffffff', '#000000', '#ffee00', '#777777'].map((color) => ({
      palette: 'custom',
      colors: Object.fromEntries(colorSlots.map((slot) => [slot.key, color])),
    }))
    for (const settings of [...palettes.map(({ id }) => ({ palette: id })), ...monochromes]) {
      const tokens = lookOf(key, settings).tokens.light
      const ratio = (text: string, ground: string) =>
        contrastRatio(tokens[`--color-${text}`]!, tokens[`--color-${ground}`]!)
      // The lower of the two ratios has to pass, so body text and button text are both held to
      // 4.5.
      expect(Math.min(ratio('ink', 'canvas'), ratio('on-action', 'action'))).toBeGreaterThanOrEqual(4.5)
      // A button need only stand out from the page, hence the lower bound of 3.
      expect(ratio('action', 'canvas')).toBeGreaterThanOrEqual(3)
      if (['salmani', 'howz', 'ghatreh'].includes(key))
        expect(isDark(tokens['--color-canvas']!)).toBe(key === 'salmani')
    }
  })
})
