/*
 * Turns the few colours picked for a theme into the CSS variables that dress a page. A theme's
 * function settles its ground before the colours to be read on it, because contrast is measured
 * against the ground as adjusted. It then hands ground and main colour to `buildBaseTokens` for
 * the shared `--color-*` values. That result is spread first and the theme's own entries after, so
 * a repeated name such as `--color-card` takes the theme's value.
 */
import { BLACK, ensureContrast, isDark, mix, readableOn, WHITE } from './color-math'
import type { PageThemeOptionValues } from './page-theme-config'
import { composeFontMood } from './page-theme-fonts'

/** `--color-*` dress the kit's components inside a look; `--pt-*` are read only by drawings of the page. */
export type TokenSet = Record<`--${string}`, string>

export interface PageThemeTokens {
  light: TokenSet
  /** No theme has one: a page keeps its colours whatever its viewer prefers. */
  dark?: TokenSet
}

type Slots<Slot extends string> = Record<Slot, string>

/** Enough for shapes and large type; running text takes the default of `ensureContrast`. */
const SHAPE_CONTRAST = 3

/**
 * In pixels; 999 is far beyond half a button's height, and CSS scales such a radius down to a pill
 * shape.
 */
const COMPOSE_RADII = {
  soft: { card: 14, button: 14, chip: 10 },
  round: { card: 24, button: 999, chip: 999 },
  sharp: { card: 0, button: 0, chip: 0 },
}

/**
 * The text colour is worked out from the ground unless the theme passes its own.
 */
function buildBaseTokens(background: string, primaryColor: string, foreground = readableOn(background)) {
  const dark = isDark(background)
  // Cards, lines and fills are the ground moved a little toward another colour, by a larger amount
  // on a dark ground than on a light one.
  const tint = (color: string, onDark: number, onLight: number) => mix(background, color, dark ? onDark : onLight)
  const card = tint(foreground, 0.07, 0.03)
  const muted = tint(foreground, 0.1, 0.06)
  const line = tint(foreground, 0.18, 0.14)
  // Muted text is fitted to the page and then to the card, so the card has the final word.
  const mutedText = ensureContrast(ensureContrast(mix(foreground, background, 0.38), background), card)
  // The adjusted colour, not the one passed in, is the source of the secondary, ring, action and
  // identity colours below, so they move together.
  const primary = ensureContrast(primaryColor, background, SHAPE_CONTRAST)
  const secondary = mix(primary, background, 0.3)
  const [onPrimary, onSecondary] = [readableOn(primary), readableOn(secondary)]
  const identitySoft = tint(primary, 0.24, 0.12)

  return {
    '--color-background': background,
    '--color-foreground': foreground,
    '--color-card': card,
    '--color-card-foreground': foreground,
    '--color-popover': card,
    '--color-popover-foreground': foreground,
    '--color-primary': primary,
    '--color-primary-foreground': onPrimary,
    '--color-secondary': secondary,
    '--color-secondary-foreground': onSecondary,
    '--color-muted': muted,
    '--color-muted-foreground': mutedText,
    '--color-accent': tint(foreground, 0.14, 0.09),
    '--color-accent-foreground': foreground,
    '--color-border': line,
    '--color-input': tint(foreground, 0.22, 0.18),
    '--color-ring': primary,
    '--color-canvas': background,
    '--color-surface': card,
    '--color-sunken': muted,
    '--color-line': line,
    '--color-line-control': tint(foreground, 0.2, 0.16),
    '--color-line-field': tint(foreground, 0.23, 0.18),
    '--color-line-strong': tint(foreground, 0.26, 0.22),
    '--color-ink': foreground,
    '--color-ink-2': mutedText,
    '--color-ink-3': ensureContrast(mix(foreground, background, 0.48), background, SHAPE_CONTRAST),
    '--color-on-ink': background,
    '--color-action': primary,
    '--color-on-action': onPrimary,
    '--color-brand': secondary,
    '--color-brand-soft': tint(secondary, 0.24, 0.14),
    '--color-brand-ink': ensureContrast(secondary, card),
    '--color-on-brand': onSecondary,
    '--color-identity': primary,
    '--color-on-identity': onPrimary,
    '--color-identity-soft': identitySoft,
    '--color-identity-ink': ensureContrast(primary, identitySoft),
  }
}

/** For the themes whose page is light whatever the owner picks. */
const keptLight = (color: string) => (isDark(color) ? mix(color, WHITE, 0.85) : color)

