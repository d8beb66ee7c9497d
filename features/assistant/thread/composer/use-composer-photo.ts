import { useState } from 'react'
import {
  IMAGE_ATTACHMENT_ERRORS,
  type ImageAttachment,
  ImageAttachmentError,
} from '@/features/support/image-attachment'
import { prepareImageAttachment } from '@/features/support/prepare-image-attachment'

export interface ComposerPhoto {
  attachment?: ImageAttachment
  preparing?: boolean
  error?: string
}

const NO_PHOTO: ComposerPhoto = {}

interface PhotoOptions {
  allowed: boolean
  /** With `onChange`, the photo is the caller's to keep. */
  held?: ComposerPhoto
  onChange?: (photo: ComposerPhoto) => void
  onReady: () => void
}

/** The one price-list photo of a message. While photos are not allowed, a held one is neither shown nor sent. */
export function useComposerPhoto({ allowed, held, onChange, onReady }: PhotoOptions) {
  const [ownPhoto, setOwnPhoto] = useState(NO_PHOTO)
  const setPhoto = onChange ?? setOwnPhoto

  async function pick(file: File) {
    setPhoto({ preparing: true })
    try {
      setPhoto({ attachment: await prepareImageAttachment(file) })
      onReady()
    } catch (error) {
      setPhoto({ error: error instanceof ImageAttachmentError ? error.message : IMAGE_ATTACHMENT_ERRORS.unreadable })
    }
  }

  return {
    photo: allowed ? (held ?? ownPhoto) : NO_PHOTO,
    pick,
    hold: (attachment: ImageAttachment) => setPhoto({ attachment }),
    drop: () => setPhoto(NO_PHOTO),
  }
}
