/*
 * Shows a picture in a circle, or initials when there is no address or the picture fails to load.
 * Both are kept from screen readers, which get the name once as hidden text, unless `decorative`
 * hides the whole avatar from them.
 */
import { cva, type VariantProps } from 'class-variance-authority'
import { type ComponentProps, useState } from 'react'
import { initialsFa } from '@/kit/format/initials'
import { cn } from '@/kit/foundation/cn'

export const avatarVariants = cva(
  'relative inline-flex shrink-0 select-none items-center justify-center overflow-hidden rounded-full bg-sunken font-bold text-ink-2',
  {
    variants: { size: { sm: 'size-8 text-xs', md: 'size-10 text-sm', lg: 'size-16 text-xl' } },
    defaultVariants: { size: 'md' },
  },
)

export interface AvatarProps extends Omit<ComponentProps<'span'>, 'children'>, VariantProps<typeof avatarVariants> {
  name?: string | null
  src?: string | null
  /** The name is written beside it, so screen readers skip the avatar. */
  decorative?: boolean
}

function Face({ name, src }: Pick<AvatarProps, 'name' | 'src'>) {
  // Stays true for the life of this `Face`. The `key={src}` in `Avatar` mounts a fresh one for a
  // new address, and without it one failed picture would block the next.
  const [failed, setFailed] = useState(false)
  if (src && !failed) return <img src={src} alt="" className="size-full object-cover" onError={() => setFailed(true)} />
  // Enlarged like other text they would not fit their circle.
  return (
    <span aria-hidden className="large-text:scale-60">
      {name && initialsFa(name)}
    </span>
  )
}

export function Avatar({ name, src, size, decorative, className, ...props }: AvatarProps) {
  return (
    <span
      data-slot="avatar"
      aria-hidden={decorative || undefined}
      className={cn(avatarVariants({ size }), className)}
      {...props}
    >
      <Face key={src} name={name} src={src} />
      {name && !decorative && <span className="sr-only">{name}</span>}
    </span>
  )
}
