import { BLACK } from '@/features/page-look/color-math'
import type { PageThemeColors } from '@/features/page-look/page-theme-config'
import { cn } from '@/kit/foundation/cn'

export const RAINBOW_SWATCH =
  'conic-gradient(from 90deg, #f43f5e, #f59e0b, #84cc16, #06b6d4, #6366f1, #d946ef, #f43f5e)'

export const diagonalSwatch = ({ background = BLACK, accent = BLACK }: PageThemeColors) =>
  `linear-gradient(135deg, ${background} 50%, ${accent} 50%)`

/** The outline is a grey that shows on either theme, and on a pressed chip. */
export const SwatchDot = ({ fill, className }: { fill: string; className?: string }) => (
  <span
    aria-hidden
    style={{ background: fill }}
    className={cn('inset-ring inset-ring-line-strong/50 inline-block size-4 shrink-0 rounded-full', className)}
  />
)

/** Equal stripes, the first colour on the right. */
export function PaletteSwatch({ colors }: { colors: string[] }) {
  const share = 100 / colors.length
  const stripes = colors.map((color, index) => `${color} ${index * share}% ${(index + 1) * share}%`)
  return <SwatchDot fill={`linear-gradient(to left, ${stripes.join(', ')})`} className="size-9" />
}
