/*
 * Draws a decorative SVG from a plan computed out of a seed, a palette and an optional recipe.
 * `SeededArt` paints the plan's two colours as a diagonal gradient over the whole view box, unless
 * only the shapes are wanted, and hands each shape to `Shape`, which turns it into a path or a
 * circle. The picture fills its box by being cropped, not stretched.
 */
import { type ComponentProps, useId, useMemo } from 'react'
import { cn } from '@/kit/foundation/cn'
import {
  SEEDED_ART_HEIGHT,
  SEEDED_ART_WIDTH,
  type SeededArtPalette,
  type SeededArtRecipe,
  type SeededArtShape,
  seededArtPlan,
} from './seeded-art-plan'

interface SeededArtProps extends Omit<ComponentProps<'svg'>, 'seed'> {
  seed: string | number
  palette: SeededArtPalette
  recipe?: SeededArtRecipe
  /** Faint shapes without the gradient, to lie over the caller's own background. */
  shapesOnly?: boolean
}

/** An abstract picture that is always the same for one seed, for cards without a photo. */
export function SeededArt({ seed, palette, recipe, shapesOnly = false, className, ...props }: SeededArtProps) {
  // The seed becomes text first, so 7 and "7" give the same picture. Palette and recipe are
  // compared by identity: an object literal made in each render would compute the plan anew each
  // time.
  const plan = useMemo(() => seededArtPlan(String(seed), palette, recipe), [seed, palette, recipe])
  // Each picture needs an id of its own, or `url(#...)` could pick up the gradient of another one
  // on the page.
  const gradientId = `seeded-art-${useId().replaceAll(':', '')}`

  return (
    <svg
      data-slot="seeded-art"
      viewBox={`0 0 ${SEEDED_ART_WIDTH} ${SEEDED_ART_HEIGHT}`}
      preserveAspectRatio="xMidYMid slice"
      aria-hidden="true"
      focusable="false"
      className={cn('block size-full', className)}
      {...props}
    >
      {!shapesOnly && (
        <>
          <linearGradient id={gradientId} x1="0" y1="0" x2="1" y2="1">
            <stop offset="0" style={{ stopColor: plan.from }} />
            <stop offset="1" style={{ stopColor: plan.to }} />
          </linearGradient>
          <rect width={SEEDED_ART_WIDTH} height={SEEDED_ART_HEIGHT} fill={`url(#${gradientId})`} />
        </>
      )}
      {plan.shapes.map((shape) => (
        <Shape key={shape.kind === 'path' ? shape.d : shape.r} shape={shape} strength={shapesOnly ? 0.35 : 1} />
      ))}
    </svg>
  )
}

function Shape({ shape, strength }: { shape: SeededArtShape; strength: number }) {
  // With `shapesOnly` the strength is 0.35, so a shape of opacity 0.4 is drawn at 0.14.
  const opacity = shape.opacity * strength
  if (shape.kind === 'path') return <path d={shape.d} opacity={opacity} style={{ fill: shape.fill }} />
  // A circle without a fill is a bare ring; SVG would paint it black if `none` were not given.
  const { cx, cy, r, fill = 'none', stroke, strokeWidth } = shape
  return <circle cx={cx} cy={cy} r={r} strokeWidth={strokeWidth} opacity={opacity} style={{ fill, stroke }} />
}
