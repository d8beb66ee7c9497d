// The assistant's request for a picture of the public page.
import { readFields } from '@/core/api/read-answer'
import { oneOf, setFlag, trimmedText, withoutAbsent } from './read-values'

export const PHOTO_PURPOSES = ['hero', 'logo', 'gallery'] as const

export type PhotoPurpose = (typeof PHOTO_PURPOSES)[number]

export const PHOTO_DEFAULT_PROMPTS = {
  hero: 'یک عکس از مجموعه یا کارتان برای بالای صفحه انتخاب کنید.',
  logo: 'لوگوی مجموعه را انتخاب کنید.',
  gallery: 'یک عکس از کارتان برای گالری صفحه انتخاب کنید.',
} satisfies Record<PhotoPurpose, string>

const PROMPT_MAX = 160

export interface PhotoRequestPart {
  id: string
  purpose: PhotoPurpose
  promptFa: string
  answered?: true
}

/** An unknown purpose drops the request: a guess could replace the wrong picture. */
export function parsePhotoRequestPart(value: unknown): PhotoRequestPart | null {
  const sent = readFields(value)
  const id = trimmedText(sent.id)
  const purpose = oneOf(PHOTO_PURPOSES, sent.purpose)
  if (!id || !purpose) return null
  const promptFa = trimmedText(sent.promptFa, PROMPT_MAX) ?? PHOTO_DEFAULT_PROMPTS[purpose]
  return withoutAbsent({ id, purpose, promptFa, answered: setFlag(sent.answered) })
}
