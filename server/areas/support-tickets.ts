/*
 * Lets a business file support requests, follow their threads, reply, rate the outcome, and send
 * or dismiss drafts. Handlers check the session, the status and the daily limit first, then build
 * a changed copy of the ticket and pass it to saveThread, which stores it and answers with the
 * whole thread. A ticket's status decides what is possible: drafts stay out of the list, open ones
 * take replies, and resolved ones can be rated for a week. The support team's commands act on the
 * same records.
 */
import { z } from 'zod'
import { DAY_MS } from '@/core/dates/jalali'
import { instantToWire, instantToWireDay } from '@/core/dates/tehran'
import { toPersianDigits } from '@/core/digits'
import { SUPPORT_COPY } from '@/features/support/support-copy'
import {
  ERROR_EVENT_ID,
  SUPPORT_APP_LOG_MAX,
  SUPPORT_BODY_MAX,
  SUPPORT_BODY_MIN,
  SUPPORT_USER_AGENT_MAX,
} from '@/features/support/support-limits'
import type { SupportTicket, SupportTicketSummary } from '@/features/support/support-ticket'
import { ok, PLATFORM_COPY, refuse } from '../platform/answers'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import type { Stored } from '../platform/store'
import { members, personOf } from '../records/members'
import {
  attachmentBlobKey,
  newTicket,
  storeAttachment,
  type Ticket,
  tickets,
  withMessage,
} from '../records/support-tickets'
import { imagesField } from './support-images'
import { answerTicketCommand, linkTicketProblemCommand, resolveTicketCommand } from './support-team'

const DAILY_TICKETS = 5
const RATED_WITHIN_MS = 7 * DAY_MS
const TITLE_LENGTH = 60
const PREVIEW_LENGTH = 120

const TICKETS_COPY = {
  limit: `امروز ${toPersianDigits(DAILY_TICKETS)} درخواست ثبت کرده‌اید. فردا دوباره امتحان کنید یا در یکی از درخواست‌های باز بنویسید.`,
  notRatable: 'برای این درخواست نمی‌شود نظر ثبت کرد.',
  alreadySent: 'این درخواست برای تیم پشتیبانی فرستاده شده است.',
}

const messageBody = z.object({
  body: z.string().trim().min(SUPPORT_BODY_MIN, SUPPORT_COPY.bodyTooShort).max(SUPPORT_BODY_MAX),
  images: imagesField,
})

/**
 * Every part of the context is optional, and none at all is read as an empty object, so a plain
 * form need not send it.
 */
const requestBody = messageBody.extend({
  source: z.enum(['form', 'error_page']).default('form'),
  context: z
    .object({
      route: z.string().max(2000),
      sentryEventId: z.string().regex(ERROR_EVENT_ID),
      userAgent: z.string().max(SUPPORT_USER_AGENT_MAX),
      appVersion: z.string().max(500),
      appLog: z.string().max(SUPPORT_APP_LOG_MAX),
    })
    .partial()
    .default({}),
})

/** On one line, and cut after a whole word. */
function excerptOf(text: string, length: number) {
  const line = text.replace(/\s+/g, ' ').trim()
  return line.length <= length ? line : `${line.slice(0, length).replace(/ \S*$/, '')}…`
}

/**
 * Only the first line counts. The body arrives trimmed, so that line is not blank.
 */
const titleOf = (text: string) => excerptOf(text.split('\n', 1).join(), TITLE_LENGTH)

/**
 * Open covers everything between sent and resolved, whichever side has the turn.
 */
const isOpen = ({ status }: Ticket) => status !== 'draft' && status !== 'resolved'

/**
 * The week runs from resolvedAt; at exactly seven days it is over.
 */
const canRate = ({ resolvedAt }: Ticket, now: number) => resolvedAt !== null && now - resolvedAt < RATED_WITHIN_MS

/** Not the record's own stamp, which also moves when the thread is read. */
const lastActiveAt = ({ messages, createdAt }: Stored<Ticket>) => messages.at(-1)?.createdAt ?? createdAt

/**
 * The list and the thread share this summary. With no messages, as in a draft, the last message is
 * null and the time of creation stands in as the last activity.
 */
