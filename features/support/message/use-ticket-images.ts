import { useState } from 'react'
import { IMAGE_ATTACHMENT_ERRORS, type ImageAttachment, ImageAttachmentError } from '../image-attachment'
import { prepareImageAttachment } from '../prepare-image-attachment'
import { SUPPORT_IMAGE_TARGET_BYTES, SUPPORT_MAX_IMAGES } from '../support-limits'

export interface TicketImagesState {
  images: ImageAttachment[]
  /** Why the last file that failed did. */
  error: string | null
  isPreparing: boolean
  /** Never rejects: a file that fails sets `error`, and the others are still added. */
  add(files: Iterable<File>): Promise<void>
  remove(index: number): void
  clear(): void
  dataUrls(): string[]
}

/** The images of one request or reply. */
export function useTicketImages(firstImages: ImageAttachment[] = []): TicketImagesState {
  const [images, setImages] = useState(firstImages)
  const [error, setError] = useState<string | null>(null)
  const [isPreparing, setIsPreparing] = useState(false)

  async function add(files: Iterable<File>) {
    const chosen = [...files].slice(0, SUPPORT_MAX_IMAGES - images.length)
    if (chosen.length === 0) return
    setError(null)
    setIsPreparing(true)
    const prepared: ImageAttachment[] = []
    // One at a time: a decoded phone photo takes some 50 MB.
    for (const file of chosen) {
      try {
        prepared.push(await prepareImageAttachment(file, { targetBytes: SUPPORT_IMAGE_TARGET_BYTES }))
      } catch (failure) {
        setError(failure instanceof ImageAttachmentError ? failure.message : IMAGE_ATTACHMENT_ERRORS.unreadable)
      }
    }
    setImages((held) => [...held, ...prepared].slice(0, SUPPORT_MAX_IMAGES))
    setIsPreparing(false)
  }

  return {
    images,
    error,
    isPreparing,
    add,
    remove: (index) => setImages((held) => held.filter((_, place) => place !== index)),
    clear() {
      setImages([])
      setError(null)
    },
    dataUrls: () => images.map(({ dataUrl }) => dataUrl),
  }
}
