import { decodePicture, drawPicture, encodeCanvas, type PictureType } from '@/core/picture-canvas'

export interface ImageCompressionOptions {
  maxSide: number
  type: PictureType
  /** A JPEG gives up quality to get below this; one that is still larger at the lowest quality is sent as it is. */
  targetBytes?: number
}

// Customers open the page on mobile data, and a gallery brings twenty photos.
export const HERO_IMAGE_COMPRESSION_OPTIONS: ImageCompressionOptions = {
  maxSide: 1600,
  type: 'image/jpeg',
  targetBytes: 500_000,
}
export const GALLERY_IMAGE_COMPRESSION_OPTIONS: ImageCompressionOptions = {
  maxSide: 1440,
  type: 'image/jpeg',
  targetBytes: 350_000,
}
/** PNG, which keeps the transparency. */
export const LOGO_IMAGE_COMPRESSION_OPTIONS: ImageCompressionOptions = { maxSide: 512, type: 'image/png' }

const BEST_QUALITY = 0.88
const LOWER_QUALITIES = [0.8, 0.7, 0.6]
const EXTENSIONS = { 'image/jpeg': 'jpg', 'image/png': 'png' } satisfies Record<PictureType, string>

/**
 * The picture drawn anew, upright and within the options; its bytes, type and name agree. Drawing also drops the
 * metadata, in which a phone notes where the photo was taken.
 */
export async function compressImage(
  file: File,
  { maxSide, type, targetBytes = Number.POSITIVE_INFINITY }: ImageCompressionOptions,
) {
  const picture = await decodePicture(file)
  try {
    const canvas = drawPicture(picture, { maxSide, type })
    let bytes = await encodeCanvas(canvas, type, BEST_QUALITY)
    for (const quality of LOWER_QUALITIES) {
      if (bytes.size > targetBytes) bytes = await encodeCanvas(canvas, type, quality)
    }
    return new File([bytes], `${file.name.replace(/\.\w+$/, '') || 'image'}.${EXTENSIONS[type]}`, { type })
  } finally {
    picture.release?.()
  }
}
