/*
 * Decides whether a picked file may be uploaded for its purpose, and holds the photo dock's texts.
 * The tables are keyed by purpose, so a new `PhotoPurpose` fails to compile until each has an
 * entry.
 */
import { toPersianDigits } from '@/core/digits'
import { LOGO_TYPES, PICTURE_MAX_BYTES } from '@/features/public-page/workspace-online'
import type { PhotoPurpose } from '../model/photo-request'

const MEGABYTE = 1024 * 1024

export const PHOTO_PURPOSE_LABEL = {
  hero: 'عکس اصلی صفحه',
  logo: 'لوگو',
  gallery: 'گالری صفحه',
} satisfies Record<PhotoPurpose, string>

/** Also the file picker's list, in this order. */
export const PHOTO_ALLOWED_TYPES = {
  hero: ['image/jpeg', 'image/jpg', 'image/png', 'image/gif', 'image/webp'],
  logo: LOGO_TYPES,
  gallery: LOGO_TYPES,
} satisfies Record<PhotoPurpose, string[]>

/** Sent as the owner's message once the picture is in place. */
export const PHOTO_DONE_TEXT = {
  hero: 'عکس اصلی ثبت شد',
  logo: 'لوگو ثبت شد',
  gallery: 'عکس به گالری اضافه شد',
} satisfies Record<PhotoPurpose, string>

/**
 * Serves both as the button's label and as the message sent when it is pressed.
 */
export const PHOTO_LATER_TEXT = 'بعداً'

export const PHOTO_COPY = {
  choose: 'انتخاب عکس',
  uploading: 'در حال بارگذاری…',
  failed: 'عکس بارگذاری نشد. دوباره امتحان کنید.',
  wrongHeroType: 'این فایل عکس نیست. JPEG، PNG، GIF یا WebP انتخاب کنید.',
  wrongType: 'این فایل عکس نیست. JPEG، PNG یا WebP انتخاب کنید.',
  // The limit of ten megabytes is written out in the sentence, so it has to be changed together
  // with `PICTURE_MAX_BYTES`.
  tooLarge: (megabytes: number) => `این عکس ${toPersianDigits(megabytes)} مگابایت است. عکسی تا ۱۰ مگابایت انتخاب کنید.`,
}

/**
 * Returns the sentence to show, or null when the file may be uploaded. The type is the one the
 * browser reports; the content is not read.
 */
export function photoFileProblem(purpose: PhotoPurpose, { type, size }: Pick<File, 'type' | 'size'>) {
  if (!PHOTO_ALLOWED_TYPES[purpose].includes(type)) {
    return purpose === 'hero' ? PHOTO_COPY.wrongHeroType : PHOTO_COPY.wrongType
  }
  // Rounds up, so that a file one byte over 10 MB is called 11 and not the very size that is
  // allowed.
  return size > PICTURE_MAX_BYTES ? PHOTO_COPY.tooLarge(Math.ceil(size / MEGABYTE)) : null
}

/** The uploads word their failures in Persian; the browser and the storage do not. */
export const photoFailureText = (failure: unknown) =>
  failure instanceof Error && /^\p{Script=Arabic}/u.test(failure.message) ? failure.message : PHOTO_COPY.failed
