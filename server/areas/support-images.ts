import { z } from 'zod'
import { SUPPORT_MAX_IMAGES, supportImagesFit } from '@/features/support/support-limits'

const IMAGES_COPY = {
  notJpeg: 'یکی از عکس‌ها باز نشد؛ عکس دیگری بفرستید.',
  tooMany: 'بیشتر از سه عکس نمی‌شود فرستاد.',
  tooLarge: 'حجم عکس‌ها زیاد است.',
}

const JPEG_PREFIX = 'data:image/jpeg;base64,'
const START_OF_IMAGE = 0xffd8
/** Baseline, extended and progressive. */
const FRAME_MARKERS = [0xffc0, 0xffc1, 0xffc2]
const FRAME_HEAD_BYTES = 9

/** Walks the segments up to the frame header, which holds the size. Null for whatever is not a JPEG. */
function readJpeg(dataUrl: string) {
  const content = Buffer.from(dataUrl.startsWith(JPEG_PREFIX) ? dataUrl.slice(JPEG_PREFIX.length) : '', 'base64')
  if (content.length < 2 || content.readUInt16BE(0) !== START_OF_IMAGE) return null
  for (let at = 2; at + FRAME_HEAD_BYTES <= content.length; at += 2 + content.readUInt16BE(at + 2)) {
    if (!FRAME_MARKERS.includes(content.readUInt16BE(at))) continue
    const size = { height: content.readUInt16BE(at + 5), width: content.readUInt16BE(at + 7) }
    return { mime: 'image/jpeg', ...size, content } as const
  }
  return null
}

/** The images of one message: JPEG data URLs, read into their bytes and sizes. */
export const imagesField = z
  .array(z.string())
  .max(SUPPORT_MAX_IMAGES, IMAGES_COPY.tooMany)
  .refine(supportImagesFit, IMAGES_COPY.tooLarge)
  .refine((dataUrls) => dataUrls.every(readJpeg), IMAGES_COPY.notJpeg)
  .transform((dataUrls) => dataUrls.flatMap((dataUrl) => readJpeg(dataUrl) ?? []))
  .default([])
