/*
 * Keeps each support conversation as one record with its messages inside, while the bytes of
 * attachments go to the blob store under a key made from their id. `newTicket` fills in what a
 * caller leaves out, and `withMessage` is the single step by which the thread grows. The two team
 * steps build on it and set status, times and flags in the same copy. These three return a changed
 * ticket and store nothing, so a caller has to put the result itself.
 */
import type { TicketSource } from '@/features/support/support-paths'
import type {
  SupportTicketAttachment,
  SupportTicketProblem,
  TicketAuthor,
  TicketCategory,
  TicketRatingValue,
  TicketStatus,
} from '@/features/support/support-ticket'
import { newId } from '../platform/ids'
import { defineKind, type Stamps, type Store } from '../platform/store'

export interface TicketMessage {
  id: string
  author: TicketAuthor
  /** Who in the business wrote it. */
  memberId: string | null
  body: string
  attachments: SupportTicketAttachment[]
  createdAt: number
}

/** A conversation between a business and the platform's support team. */
export interface Ticket {
  workspaceId: string
  /** Counts through all businesses. */
  number: number
  title: string
  status: TicketStatus
  category: TicketCategory
  source: TicketSource | 'assistant'
  /** The assistant's account of the matter. */
  summary: string | null
  /** Where it was written: page, browser, app. For the support team only. */
  context: Record<string, string | undefined>
  filedByMemberId: string
  /** Null for a draft. */
  submittedAt: number | null
  dismissedAt: number | null
  resolvedAt: number | null
  messages: TicketMessage[]
  problem: SupportTicketProblem | null
  rating: TicketRatingValue | null
  unreadForOwner: boolean
}

export const tickets = defineKind<Ticket>('supportTicket', { missing: ['TICKET_NOT_FOUND', 'این درخواست پیدا نشد.'] })

/**
 * Added to the counter that all businesses share: a count of 1 gives ticket 1041.
 */
const NUMBERS_START_AFTER = 1040
const RESOLVED_NOTE = 'تیم پشتیبانی این درخواست را حل‌شده اعلام کرد.'

export const attachmentBlobKey = (attachmentId: string) => `support/${attachmentId}`

/**
 * Stores the bytes at once but returns only the facts, with `bytes` counted from the content. The
 * result still has to be placed in a message's `attachments`. Passing an id fixes the blob key
 * beforehand.
 */
export function storeAttachment(
  store: Store,
  { content, ...facts }: Omit<SupportTicketAttachment, 'id' | 'bytes'> & { content: Uint8Array },
  id = newId(),
): SupportTicketAttachment {
  store.putBlob(attachmentBlobKey(id), facts.mime, content)
  return { id, ...facts, bytes: content.length }
}

export function newTicket(
  store: Store,
  fields: Pick<Ticket, 'workspaceId' | 'title' | 'filedByMemberId' | 'submittedAt'> & Partial<Ticket & Stamps>,
): Ticket {
  // `fields` is spread last, so a status or number given by the caller wins over the one worked
  // out here, though the counter is called all the same. Only a null `submittedAt` makes a draft.
  return {
    number: NUMBERS_START_AFTER + store.next('supportTickets'),
    status: fields.submittedAt === null ? 'draft' : 'submitted',
    category: 'other',
    source: 'form',
    summary: null,
    context: {},
    dismissedAt: null,
    resolvedAt: null,
    messages: [],
    problem: null,
    rating: null,
    unreadForOwner: false,
    ...fields,
  }
}

type NewMessage = Pick<TicketMessage, 'author' | 'body' | 'createdAt'> & Partial<TicketMessage>

/**
 * Appends to a new array and leaves the given ticket alone. The defaults come before `message`, so
 * a caller may bring its own id, member or attachments.
 */
export const withMessage = (ticket: Ticket, message: NewMessage): Ticket => ({
  ...ticket,
  messages: [...ticket.messages, { id: newId(), memberId: null, attachments: [], ...message }],
})

/**
 * An answer also reopens a resolved ticket, so the time of the resolution and the rating given to
 * it are cleared together.
 */
export const answeredByTeam = (ticket: Ticket, body: string, now: number): Ticket => ({
  ...withMessage(ticket, { author: 'team', body, createdAt: now }),
  status: 'waiting_owner',
  resolvedAt: null,
  rating: null,
  unreadForOwner: true,
})

/**
 * `resolvedAt` takes the same time as the system note in the thread. A rating already on the
 * ticket stays.
 */
export const resolvedByTeam = (ticket: Ticket, now: number): Ticket => ({
  ...withMessage(ticket, { author: 'system', body: RESOLVED_NOTE, createdAt: now }),
  status: 'resolved',
  resolvedAt: now,
  unreadForOwner: true,
})
