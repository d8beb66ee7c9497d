/*
 * Turns a picked file into a JPEG data URL within a byte budget, plus a small thumbnail. Type and
 * size are checked first, then the file is decoded once and both images are encoded from that one
 * picture. Each encoding walks down a list of qualities and then shrinks the canvas, until a
 * result fits or the passes run out. The decoded picture is released at the end, whatever the
 * outcome.
 */
import { decodePicture, drawPicture, encodeCanvas, type Picture } from '@/core/picture-canvas'
import { type ImageAttachment, ImageAttachmentError } from './image-attachment'

interface Budget {
  maxSide: number
  targetBytes: number
  /** JPEG qualities, best first. */
  qualities: number[]
}

const MAIN_IMAGE: Budget = { maxSide: 1600, targetBytes: 1_400_000, qualities: [0.86, 0.78, 0.7, 0.6, 0.5] }
const THUMBNAIL: Budget = { maxSide: 320, targetBytes: 60_000, qualities: [0.72, 0.6, 0.5, 0.4] }
/**
 * With a side of 1600 the passes use 1600, 1280, 1024 and 819 pixels.
 */
const PASSES = 4
const SHRINK_PER_PASS = 0.8
const LARGEST_FILE_BYTES = 30 * 1024 * 1024

// Some Android pickers hand a file over without a type.
const isImage = ({ type, name }: File) =>
  type ? type.startsWith('image/') : /\.(jpe?g|png|webp|hei[cf]|gif|bmp)$/i.test(name)

const isHeic = ({ type, name }: File) => /^image\/hei[cf]/i.test(type) || /\.hei[cf]$/i.test(name)

const decode = (file: File) =>
  decodePicture(file).catch(() => {
    // The decoder's own error is dropped; a HEIC file gets its own code, recognised by type or by
    // name.
    throw new ImageAttachmentError(isHeic(file) ? 'heic_unsupported' : 'unreadable')
  })

const dataUrlOf = (jpeg: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result))
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(jpeg)
  })

/** Gives up quality before size: the text in a screenshot survives the first and not the second. */
async function encodeWithin({ maxSide, targetBytes, qualities }: Budget, image: Picture) {
  for (let pass = 0, side = maxSide; pass < PASSES; pass++, side = Math.round(side * SHRINK_PER_PASS)) {
    const canvas = drawPicture(image, { maxSide: side, type: 'image/jpeg' })
    for (const quality of qualities) {
      const jpeg = await encodeCanvas(canvas, 'image/jpeg', quality)
      // A blob of exactly the target size is accepted.
      if (jpeg.size > targetBytes) continue
      return { dataUrl: await dataUrlOf(jpeg), width: canvas.width, height: canvas.height, bytes: jpeg.size }
    }
  }
  throw new ImageAttachmentError('too_large')
}

/** An upright JPEG of the file within a byte target, and its thumbnail. Fails with an `ImageAttachmentError` only. */
export async function prepareImageAttachment(
  file: File,
  { maxSide = MAIN_IMAGE.maxSide, targetBytes = MAIN_IMAGE.targetBytes } = {},
): Promise<ImageAttachment> {
  // Both checks come before decoding, so a refused file costs no decoding and leaves nothing to
  // release.
  if (!isImage(file)) throw new ImageAttachmentError('not_image')
  if (file.size > LARGEST_FILE_BYTES) throw new ImageAttachmentError('too_large')

  const image = await decode(file)
  try {
    const main = await encodeWithin({ ...MAIN_IMAGE, maxSide, targetBytes }, image)
    const thumbnail = await encodeWithin(THUMBNAIL, image)
    return { ...main, thumbnailDataUrl: thumbnail.dataUrl, sourceName: file.name }
  } catch (error) {
    // A `too_large` from the encoding keeps its code; a failure of the canvas or the file reader
    // becomes `unreadable`.
    throw error instanceof ImageAttachmentError ? error : new ImageAttachmentError('unreadable')
  } finally {
    image.release?.()
  }
}
