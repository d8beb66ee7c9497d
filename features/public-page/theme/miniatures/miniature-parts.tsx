import type { ComponentProps, CSSProperties } from 'react'
import type { PageThemeOptionValues } from '@/features/page-look/page-theme-config'
import { PagePlaceholderArt } from '@/kit/art/page-placeholder-art'
import { cn } from '@/kit/foundation/cn'

/** A miniature fills its card, measures in the card's `cqw`, and knows no colour but the look's variables. */
export interface MiniatureProps {
  name: string
  /** The photo at that place, else the first, else nothing. */
  photo: (index: number) => string | undefined
  options: PageThemeOptionValues
}

/** The business's name on one line, in its own direction: a Latin one would else lose its beginning. */
export const NameLine = ({ className, ...props }: ComponentProps<'p'>) => (
  <p
    dir="auto"
    className={cn('max-w-full shrink-0 truncate font-(family-name:--pt-font-heading)', className)}
    {...props}
  />
)

interface ThemePhotoProps {
  src?: string
  index?: number
  look: string
  className?: string
  style?: CSSProperties
}

export function ThemePhoto({ src, index = 0, look, className, style }: ThemePhotoProps) {
  if (src) {
    return (
      <img
        src={src}
        alt=""
        draggable={false}
        loading="lazy"
        style={style}
        className={cn('size-full object-cover', className)}
      />
    )
  }
  return (
    <div style={style} className={cn('relative size-full', className)}>
      <PagePlaceholderArt look={look} variant={index} />
    </div>
  )
}

/** Stands for a line of text too small to read; `width` is its share of the card's. */
export const TextBar = ({ width, className }: { width: number; className?: string }) => (
  <span
    style={{ width: `${width}cqw` }}
    className={cn('block h-[1.7cqw] shrink-0 rounded-full bg-current', className)}
  />
)
