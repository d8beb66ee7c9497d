/*
 * Carries a picked file through checks, preparation and the crop dialog to the caller's callback.
 * Each accepted pick supersedes the one before, so a slow preparation can't open the dialog over a
 * newer choice. The source state holds the prepared picture's object URL, and clearing it closes
 * the dialog and frees the URL.
 */
import { useEffect, useState } from 'react'
import { latest } from '@/core/latest'
import { lazyPart } from '@/core/lazy-part'
import { toast } from '@/kit/feedback/toast'
import { useHeldWhileClosed } from '@/kit/overlays/use-held-while-closed'
import { PICTURE_MAX_BYTES } from '../workspace-online'
import type { ImageCropDialogProps } from './image-crop-dialog'
import { normalizeImageForCrop } from './normalize-image-for-crop'
import { PICTURE_COPY } from './picture-copy'

/**
 * Loaded as a separate chunk, so the cropper library stays out of the bundle of pages that merely
 * offer a picture.
 */
const ImageCropDialog = lazyPart(() => import('./image-crop-dialog').then((code) => code.ImageCropDialog))

export interface CropRules extends Pick<ImageCropDialogProps, 'aspectRatio' | 'outputType' | 'maxOutputSize'> {
  types: readonly string[]
  wrongType: string
  tooLarge: string
}

type TakeCrop = (cropped: File) => void

/**
 * From a picked file to a cropped one: checks it, prepares it and shows the crop dialog, which the caller draws once.
 * A refusal is toasted. The cropped file bears the picked one's name.
 */
export function useCropFlow({ types, wrongType, tooLarge, ...frame }: CropRules) {
  const [picks] = useState(latest)
  // A large photo takes seconds on a phone.
  const [isPreparing, setPreparing] = useState(false)
  // The callback is kept with its picture, so one dialog can serve several pickers and each crop
  // reaches the one that asked.
  const [source, setSource] = useState<{ address: string; name: string; take: TakeCrop } | null>(null)
  const shown = useHeldWhileClosed(source !== null, source)

  useEffect(() => picks.cancel, [picks])
  // The cleanup runs when the source is replaced or cleared and on unmount, so each object URL is
  // released once.
  useEffect(() => (source ? () => URL.revokeObjectURL(source.address) : undefined), [source])

  async function pick(file: File, take: TakeCrop) {
    // Both refusals come before begin(), so a refused file leaves an earlier preparation running.
    if (!types.includes(file.type)) return void toast.error(wrongType)
    if (file.size > PICTURE_MAX_BYTES) return void toast.error(tooLarge)
    const isLatest = picks.begin()
    setPreparing(true)
    try {
      const prepared = await normalizeImageForCrop(file)
      // The URL is made only for the latest pick; one made for an outdated pick would never reach
      // the state, nor the cleanup that revokes it.
      if (isLatest()) setSource({ address: URL.createObjectURL(prepared), name: prepared.name, take })
    } catch {
      if (isLatest()) toast.error(PICTURE_COPY.notPrepared)
    }
    // An outdated pick must not clear the busy mark while a newer one is still being prepared.
    if (isLatest()) setPreparing(false)
  }

  const close = () => setSource(null)
  const dialog = shown && (
    <ImageCropDialog
      key={shown.address}
      open={source !== null}
      onOpenChange={close}
      imageSrc={shown.address}
      onCropComplete={(image) => shown.take(new File([image], shown.name, { type: image.type }))}
      onCancel={close}
      {...frame}
    />
  )
  // True from the start of preparation until the dialog closes, with no gap, as the source is set
  // before isPreparing is cleared.
  return { pick, isCropping: isPreparing || source !== null, dialog }
}
