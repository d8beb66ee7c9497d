/*
 * Fetches one attachment as a blob through the API and shows it in a box of fixed width, as a
 * skeleton, a failure text or a link that opens the picture in a new tab.
 */
import { useFetchedImage } from '@/core/use-fetched-image'
import { Skeleton } from '@/kit/feedback/skeleton'
import { SUPPORT_COPY } from '../support-copy'
import type { SupportTicketAttachment } from '../support-ticket'
import { supportTicketsApi } from '../support-tickets-api'

const ATTACHMENT_COPY = { alt: 'عکس پیوست' }

interface TicketAttachmentImageProps {
  workspaceId: string
  ticketId: string
  attachment: SupportTicketAttachment
}

export function TicketAttachmentImage({ workspaceId, ticketId, attachment }: TicketAttachmentImageProps) {
  const { id, width, height } = attachment
  // The API function uses no `this`, so it can be handed over bare, and its reference stays the
  // same between renders. markBroken covers bytes that arrived but that the browser cannot draw as
  // an image.
  const { image, markBroken } = useFetchedImage(supportTicketsApi.attachment, workspaceId, ticketId, id)

  // An 800 by 600 picture gets the ratio 800 / 600; if either side is zero, 4 / 3 is used.
  return (
    // The same box in every state, so that the thread does not jump as its images arrive.
    <div className="relative w-40" style={{ aspectRatio: width > 0 && height > 0 ? `${width} / ${height}` : '4 / 3' }}>
      {image.status === 'loading' && <Skeleton className="absolute inset-0" />}
      {image.status === 'failed' && (
        <p className="grid size-full place-items-center rounded-lg bg-sunken text-caption text-ink-2">
          {SUPPORT_COPY.imageFailed}
        </p>
      )}
      {image.status === 'ready' && (
        <a
          href={image.url}
          target="_blank"
          rel="noopener noreferrer"
          className="absolute inset-0 overflow-hidden rounded-lg border"
        >
          <img src={image.url} alt={ATTACHMENT_COPY.alt} onError={markBroken} className="size-full object-cover" />
        </a>
      )}
    </div>
  )
}
