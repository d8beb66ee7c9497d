import { apiClient, SILENT } from '@/core/api/api-client'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { restPath } from '@/core/api/rest-path'
import type { TicketSource } from './support-paths'
import { normalizeTicketList, type TicketRatingValue, ticketFromResponse } from './support-ticket'

/** Tells the support team where a request comes from. */
export interface NewTicketContext {
  route?: string
  sentryEventId?: string
  userAgent?: string
  appVersion?: string
  appLog?: string
}

export interface SupportTicketReplyBody {
  body: string
  /** JPEG data URLs; left out when there are none. */
  images?: string[]
}

export interface SupportTicketCreateBody extends SupportTicketReplyBody {
  source: TicketSource
  context: NewTicketContext
}

/** Three photos take their time on a phone's uplink. */
const WITH_IMAGES = { ...SILENT, timeout: 60_000 }

const ticketsPath = (workspaceId: string) => restPath`/workspaces/${workspaceId}/support-tickets`
const ticketPath = (workspaceId: string, ticketId: string) => ticketsPath(workspaceId) + restPath`/${ticketId}`

const uncached = () => ({ ...SILENT, params: { _fresh: Date.now() } })

function requireTicket(answer: unknown) {
  const ticket = ticketFromResponse(answer)
  if (!ticket) throw new Error('Support ticket answer without a ticket')
  return ticket
}

/** Every request is silent: the screens tell of a failure in place. */
export const supportTicketsApi = {
  list: async (workspaceId: string) => normalizeTicketList(await apiClient.get(ticketsPath(workspaceId), uncached())),

  /** Reading a thread takes its unread mark away. */
  get: async (workspaceId: string, ticketId: string) =>
    requireTicket(await apiClient.get(ticketPath(workspaceId, ticketId), uncached())),

  create: async (workspaceId: string, body: SupportTicketCreateBody, idempotencyKey: string) =>
    requireTicket(
      await apiClient.post(ticketsPath(workspaceId), body, withIdempotencyKey(WITH_IMAGES, idempotencyKey)),
    ),

  reply: async (workspaceId: string, ticketId: string, body: SupportTicketReplyBody) =>
    requireTicket(await apiClient.post(`${ticketPath(workspaceId, ticketId)}/messages`, body, WITH_IMAGES)),

  /** Sends a draft of the assistant's to the support team. */
  submit: async (workspaceId: string, ticketId: string) =>
    requireTicket(await apiClient.post(`${ticketPath(workspaceId, ticketId)}/submit`, undefined, SILENT)),

  async dismiss(workspaceId: string, ticketId: string) {
    await apiClient.post(`${ticketPath(workspaceId, ticketId)}/dismiss`, undefined, SILENT)
  },

  rate: async (workspaceId: string, ticketId: string, rating: TicketRatingValue) =>
    requireTicket(await apiClient.post(`${ticketPath(workspaceId, ticketId)}/rating`, { rating }, SILENT)),

  attachment: async (workspaceId: string, ticketId: string, attachmentId: string, signal?: AbortSignal) =>
    apiClient.getBlob(ticketPath(workspaceId, ticketId) + restPath`/attachments/${attachmentId}`, {
      ...SILENT,
      signal,
    }),
}
