import { compressImage } from '../compress-image'

/** Enough to zoom into, and little enough for a cheap phone to drag about. */
const MAX_SIDE = 2560

/** A still, upright picture of a handy size. Only a JPEG is sure to have no transparency that must be kept. */
export const normalizeImageForCrop = (file: File) =>
  compressImage(file, { maxSide: MAX_SIDE, type: /jpe?g$/.test(file.type) ? 'image/jpeg' : 'image/png' })
