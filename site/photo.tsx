import { PagePlaceholderArt } from '@/kit/art/page-placeholder-art'
import type { PageProps } from './page-props'

interface PhotoProps extends Pick<PageProps, 'look'> {
  src?: string | null
  alt?: string
  className?: string
}

/** A photo in the look's mood, or the look's art where there is none. */
export function Photo({ src, alt = '', look, className = '' }: PhotoProps) {
  return (
    <div className={`photo ${className}`}>
      {src ? (
        <img src={src} alt={alt} draggable={false} />
      ) : (
        <PagePlaceholderArt look={look.definition.placeholderLook} animated />
      )}
    </div>
  )
}
