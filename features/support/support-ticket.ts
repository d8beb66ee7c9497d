// A support request as the panel knows it, and the readers that make one of the server's answers.
import { readFields, readList, readText } from '@/core/api/read-answer'
import { isRecord } from '@/core/is-record'

/**
 * These lists serve twice: the types below are derived from them, and the readers check incoming
 * values against them. A new value added here is therefore accepted at run time as well.
 */
const TICKET_STATUSES = ['draft', 'submitted', 'in_progress', 'waiting_owner', 'resolved'] as const
const TICKET_CATEGORIES = ['money', 'bug', 'how_to', 'admin_only', 'feature_request', 'other'] as const
const MESSAGE_AUTHORS = ['owner', 'team', 'vorli', 'system'] as const
const ATTACHMENT_TYPES = ['image/jpeg', 'image/png', 'image/webp'] as const
const TICKET_RATINGS = ['up', 'down'] as const

export type TicketStatus = (typeof TICKET_STATUSES)[number]
export type TicketCategory = (typeof TICKET_CATEGORIES)[number]
/** "owner" is anyone in the business, "team" the platform's support team, "vorli" the assistant. */
export type TicketAuthor = (typeof MESSAGE_AUTHORS)[number]
export type TicketRatingValue = (typeof TICKET_RATINGS)[number]

export interface SupportTicketAttachment {
  id: string
  mime: (typeof ATTACHMENT_TYPES)[number]
  /** 0 when unknown, as are `height` and `bytes`. */
  width: number
  height: number
  bytes: number
}

export interface SupportTicketMessage {
  id: string
  author: TicketAuthor
  authorName: string | null
  body: string
  attachments: SupportTicketAttachment[]
  createdAt: string
}

/** A known fault of the platform. */
export interface SupportTicketProblem {
  title: string
  status: 'fixed' | 'open'
  /** The requests about it, this one included. */
  linkedCount: number
}

export interface SupportTicketSummary {
  id: string
  /** "V-42"; empty when it has none. */
  number: string
  title: string
  status: TicketStatus
  category: TicketCategory
  source: string
  createdAt: string
  updatedAt: string
  /**
   * Null when there is no message or its preview is blank.
   */
  lastMessage: { author: TicketAuthor; preview: string; createdAt: string } | null
  unreadForOwner: boolean
}

export interface SupportTicket extends SupportTicketSummary {
  /**
   * Unlike the list entry, the full ticket carries this text; null when the server sent none.
   */
  summary: string | null
  messages: SupportTicketMessage[]
  problem: SupportTicketProblem | null
  canReply: boolean
  canRate: boolean
  rating: TicketRatingValue | null
  filedBy: { name: string | null; isMe: boolean }
  /** The assistant's draft was turned down. */
  dismissed?: true
}

export interface SupportTicketList {
  tickets: SupportTicketSummary[]
  openCount: number
}

/** A request as a part of one of the assistant's messages. */
export interface SupportTicketPart {
  id: string
  ticketId: string
  number: string
  title: string
  summary: string
  category: TicketCategory
  state: 'submitted' | 'draft'
}

/**
 * Gives the number of decoded bytes, since `atob` returns one character per byte. Text without a
 * comma is decoded whole, because `indexOf` then gives -1 and the slice starts at 0. Malformed
 * base64 makes `atob` throw.
 */
const sizeOf = (dataUrl = '') => atob(dataUrl.slice(dataUrl.indexOf(',') + 1)).length

/** Whether a message that was sent has arrived: its answer may have been lost. A picture is known by its size. */
export const isAmong = (messages: SupportTicketMessage[], { body, images = [] }: { body: string; images?: string[] }) =>
  messages.some(
    (message) =>
      message.body === body &&
      message.attachments.length === images.length &&
      message.attachments.every(({ bytes }, place) => !bytes || bytes === sizeOf(images[place])),
  )

/**
 * These limits apply only to the card's part, not to a loaded ticket.
 */
const PART_TITLE_MAX = 160
const PART_SUMMARY_MAX = 1000

