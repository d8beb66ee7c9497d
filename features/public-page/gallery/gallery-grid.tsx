/*
 * Lays out the gallery as tiles that report the tapped photo's key, followed by an add tile while
 * there is room. It holds no state: uploading and deleting come from the editor's writes and
 * decide which tiles are locked.
 */
import { PlusIcon } from 'lucide-react'
import { cn } from '@/kit/foundation/cn'
import { BusyVeil } from '../pictures/busy-marks'
import { GALLERY_MAX } from '../workspace-online'
import { getImageUrl } from '../workspace-online-api'
import { GALLERY_COPY } from './gallery-copy'

/**
 * Shared by photo and add tiles, so both keep the same shape in the grid.
 */
const TILE = 'pressable relative aspect-3/4 overflow-hidden rounded-xl'

interface GalleryGridProps {
  photos: string[]
  uploading: boolean
  /**
   * The key of the photo being deleted, or null. It locks and veils that one tile, whereas an
   * upload locks them all.
   */
  deleting: string | null
  onSelect: (key: string) => void
  onAdd: () => void
}

export function GalleryGrid({ photos, uploading, deleting, onSelect, onAdd }: GalleryGridProps) {
  return (
    <div className="grid grid-cols-3 gap-2 large-text:grid-cols-2 md:gap-3">
      {photos.map((key, index) => {
        const address = getImageUrl(key)
        // A key without an address gets no tile but still counts in the labels: with the second of
        // three left out, the others read as 1 and 3 of 3.
        if (!address) return null
        return (
          <button
            key={key}
            type="button"
            aria-label={GALLERY_COPY.options(index, photos.length)}
            disabled={uploading || deleting === key}
            onClick={() => onSelect(key)}
            className={cn(TILE, 'bg-sunken shadow-card')}
          >
            <img
              src={address}
              alt={GALLERY_COPY.position(index, photos.length)}
              loading="lazy"
              className="absolute inset-0 size-full object-cover"
            />
            {deleting === key && <BusyVeil />}
          </button>
        )
      })}
      {photos.length < GALLERY_MAX && (
        <button
          type="button"
          disabled={uploading}
          onClick={onAdd}
          className={cn(
            TILE,
            'icons-6 flex flex-col items-center justify-center gap-1 border border-line-control border-dashed',
            'font-semibold text-body-sm text-ink-2 hover:bg-sunken disabled:pointer-events-none disabled:opacity-45',
          )}
        >
          <PlusIcon />
          {GALLERY_COPY.add}
        </button>
      )}
    </div>
  )
}
