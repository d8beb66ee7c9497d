import type { ComponentProps } from 'react'
import { cn } from '../foundation/cn'
import { type ArtMovement, placeholderArtPlan } from './placeholder-art-plan'

const MOVEMENT_CLASSES = {
  drift: 'motion-safe:animate-page-placeholder-drift',
  float: 'motion-safe:animate-page-placeholder-float',
  floatBack: 'motion-safe:animate-page-placeholder-float-back',
  pattern: 'motion-safe:animate-page-placeholder-pattern',
} satisfies Record<ArtMovement, string>

interface PagePlaceholderArtProps extends Omit<ComponentProps<'div'>, 'children'> {
  /** soft, lines, stripes, tiles, girih or mist. */
  look?: string
  /** Makes neighbouring placeholders differ. */
  variant?: number
  animated?: boolean
}

/** Fills the nearest positioned ancestor where a photo is missing, in the colours of the look around it. */
export function PagePlaceholderArt({
  look = 'soft',
  variant = 0,
  animated,
  className,
  ...props
}: PagePlaceholderArtProps) {
  const { background, layers } = placeholderArtPlan(look, variant)
  return (
    <div
      aria-hidden
      data-slot="page-placeholder-art"
      data-look={look}
      className={cn('absolute inset-0 overflow-hidden', className)}
      style={{ background }}
      {...props}
    >
      {layers.map(({ style, movement }, depth) => (
        <div
          key={depth}
          aria-hidden
          className={cn('absolute', animated && movement && MOVEMENT_CLASSES[movement])}
          style={style}
        />
      ))}
    </div>
  )
}
