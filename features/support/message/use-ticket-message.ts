/*
 * Joins a text and its images into one draft, from which a form reads flags and the body to send.
 */
import { useState } from 'react'
import type { ImageAttachment } from '../image-attachment'
import { SUPPORT_BODY_MAX, SUPPORT_BODY_MIN } from '../support-limits'
import type { SupportTicketReplyBody } from '../support-tickets-api'
import { useTicketImages } from './use-ticket-images'

export type TicketMessageDraft = ReturnType<typeof useTicketMessage>

/** The text and the images of a request or a reply while it is being written. */
export function useTicketMessage(firstText = '', firstImages: ImageAttachment[] = []) {
  // Cut here because a text field's `maxLength` limits typing, not a value set by code.
  const [text, setText] = useState(firstText.slice(0, SUPPORT_BODY_MAX))
  const images = useTicketImages(firstImages)
  const body = text.trim()
  const hasImages = images.images.length > 0
  const isTooShort = body.length < SUPPORT_BODY_MIN

  return {
    text,
    setText,
    images,
    isTooShort,
    isEmpty: !body && !hasImages,
    isReady: !isTooShort && !images.isPreparing,
    // Spreading `false` adds nothing, so without images the body has no `images` key at all.
    toBody: (): SupportTicketReplyBody => ({ body, ...(hasImages && { images: images.dataUrls() }) }),
    clear() {
      setText('')
      images.clear()
    },
  }
}