function summaryOf(ticket: Stored<Ticket>): SupportTicketSummary {
  const { id, title, status, category, source, unreadForOwner } = ticket
  const last = ticket.messages.at(-1)
  const updatedAt = instantToWire(lastActiveAt(ticket))
  return {
    id,
    number: String(ticket.number),
    title,
    status,
    category,
    source,
    createdAt: instantToWire(ticket.createdAt),
    updatedAt,
    lastMessage: last
      ? { author: last.author, preview: excerptOf(last.body, PREVIEW_LENGTH), createdAt: updatedAt }
      : null,
    unreadForOwner,
  }
}

function threadAnswer({ store, member, now }: WorkspaceContext, ticket: Stored<Ticket>) {
  // Null for a message without a member behind it, and also for a member whose full name is empty.
  const nameOf = (memberId: string | null) =>
    (memberId && personOf(store, store.linked(members, memberId)).fullName) || null
  const thread: SupportTicket = {
    ...summaryOf(ticket),
    summary: ticket.summary,
    messages: ticket.messages.map(({ memberId, createdAt, ...message }) => ({
      ...message,
      authorName: nameOf(memberId),
      createdAt: instantToWire(createdAt),
    })),
    problem: ticket.problem,
    canReply: isOpen(ticket),
    canRate: canRate(ticket, now),
    rating: ticket.rating,
    filedBy: { name: nameOf(ticket.filedByMemberId), isMe: ticket.filedByMemberId === member.id },
  }
  // The dismissal time is added outside the SupportTicket shape, as a wire time or null.
  return ok({ ticket: { ...thread, dismissedAt: ticket.dismissedAt && instantToWire(ticket.dismissedAt) } })
}

/**
 * Answers from what the store returned, so the client sees the record as it was saved.
 */
const saveThread = (context: WorkspaceContext, ticket: Ticket) =>
  threadAnswer(context, context.store.put(tickets, ticket))

/** The support team, signed in as the owner, would be writing to itself in her name. */
function requireOwnSession({ session }: WorkspaceContext) {
  if (session.supportUntil !== null) refuse(403, 'SUPPORT_SESSION_BLOCKED', SUPPORT_COPY.supportSessionBlocked)
}

function requireRoomToday({ store, workspace, now }: WorkspaceContext) {
  // The limit follows calendar days and not the last 24 hours: a request sent late in the evening
  // no longer counts after midnight.
  const today = instantToWireDay(now)
  // Drafts have no submittedAt and take no room until they are sent.
  const filed = store
    .list(tickets, { workspaceId: workspace.id })
    .filter(({ submittedAt }) => submittedAt !== null && instantToWireDay(submittedAt) === today)
  // Called before the new request is stored, so the fifth of a day passes and the sixth is
  // refused.
  if (filed.length >= DAILY_TICKETS) refuse(409, 'TICKET_LIMIT', TICKETS_COPY.limit)
}

/**
 * Stores the images at once but only returns the ticket with its new message; the caller has to
 * save it. Call it after the checks, so that a refused request stores no images.
 */
function withOwnMessage({ store, member, now }: WorkspaceContext, ticket: Ticket, sent: z.output<typeof messageBody>) {
  const attachments = sent.images.map((image) => storeAttachment(store, image))
  return withMessage(ticket, { author: 'owner', memberId: member.id, body: sent.body, attachments, createdAt: now })
}

const LIST = '/workspaces/:workspaceId/support-tickets'
const ONE = { need: 'member', record: tickets } as const

