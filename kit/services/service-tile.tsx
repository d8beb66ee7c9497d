/*
 * Draws a square tile for a service, with its picture or else the first character of its name. The
 * ground and the letter are both mixed from `--tag`, set by `withTagColor`. The tile is hidden
 * from screen readers, so the name has to be readable next to it.
 */
import { cva, type VariantProps } from 'class-variance-authority'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { withTagColor } from './tag-color'

const SERVICE_TILE_COPY = { noInitial: '؟' }

const serviceTileVariants = cva(
  [
    'grid shrink-0 select-none place-items-center overflow-hidden rounded-xl font-extrabold',
    'bg-[color-mix(in_oklch,var(--tag)_18%,var(--color-surface))]',
    // Not in oklch: on the way to the blue ink the hue would turn, and a brick tile would get a violet letter.
    'text-[color-mix(in_oklab,var(--tag)_62%,var(--color-ink))]',
  ],
  {
    variants: { size: { md: 'size-13 text-title-2', sm: 'size-11 text-headline' } },
    defaultVariants: { size: 'md' },
  },
)

interface ServiceTileProps extends Omit<ComponentProps<'span'>, 'color'>, VariantProps<typeof serviceTileVariants> {
  name: string
  color?: string | null
  imageUrl?: string | null
}

export function ServiceTile({ name, color, imageUrl, size, className, style, ...props }: ServiceTileProps) {
  // Destructuring a string walks code points, not UTF-16 units, so "💅 ژلیش" gives a whole "💅"
  // where `name[0]` would give half a pair. A blank name trims to nothing and takes the default.
  const [initial = SERVICE_TILE_COPY.noInitial] = name.trim()
  return (
    <span
      data-slot="service-tile"
      aria-hidden
      className={cn(serviceTileVariants({ size }), className)}
      style={withTagColor(color, style)}
      {...props}
    >
      {imageUrl ? <img src={imageUrl} alt="" loading="lazy" className="size-full min-h-0 object-cover" /> : initial}
    </span>
  )
}
