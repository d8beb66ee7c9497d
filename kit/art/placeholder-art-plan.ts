/** CSS declarations under their camel-cased names. */
export type ArtStyle = Record<string, string | number>

/**
 * `PagePlaceholderArt` maps each of these names to an animation class, and its `satisfies` check
 * fails to compile until a new name has one.
 */
export type ArtMovement = 'drift' | 'float' | 'floatBack' | 'pattern'

/**
 * Layers are listed from back to front: they are rendered in array order, so a later one paints
 * over an earlier one.
 */
interface ArtLayer {
  /** Every layer is positioned absolutely. */
  style: ArtStyle
  /**
   * Left out for a layer that stays still. Otherwise it takes effect only when the component is
   * `animated`.
   */
  movement?: ArtMovement
}

export interface PlaceholderArtPlan {
  background: string
  layers: ArtLayer[]
}

const PRIMARY = 'var(--color-primary)'
const SECONDARY = `var(--color-secondary, ${PRIMARY})`
const ACCENT = `var(--pt-accent, ${PRIMARY})`
const ORNAMENT = `var(--pt-ornament, ${PRIMARY})`
const FIRST = `var(--pt-first, ${PRIMARY})`
/**
 * Fallbacks nest: without `--pt-second` this is the secondary colour, and without that the primary
 * one.
 */
const SECOND = `var(--pt-second, ${SECONDARY})`

const BLOB_POSITIONS = ['70% 25%', '25% 30%', '50% 15%', '80% 70%', '30% 75%'] as const

/** An eight-pointed star whose strokes meet those of the next tiles. */
const GIRIH_TILE = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" fill="none" stroke="black" stroke-width="1.1"><path d="M13 13h22v22H13z"/><path d="M13 13h22v22H13z" transform="rotate(45 24 24)"/><path d="M0 0l9 9M48 0l-9 9M0 48l9-9M48 48l-9-9M24 0v5M24 48v-5M0 24h5M48 24h-5"/></svg>`

/** A mask of girih lines, to lay over any colour. */
export const girihMask = (size: number) =>
  masked(`url('data:image/svg+xml,${encodeURIComponent(GIRIH_TILE)}') 0 0 / ${size}px ${size}px`)

/**
 * `girihMask` above can use this because it runs later; calling it while the module is still
 * loading, before this line, would throw.
 */
const masked = (mask: string) => ({ WebkitMask: mask, mask })
/**
 * `tint(PRIMARY, 10)` is 10% primary and 90% page background. With `transparent` as the ground,
 * the share becomes the opacity instead.
 */
const tint = (color: string, share: number, ground = 'var(--color-background)') =>
  `color-mix(in oklch, ${color} ${share}%, ${ground})`
/** The accent's hue with other channels, written as in `oklch()`: `l`, `c` and `h` are the accent's own. */
const accentAs = (channels: string) => `oklch(from ${ACCENT} ${channels})`
/**
 * Accepts any whole number: 7 and -7 both give index 2. A fraction or `NaN` matches no index and
 * falls back to the first item.
 */
const byVariant = <Item>(five: readonly [Item, Item, Item, Item, Item], variant: number) =>
  five[Math.abs(variant) % 5] ?? five[0]

const circle = (width: string) => ({ width, aspectRatio: '1', borderRadius: '50%' })
/**
 * CSS scales the oversized radii down to fit, so the top becomes a half circle at any width,
 * provided the height is at least half of it.
 */
const arch = (width: string, height: string, insetInlineStart: string) => ({
  width,
  height,
  insetInlineStart,
  bottom: 0,
  borderRadius: '9999px 9999px 0 0',
})

/** Wider than the frame, so that drifting uncovers no edge. */
const drifting = (background: string): ArtLayer => ({ style: { inset: '-25%', background }, movement: 'drift' })
/**
 * Positions and sizes are measured on the drifting layer, which is 150% of the frame each way. A
 * blob at `70% 25%` thus sits at 80% and 12.5% of the frame.
 */
const glow = (size: string, variant: number, color: string) =>
  drifting(`radial-gradient(${size} ${size} at ${byVariant(BLOB_POSITIONS, variant)}, ${color}, transparent 70%)`)
/**
 * The highlight is listed first because the first background image is painted on top.
 */
const sphere = (highlightEnd: string, from: string, to: string) =>
  `radial-gradient(circle at 32% 28%, rgb(255 255 255 / 0.85), transparent ${highlightEnd}), linear-gradient(150deg, ${from}, ${to})`

/**
 * Takes no variant, so neighbouring placeholders with this look are the same. Inline insets are
 * logical: the art mirrors in right-to-left pages.
 */