/**
 * Blank text becomes an empty string, not null, so callers that need a value test for falsiness.
 */
const trimmed = (value: unknown) => readText(value)?.trim() ?? null

/**
 * Compares strictly and gives undefined for an unknown value, which lets each caller choose its
 * default with `??`.
 */
const oneOf = <Value>(values: readonly Value[], value: unknown) => values.find((known) => known === value)

/**
 * An entry that its reader turns down as null becomes an empty array, which `flatMap` removes, so
 * one bad entry does not spoil the list.
 */
const readEach = <Item>(list: unknown, read: (entry: unknown) => Item | null) =>
  readList(list).flatMap((entry) => read(entry) ?? [])

function positive(value: unknown) {
  // Numeric text counts too: '640' gives 640. Other types, negative numbers, NaN and infinity all
  // end up as 0, which stands for unknown.
  const number = typeof value === 'number' || typeof value === 'string' ? Number(value) : 0
  return Number.isFinite(number) && number > 0 ? number : 0
}

/**
 * 42.9 gives "V-42", ' 0042 ' gives "V-0042", and text that is not all digits, such as "ABC-7", is
 * only trimmed.
 */
function readTicketNumber(value: unknown) {
  if (typeof value === 'number') return Number.isFinite(value) ? `V-${Math.floor(value)}` : ''
  const text = trimmed(value) ?? ''
  return /^\d+$/.test(text) ? `V-${text}` : text
}

const readAuthor = (value: unknown) => oneOf(MESSAGE_AUTHORS, value) ?? 'system'

const readCategory = (value: unknown) => oneOf(TICKET_CATEGORIES, value) ?? 'other'

function readAttachment(value: unknown): SupportTicketAttachment | null {
  const sent = readFields(value)
  const id = trimmed(sent.id)
  // An attachment without an id is dropped, which can leave its message empty and so drop that as
  // well.
  if (!id) return null
  const mime = oneOf(ATTACHMENT_TYPES, sent.mime) ?? 'image/jpeg'
  return { id, mime, width: positive(sent.width), height: positive(sent.height), bytes: positive(sent.bytes) }
}

function readMessage(value: unknown): SupportTicketMessage | null {
  const sent = readFields(value)
  const id = trimmed(sent.id)
  // An internal message is the support team's note to itself.
  if (!id || sent.internal === true) return null
  // The body is kept untrimmed, because `isAmong` compares it exactly with the text that was sent.
  const body = typeof sent.body === 'string' ? sent.body : ''
  const attachments = readEach(sent.attachments, readAttachment)
  // Has to follow the reading of the attachments: a picture without text is a message, but blank
  // text whose attachments were all unusable is not.
  if (!body.trim() && attachments.length === 0) return null
  return {
    id,
    author: readAuthor(sent.author),
    authorName: trimmed(sent.authorName),
    body,
    attachments,
    createdAt: trimmed(sent.createdAt) ?? '',
  }
}

function readProblem(sent: unknown): SupportTicketProblem | null {
  if (!isRecord(sent)) return null
  // Any status other than 'fixed' counts as open, so an unknown one does not claim a repair.
  const status = sent.status === 'fixed' ? 'fixed' : 'open'
  return { title: trimmed(sent.title) ?? '', status, linkedCount: positive(sent.linkedCount) }
}

function readLastMessage(value: unknown): SupportTicketSummary['lastMessage'] {
  const sent = readFields(value)
  const preview = trimmed(sent.preview)
  return preview ? { author: readAuthor(sent.author), preview, createdAt: trimmed(sent.createdAt) ?? '' } : null
}

/**
 * Shared by the list and the full ticket. Only the id is required; the other fields fall back to
 * defaults.
 */
