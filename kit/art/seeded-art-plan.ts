/*
 * Turns a seed and a palette name into a plain description of a picture: colours, a recipe name
 * and shapes on a 200 by 100 canvas. The choices come from one seeded stream, read in a fixed
 * order: palette variant, recipe unless one is given, centre, then whatever the recipe draws. The
 * same input therefore gives the same picture, and adding, removing or moving a draw changes the
 * pictures that exist.
 */
import { seededRandom } from './seeded-random'

export const SEEDED_ART_WIDTH = 200
export const SEEDED_ART_HEIGHT = 100

interface Colors {
  from: string
  to: string
  accent: string
}

export type SeededArtShape = { opacity: number } & (
  | { kind: 'circle'; cx: number; cy: number; r: number; fill?: string; stroke?: string; strokeWidth?: number }
  | { kind: 'path'; d: string; fill: string }
)

export interface SeededArtPlan extends Colors {
  recipe: SeededArtRecipe
  shapes: SeededArtShape[]
}

function deepPair(section: string, accent: string): Colors {
  return { from: `var(--color-${section}-deep)`, to: `var(--color-${section}-deep-2)`, accent }
}

// Variants and recipes are picked by position: adding or moving one changes the picture of existing records.
const PALETTES = {
  release: [
    { from: 'var(--color-identity)', to: 'var(--color-calendar-deep-2)', accent: 'oklch(0.86 0.06 235)' },
    deepPair('calendar', 'oklch(0.88 0.06 60)'),
    { from: 'var(--color-identity)', to: 'var(--color-calendar-deep)', accent: 'var(--color-brand)' },
  ],
  learn: [deepPair('page', 'oklch(0.86 0.07 290)'), deepPair('page', 'oklch(0.88 0.07 50)')],
  blog: [deepPair('money', 'oklch(0.90 0.05 170)'), deepPair('team', 'oklch(0.90 0.06 80)')],
  wallet: [deepPair('money', 'oklch(0.84 0.08 172)')],
  plan: [deepPair('page', 'oklch(0.80 0.10 288)')],
} as const satisfies Record<string, readonly Colors[]>

const RECIPES = ['orbit', 'arcs', 'waves', 'moons'] as const

export type SeededArtPalette = keyof typeof PALETTES
export type SeededArtRecipe = (typeof RECIPES)[number]

interface Scene extends Colors {
  cx: number
  cy: number
  /**
   * Shared with `seededArtPlan`: each call moves the stream on by one number.
   */
  draw: () => number
}

const tenths = (value: number) => Math.round(value * 10) / 10

/**
 * The planet sits on the inner ring of radius 32. A draw of 0.25 is a quarter turn, which puts it
 * straight below the centre, since y grows downwards.
 */
function orbit({ cx, cy, accent, draw }: Scene): SeededArtShape[] {
  const ring = { kind: 'circle', cx, cy, stroke: accent } as const
  const angle = draw() * 2 * Math.PI
  const planet = { cx: tenths(cx + 32 * Math.cos(angle)), cy: tenths(cy + 32 * Math.sin(angle)) }
  return [
    { ...ring, r: 96, strokeWidth: 2.4, opacity: 0.48 },
    { ...ring, r: 64, strokeWidth: 2, opacity: 0.32 },
    { ...ring, r: 32, strokeWidth: 1.6, opacity: 0.16 },
    { kind: 'circle', ...planet, r: 9, fill: accent, opacity: 1 },
  ]
}

function arcs({ to, accent, draw }: Scene): SeededArtShape[] {
  // Between 10 and 50. Starting at 10, the half circles span 10 to 200, 24 to 164 and 38 to 128,
  // the largest drawn first so that the smaller ones stay visible.
  const start = SEEDED_ART_WIDTH * (0.05 + 0.2 * draw())
  return [
    { radius: 95, fill: to, opacity: 0.5 },
    { radius: 70, fill: to, opacity: 0.7 },
    { radius: 45, fill: accent, opacity: 0.95 },
  ].map(({ radius, ...paint }, index) => ({
    kind: 'path',
    d: `M${tenths(start + 14 * index)} 100 a${radius} ${radius} 0 0 1 ${2 * radius} 0Z`,
    ...paint,
  }))
}

function waves({ to, accent, draw }: Scene): SeededArtShape[] {
  return [
    { y: 45, fill: to, opacity: 0.35 },
    { y: 62, fill: to, opacity: 0.6 },
    { y: 79, fill: accent, opacity: 0.85 },
  ].map(({ y, ...paint }) => {
    // Drawn once per wave, from 8 up to 18. For y 45 and a swell of 17, the control points are at
    // 28 and 62 and the curve ends at 36.5.
    const swell = tenths(8 + 10 * draw())
    const curve = `C60 ${tenths(y - swell)},120 ${tenths(y + swell)},200 ${tenths(y - swell / 2)}`
    return { kind: 'path', d: `M0 ${y} ${curve} L200 100 L0 100Z`, ...paint }
  })
}

/**
 * The second disc covers most of the first and leaves a crescent, so their order matters.
 */
function moons({ cx, cy, to, accent, draw }: Scene): SeededArtShape[] {
  return [
    { kind: 'circle', cx, cy, r: 34, fill: accent, opacity: 1 },
    { kind: 'circle', cx: tenths(cx - 14), cy: tenths(cy - 8), r: 30, fill: to, opacity: 1 },
    { kind: 'circle', cx: tenths(36 + 30 * draw()), cy: 25, r: 5, fill: accent, opacity: 0.7 },
  ]
}

const SHAPES_OF = { orbit, arcs, waves, moons }

export function seededArtPlan(seed: string, palette: SeededArtPalette, chosenRecipe?: SeededArtRecipe): SeededArtPlan {
  // The palette is part of the seed, so the same record gets a different stream in each palette.
  const draw = seededRandom(`${palette}:${seed}`)
  // Relies on `draw` staying below 1: with three choices, 0.4 gives index 1. A list of one still
  // uses up a number.
  const pick = <T>(choices: readonly T[]) => choices[Math.floor(draw() * choices.length)] as T

  const colors = pick<Colors>(PALETTES[palette])
  // A given recipe skips this draw, so the centre moves too, even if the stream would have picked
  // the same recipe.
  const recipe = chosenRecipe ?? pick(RECIPES)
  // From 110 to 180, in the right part of the canvas.
  const cx = tenths(SEEDED_ART_WIDTH * (0.55 + 0.35 * draw()))
  const cy = tenths(SEEDED_ART_HEIGHT * (0.3 + 0.5 * draw()))
  return { recipe, ...colors, shapes: (SHAPES_OF[recipe] ?? moons)({ ...colors, cx, cy, draw }) }
}