const soft = (): PlaceholderArtPlan => ({
  background: tint(PRIMARY, 10),
  layers: [
    {
      style: { ...circle('48%'), insetInlineEnd: '-8%', top: '-18%', background: tint(SECONDARY, 42) },
      movement: 'float',
    },
    { style: { ...arch('34%', '74%', '12%'), background: tint(PRIMARY, 26) } },
    { style: { ...arch('20%', '44%', '50%'), background: tint(PRIMARY, 40) } },
    {
      style: { ...circle('11%'), insetInlineStart: '58%', top: '18%', border: `2px solid ${tint(PRIMARY, 50)}` },
      movement: 'floatBack',
    },
  ],
})

/**
 * Lightness is fixed and chroma reduced, so the ground is dark whatever the accent's own
 * lightness. The rings are 1 px wide and repeat every 23 px around a centre below the frame, so
 * they show as arcs.
 */
const lines = (variant: number): PlaceholderArtPlan => ({
  background: `linear-gradient(170deg, ${accentAs('0.36 calc(c * 0.6) h')}, ${accentAs('0.22 calc(c * 0.4) h')})`,
  layers: [
    glow('40%', variant, accentAs('0.62 c h / 0.45')),
    {
      style: {
        inset: 0,
        opacity: 0.35,
        background: `repeating-radial-gradient(circle at 50% 120%, transparent 0 22px, ${accentAs('0.75 c h / 0.5')} 22px 23px)`,
      },
    },
  ],
})

/**
 * Stripes are 14 px wide with 20 px gaps. The mask lets the dots fade out from the bottom edge to
 * 70% of the height.
 */
const stripes = (): PlaceholderArtPlan => ({
  background: accentAs('0.2 0.02 h'),
  layers: [
    drifting(`repeating-linear-gradient(-45deg, ${accentAs('l c h / 0.16')} 0 14px, transparent 14px 34px)`),
    {
      style: {
        inset: 0,
        background: `radial-gradient(${accentAs('l c h / 0.5')} 1.2px, transparent 1.6px) 0 0 / 11px 11px`,
        ...masked('linear-gradient(to top, black, transparent 70%)'),
      },
    },
  ],
})

function tiles(variant: number): PlaceholderArtPlan {
  // The third shape has an `auto` height and a ratio of 2, which makes the arch exactly a half
  // disc.
  const shape = byVariant<ArtStyle>(
    [
      { ...circle('62%'), insetInlineEnd: '-14%', bottom: '-16%' },
      arch('46%', '72%', '18%'),
      { ...arch('80%', 'auto', '10%'), aspectRatio: '2' },
      { width: '70%', aspectRatio: '1', top: 0, insetInlineEnd: 0, borderRadius: '0 0 0 100%' },
      { width: '44%', aspectRatio: '1', insetInlineStart: '28%', top: '28%', rotate: '45deg' },
    ],
    variant,
  )
  // Ground and shape repeat after five variants, but the shape's colour alternates between odd and
  // even. Variant 5 therefore looks like 0 in the other colour, and whole pictures repeat after
  // ten.
  return {
    background: byVariant(
      [tint(PRIMARY, 16), tint(SECONDARY, 22), tint(PRIMARY, 30), 'var(--color-muted)', tint(SECONDARY, 12)],
      variant,
    ),
    layers: [{ style: { ...shape, background: variant % 2 ? tint(SECONDARY, 38) : tint(PRIMARY, 34) } }],
  }
}

/**
 * The mask uses just the opacity of the tile, so its black strokes never show: the lines take the
 * ornament colour behind them.
 */
const girih = (variant: number): PlaceholderArtPlan => ({
  background: `linear-gradient(160deg, ${tint(PRIMARY, 22)}, ${tint(PRIMARY, 40)})`,
  layers: [
    glow('45%', variant, tint(ORNAMENT, 45, 'transparent')),
    { style: { inset: 0, opacity: 0.45, background: ORNAMENT, ...girihMask(56) }, movement: 'pattern' },
  ],
})

/**
 * The two spheres use the same pair of colours in opposite order, which keeps them apart from each
 * other.
 */
const mist = (): PlaceholderArtPlan => ({
  background: `linear-gradient(170deg, ${tint(FIRST, 22)}, ${tint(SECOND, 26)})`,
  layers: [
    {
      style: {
        ...circle('58%'),
        insetInlineEnd: '-6%',
        bottom: '-14%',
        boxShadow: '0 30px 60px -20px rgb(0 0 0 / 0.18)',
        background: sphere('32%', FIRST, SECOND),
      },
      movement: 'float',
    },
    {
      style: { ...circle('26%'), insetInlineStart: '12%', top: '14%', background: sphere('35%', SECOND, FIRST) },
      movement: 'floatBack',
    },
  ],
})

/**
 * A `Map` and not a plain object lookup, so that a look named `constructor` finds nothing and
 * falls back to the soft one.
 */
const LOOKS = new Map(Object.entries({ soft, lines, stripes, tiles, girih, mist }))

/** Plain data, so that the local server can draw the same art without React. An unknown look is the soft one. */
export const placeholderArtPlan = (look: string, variant = 0) => (LOOKS.get(look) ?? soft)(variant)
