/*
 * Describes a prepared image, names the reasons for refusing a file and words a file's size for
 * display.
 */
import { formatNumberFa } from '@/kit/format/numbers'

/** A picked image, made small enough to travel inside a JSON body. Both data URLs are JPEG. */
export interface ImageAttachment {
  dataUrl: string
  thumbnailDataUrl: string
  width: number
  height: number
  bytes: number
  sourceName: string
}

export const ATTACHMENT_ACCEPT = 'image/*'

export const IMAGE_ATTACHMENT_ERRORS = {
  not_image: 'فقط عکس می‌شود فرستاد (JPG، PNG یا WebP).',
  heic_unsupported: 'این مرورگر عکس HEIC آیفون را باز نمی‌کند؛ اسکرین‌شات بگیرید یا عکس را JPG بفرستید.',
  unreadable: 'این عکس باز نشد؛ عکس دیگری انتخاب کنید.',
  too_large: 'این فایل خیلی بزرگ است؛ عکس کوچک‌تری انتخاب کنید.',
}

const SIZE_LABELS = { megabytes: 'مگابایت', kilobytes: 'کیلوبایت' }

export class ImageAttachmentError extends Error {
  override name = 'ImageAttachmentError'

  /**
   * The code selects the text, so whoever catches this error can show `message` as it is.
   */
  constructor(readonly code: keyof typeof IMAGE_ATTACHMENT_ERRORS) {
    super(IMAGE_ATTACHMENT_ERRORS[code])
  }
}

/**
 * Units are decimal. 2,340,000 bytes become 23.4, rounded to 23, shown as 2.3 megabytes. Below a
 * million it counts whole kilobytes and at least 1, so 200 bytes do not read as zero.
 */
export function formatAttachmentSize(bytes: number): string {
  return bytes >= 1_000_000
    ? `${formatNumberFa(Math.round(bytes / 100_000) / 10)} ${SIZE_LABELS.megabytes}`
    : `${formatNumberFa(Math.max(1, Math.round(bytes / 1000)))} ${SIZE_LABELS.kilobytes}`
}