export const supportTicketsArea: Area = {
  routes: [
    route(`GET ${LIST}`, { need: 'member' }, ({ store, workspace }) => {
      const filed = store.list(tickets, { workspaceId: workspace.id }).filter(({ status }) => status !== 'draft')
      // By last activity, with the higher number first where two moments are equal.
      const newestFirst = filed.toSorted((a, b) => lastActiveAt(b) - lastActiveAt(a) || b.number - a.number)
      return ok({ tickets: newestFirst.map(summaryOf), openCount: filed.filter(isOpen).length })
    }),

    route(`POST ${LIST}`, { need: 'member', keyed: true, body: requestBody }, (context) => {
      const { store, workspace, member, now, body } = context
      // Both checks come before newTicket and the images, so a refusal leaves nothing to undo.
      requireOwnSession(context)
      requireRoomToday(context)
      // Made without messages; the body is added as the first one below, and the ticket is saved
      // once with both.
      const ticket = newTicket(store, {
        workspaceId: workspace.id,
        title: titleOf(body.body),
        category: body.source === 'error_page' ? 'bug' : 'other',
        source: body.source,
        context: body.context,
        filedByMemberId: member.id,
        submittedAt: now,
      })
      return saveThread(context, withOwnMessage(context, ticket, body))
    }),

    route(`GET ${LIST}/:id`, ONE, (context) => {
      const { record, session } = context
      // The support team's own look at the thread is not the business reading it.
      if (!record.unreadForOwner || session.supportUntil !== null) return threadAnswer(context, record)
      // This read writes: opening an unread thread clears its mark for the whole business. Without
      // a mark the branch above answers and nothing is stored.
      return saveThread(context, { ...record, unreadForOwner: false })
    }),

    route(`GET ${LIST}/:id/attachments/:attachmentId`, ONE, ({ store, record, params: { attachmentId } }) => {
      // The id must occur in this ticket's own messages. Otherwise the blob is not even looked up,
      // and the answer is the same 404 as for a missing image.
      const isOwn = record.messages.some(({ attachments }) => attachments.some(({ id }) => id === attachmentId))
      const image = isOwn && store.getBlob(attachmentBlobKey(attachmentId))
      if (!image) refuse(404, 'ATTACHMENT_NOT_FOUND', PLATFORM_COPY.notFound)
      return { status: 200, headers: { 'Content-Type': image.type }, body: image.bytes }
    }),

    route(`POST ${LIST}/:id/messages`, { ...ONE, body: messageBody }, (context) => {
      const { record, body } = context
      requireOwnSession(context)
      if (!isOpen(record)) refuse(409, 'TICKET_CLOSED', SUPPORT_COPY.closedTitle)
      // A reply gives the turn back to the team. A ticket still `submitted` stays so, as nobody
      // has taken it up yet.
      const status = record.status === 'waiting_owner' ? 'in_progress' : record.status
      // The answer is the whole thread, so whatever was unread is on screen now.
      return saveThread(context, { ...withOwnMessage(context, record, body), status, unreadForOwner: false })
    }),

    route(`POST ${LIST}/:id/rating`, { ...ONE, body: z.object({ rating: z.enum(['up', 'down']) }) }, (context) => {
      const { record, body, now } = context
      requireOwnSession(context)
      if (!canRate(record, now)) refuse(409, 'TICKET_NOT_RATABLE', TICKETS_COPY.notRatable)
      // Overwrites an earlier rating, so a person can change their mind within the week.
      return saveThread(context, { ...record, rating: body.rating })
    }),

    route(`POST ${LIST}/:id/submit`, ONE, (context) => {
      const { record, now } = context
      requireOwnSession(context)
      // A repeat after a lost answer finds its work done.
      if (record.status !== 'draft') return threadAnswer(context, record)
      // Checked after the repeat above, so that repeating a sent draft is not refused on a day
      // that is already full.
      requireRoomToday(context)
      // The draft's summary, or its title when there is none, opens the thread, so the team finds
      // a message to read.
      const sent = withMessage(record, { author: 'vorli', body: record.summary ?? record.title, createdAt: now })
      // Sending a dismissed draft brings it back: the dismissal is cleared, and submittedAt makes
      // it count towards today.
      return saveThread(context, { ...sent, status: 'submitted', submittedAt: now, dismissedAt: null })
    }),

    route(`POST ${LIST}/:id/dismiss`, ONE, (context) => {
      const { record, now } = context
      if (record.status !== 'draft') refuse(409, 'TICKET_NOT_DRAFT', TICKETS_COPY.alreadySent)
      // A second dismissal keeps the time of the first.
      return saveThread(context, { ...record, dismissedAt: record.dismissedAt ?? now })
    }),
  ],
  commands: [answerTicketCommand, linkTicketProblemCommand, resolveTicketCommand],
}