function readSummary(value: unknown): SupportTicketSummary | null {
  const sent = readFields(value)
  const id = trimmed(sent.id)
  if (!id) return null
  // Read ahead of the object because it also stands in for a missing `updatedAt`.
  const createdAt = trimmed(sent.createdAt) ?? ''
  return {
    id,
    number: readTicketNumber(sent.number),
    title: trimmed(sent.title) ?? '',
    status: oneOf(TICKET_STATUSES, sent.status) ?? 'submitted',
    category: readCategory(sent.category),
    source: trimmed(sent.source) ?? 'form',
    createdAt,
    updatedAt: trimmed(sent.updatedAt) ?? createdAt,
    lastMessage: readLastMessage(sent.lastMessage),
    unreadForOwner: sent.unreadForOwner === true,
  }
}

/** Takes the ticket itself, or a record that holds it as `ticket`. */
export function ticketFromResponse(answer: unknown): SupportTicket | null {
  // A `ticket` that is null or absent makes the answer itself the ticket.
  const sent = readFields(readFields(answer).ticket ?? answer)
  const summary = readSummary(sent)
  if (!summary) return null
  const filedBy = readFields(sent.filedBy)
  // Permissions need a literal true, whereas the request counts as the viewer's own unless `isMe`
  // is literally false. `summary` here is the ticket's text and is unrelated to the local record
  // spread above it. `dismissed` is left out entirely when it does not apply, and a non-blank
  // `dismissedAt` is enough to set it.
  return {
    ...summary,
    summary: trimmed(sent.summary),
    messages: readEach(sent.messages, readMessage),
    problem: readProblem(sent.problem),
    canReply: sent.canReply === true,
    canRate: sent.canRate === true,
    rating: oneOf(TICKET_RATINGS, sent.rating) ?? null,
    filedBy: { name: trimmed(filedBy.name), isMe: filedBy.isMe !== false },
    ...((sent.dismissed === true || trimmed(sent.dismissedAt) !== null) && { dismissed: true }),
  }
}

/** Without the drafts, which live in the assistant's chat until they are sent. */
export function normalizeTicketList(answer: unknown): SupportTicketList {
  const sent = readFields(answer)
  // Accepts a bare array as well as a record with `tickets`; anything else gives an empty list.
  const tickets = readEach(sent.tickets ?? answer, readSummary).filter(({ status }) => status !== 'draft')
  // A positive count from the server wins, as it may cover more than the tickets listed. Zero, a
  // negative or a missing count falls back to counting the unresolved tickets here.
  const openCount = positive(sent.openCount) || tickets.filter(({ status }) => status !== 'resolved').length
  return { tickets, openCount: Math.floor(openCount) }
}

export function parseSupportTicketPart(part: unknown): SupportTicketPart | null {
  const sent = readFields(part)
  const id = trimmed(sent.id)
  const ticketId = trimmed(sent.ticketId)
  // Both ids are needed: the part's own and that of the ticket it refers to.
  if (!id || !ticketId) return null
  return {
    id,
    ticketId,
    number: readTicketNumber(sent.number),
    title: (trimmed(sent.title) ?? '').slice(0, PART_TITLE_MAX),
    summary: (trimmed(sent.summary) ?? '').slice(0, PART_SUMMARY_MAX),
    category: readCategory(sent.category),
    state: sent.state === 'submitted' ? 'submitted' : 'draft',
  }
}

/**
 * `ticket` is null as long as none has been loaded, and `dismissedHere` records a refusal that the
 * loaded ticket may not show yet.
 */
interface TicketCardFacts {
  part: SupportTicketPart
  ticket: Pick<SupportTicket, 'status' | 'dismissed'> | null
  notFound: boolean
  dismissedHere: boolean
}

/** The state of the assistant's ticket card. The part is as old as its message, so a loaded ticket outranks it. */
export function supportTicketCardView({ part, ticket, notFound, dismissedHere }: TicketCardFacts) {
  // The order matters: a missing ticket hides the card even if it was dismissed here, and a
  // dismissal outranks whatever status the ticket has.
  if (notFound) return 'hidden'
  if (dismissedHere || ticket?.dismissed) return 'dismissed'
  if (!ticket) return part.state
  // The card knows no later stages, so `in_progress`, `waiting_owner` and `resolved` all show as
  // submitted.
  return ticket.status === 'draft' ? 'draft' : 'submitted'
}
