/*
 * Runs the adding, replacing and deleting of gallery photos around a list that its parent owns. A
 * picked file goes through the crop flow and then to upload, with the key of the photo it replaces
 * or null. Tapping a tile sets selected, which opens the actions sheet; from there the key moves
 * on to toReplace or toDelete. Each change comes back through onChange as the server's list, so
 * nothing here edits photos itself.
 */
import { ImagePlusIcon, PlusIcon } from 'lucide-react'
import { useRef, useState } from 'react'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { toast } from '@/kit/feedback/toast'
import { HiddenFileInput } from '@/kit/forms/hidden-file-input'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { CLIENT_COPY } from '../client/client-copy'
import { BusyLine } from '../pictures/busy-marks'
import { PICTURE_COPY } from '../pictures/picture-copy'
import { type CropRules, useCropFlow } from '../pictures/use-crop-flow'
import { GALLERY_MAX, PHOTO_TYPES } from '../workspace-online'
import { GALLERY_COPY } from './gallery-copy'
import { GalleryGrid } from './gallery-grid'
import { PhotoActionsSheet } from './photo-actions-sheet'
import { useGalleryWrites } from './use-gallery-writes'

/**
 * The ratio matches the 3/4 tiles of GalleryGrid, so a photo cropped here fills its tile without
 * being cut again.
 */
const PHOTO_RULES: CropRules = {
  types: PHOTO_TYPES,
  wrongType: PICTURE_COPY.notAPhoto,
  tooLarge: GALLERY_COPY.tooLarge,
  aspectRatio: 3 / 4,
}

interface GalleryEditorProps {
  workspaceId: string
  /**
   * Image keys rather than addresses; GalleryGrid resolves them.
   */
  photos: string[]
  /**
   * Gets the whole new list, not just the photo that changed.
   */
  onChange: (photos: string[]) => void
}

export function GalleryEditor({ workspaceId, photos, onChange }: GalleryEditorProps) {
  const { uploading, deleting, upload, remove } = useGalleryWrites(workspaceId, onChange)
  const crop = useCropFlow(PHOTO_RULES)
  const addPicker = useRef<HTMLInputElement>(null)
  const replacePicker = useRef<HTMLInputElement>(null)
  const [selected, setSelected] = useState<string | null>(null)
  // Outlives the replacement it was set for; only add clears it.
  const [toReplace, setToReplace] = useState<string | null>(null)
  // Stays set while the deletion runs and is cleared once remove answers true, so a failed
  // deletion can be confirmed again.
  const [toDelete, setToDelete] = useState<string | null>(null)
  const isFull = photos.length >= GALLERY_MAX
  const openPicker = () => addPicker.current?.click()

  /** The new photo is stored beside the old one first, so a full gallery has no room for it. */
  function replace() {
    if (isFull) return void toast.error(CLIENT_COPY.galleryFull)
    // The sheet has already called onClose by now, but this closure still sees the key that was
    // selected when it was rendered.
    setToReplace(selected)
    // Has to run within the user's tap, since browsers refuse to open a file picker without a
    // recent user action.
    replacePicker.current?.click()
  }

  function add(file: File) {
    // The disabled input already covers a full gallery before the picker opens; this covers a file
    // that arrives once it is full.
    if (isFull) return void toast.error(CLIENT_COPY.galleryFull)
    // A key left from an earlier replacement would hide the processing line during this crop. The
    // upload below passes null, so adding never deletes a photo.
    setToReplace(null)
    crop.pick(file, (cropped) => upload(cropped, null))
  }

  return (
    <div className="relative flex flex-col gap-4">
      <HiddenFileInput
        ref={addPicker}
        accept="image/*"
        aria-label={GALLERY_COPY.picker}
        disabled={uploading || isFull}
        onPick={add}
      />
      <HiddenFileInput
        ref={replacePicker}
        accept="image/*"
        hidden
        onPick={(file) => crop.pick(file, (cropped) => upload(cropped, toReplace))}
      />
      {photos.length === 0 ? (
        <AppEmptyState
          variant="muted"
          size="compact"
          icon={ImagePlusIcon}
          title={GALLERY_COPY.emptyTitle}
          description={GALLERY_COPY.emptyText}
          action={
            <Button type="button" variant="tonal" disabled={uploading} onClick={openPicker}>
              <PlusIcon data-icon="inline-start" />
              {GALLERY_COPY.addFirst}
            </Button>
          }
        />
      ) : (
        <GalleryGrid
          photos={photos}
          uploading={uploading}
          deleting={deleting}
          onSelect={setSelected}
          onAdd={openPicker}
        />
      )}
      {isFull && <p className="text-center text-body-sm text-ink-2">{GALLERY_COPY.full}</p>}
      {(uploading || (crop.isCropping && !toReplace)) && (
        // Sticky: the end of a long gallery is far from the photo that is being replaced.
        <div className="sticky bottom-6 self-center rounded-full bg-surface px-4 py-2 shadow-overlay">
          <BusyLine>{uploading ? GALLERY_COPY.uploading : GALLERY_COPY.processing}</BusyLine>
        </div>
      )}

      {crop.dialog}
      <PhotoActionsSheet
        open={selected !== null}
        onClose={() => setSelected(null)}
        onReplace={replace}
        onDelete={() => setToDelete(selected)}
      />
      <ConfirmSheet
        open={toDelete !== null}
        onOpenChange={() => setToDelete(null)}
        title={GALLERY_COPY.deleteTitle}
        description={GALLERY_COPY.deleteText}
        confirmLabel={PICTURE_COPY.delete}
        destructive
        onConfirm={async () => toDelete && (await remove(toDelete)) && setToDelete(null)}
      />
    </div>
  )
}