export function composeTokens(
  { background, accent }: Slots<'background' | 'accent'>,
  options: PageThemeOptionValues,
): TokenSet {
  // The base fits the accent to the page for shapes only; `--pt-accent-text` starts again from the
  // picked accent and is fitted to the card at the default contrast for text.
  const base = buildBaseTokens(background, accent)
  const dark = isDark(background)
  // Replaces `--color-card` alone; `--color-surface` and `--color-popover` keep the base card.
  const card = mix(background, WHITE, dark ? 0.07 : 0.6)
  // The name is looked up among the listed entries, so a missing or unknown choice, or a boolean,
  // gives the soft corners.
  const radii = Object.entries(COMPOSE_RADII).find(([name]) => name === options.corners)?.[1] ?? COMPOSE_RADII.soft
  const mood = composeFontMood(options.font)
  return {
    ...base,
    '--color-card': card,
    '--pt-accent': base['--color-primary'],
    '--pt-accent-text': ensureContrast(accent, card),
    '--pt-line': mix(background, base['--color-foreground'], dark ? 0.16 : 0.11),
    '--pt-radius-card': `${radii.card}px`,
    '--pt-radius-button': `${radii.button}px`,
    '--pt-radius-chip': `${radii.chip}px`,
    '--pt-heading-weight': String(mood.weight),
    '--pt-heading-variation': mood.variation,
  }
}

export function salmaniTokens({ glass, gold }: Slots<'glass' | 'gold'>): TokenSet {
  // This theme wants a dark ground: a light pick is mixed with black before the gold is fitted to
  // it.
  const darkGlass = isDark(glass) ? glass : mix(glass, BLACK, 0.55)
  const goldText = ensureContrast(gold, darkGlass)
  return {
    ...buildBaseTokens(darkGlass, goldText),
    '--pt-gold': goldText,
    '--pt-gold-light': mix(goldText, '#fff6d8', 0.55),
    '--pt-gold-dark': mix(goldText, '#3a2a08', 0.35),
    '--pt-glass-light': mix(darkGlass, WHITE, 0.12),
    '--pt-paper': '#f2ebd9',
    '--pt-paper-ink': '#2a2418',
    '--pt-stamp': '#a3242f',
  }
}

/** The three inks stay as picked for the printed letters; the `-text` ones are for reading. */
export function posterTokens({ first, second, third }: Slots<'first' | 'second' | 'third'>): TokenSet {
  const paper = '#ede8de'
  // Also the theme's primary colour, while `--pt-first` keeps the pick.
  const firstText = ensureContrast(first, paper)
  return {
    ...buildBaseTokens(paper, firstText, '#161616'),
    '--color-card': '#f6f3ec',
    '--pt-first': first,
    '--pt-second': second,
    '--pt-second-text': ensureContrast(second, paper, SHAPE_CONTRAST),
    '--pt-third': third,
    '--pt-first-text': firstText,
  }
}

export function howzTokens({ water, stone }: Slots<'water' | 'stone'>): TokenSet {
  const ground = keptLight(stone)
  // Fitted to the lightened ground, not to the picked stone. The page's text is this colour taken
  // toward black, so it follows the water.
  const waterText = ensureContrast(water, ground)
  return {
    ...buildBaseTokens(ground, waterText, mix(waterText, BLACK, 0.35)),
    '--color-card': mix(ground, WHITE, 0.55),
    '--pt-water': waterText,
    '--pt-water-on': readableOn(waterText),
    '--pt-brass': ensureContrast('#8e7446', ground, SHAPE_CONTRAST),
  }
}

export function ayenehTokens({ ground, ink }: Slots<'ground' | 'ink'>): TokenSet {
  // Serves as both text and main colour, and is held to a ratio of 7 instead of the default.
  const inkText = ensureContrast(ink, ground, 7)
  // The ground may stay dark here, so the silver and glass come in two versions.
  const dark = isDark(ground)
  return {
    ...buildBaseTokens(ground, inkText, inkText),
    '--pt-silver': dark ? '#8e959e' : '#aeb4bc',
    '--pt-silver-light': dark ? '#c9ced6' : WHITE,
    '--pt-glass': dark ? 'rgba(255,255,255,.06)' : 'rgba(255,255,255,.55)',
  }
}

/** The two inks print the pattern and no text, so they stay as picked. */
export function ghalamkarTokens({ cloth, inkA, inkB }: Slots<'cloth' | 'inkA' | 'inkB'>): TokenSet {
  // One readable colour does for both the lines and the main colour, since the inks are kept for
  // the pattern.
  const line = readableOn(cloth)
  return {
    ...buildBaseTokens(cloth, line),
    '--color-card': mix(cloth, isDark(cloth) ? BLACK : WHITE, 0.12),
    '--pt-line': line,
    '--pt-ink-a': inkA,
    '--pt-ink-b': inkB,
  }
}

export function ghatrehTokens({ skin, accent }: Slots<'skin' | 'accent'>): TokenSet {
  const page = keptLight(skin)
  // The accent is fitted twice from the same pick, here to the page and below to the card, as one
  // result need not suit both.
  const accentText = ensureContrast(accent, page)
  const card = mix(page, WHITE, 0.5)
  return {
    ...buildBaseTokens(page, accentText),
    '--color-card': card,
    '--pt-accent': accentText,
    '--pt-accent-text': ensureContrast(accent, card),
    '--pt-accent-soft': mix(accentText, page, 0.82),
  }
}
