import { useState } from 'react'
import { SUPPORT_BODY_MAX, SUPPORT_BODY_MIN } from '../support-limits'
import type { SupportTicketReplyBody } from '../support-tickets-api'
import { useTicketImages } from './use-ticket-images'

/** The text and the images of a request or a reply while it is being written. */
export function useTicketMessage(firstText = '') {
  const [text, setText] = useState(firstText.slice(0, SUPPORT_BODY_MAX))
  const images = useTicketImages()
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
    toBody: (): SupportTicketReplyBody => ({ body, ...(hasImages && { images: images.dataUrls() }) }),
    clear() {
      setText('')
      images.clear()
    },
  }
}
