/*
 * Checks the readers that turn server answers into tickets, lists and cards, and the wording
 * derived from them. Most cases feed in malformed data and expect a usable default or an omitted
 * entry instead of an exception.
 */
import { expect, test } from 'vitest'
import { faCount } from '@/features/assistant/model/fa-count'
import { problemBannerText, SUPPORT_COPY, ticketAuthorLabel } from './support-copy'
import {
  isAmong,
  normalizeTicketList,
  parseSupportTicketPart,
  supportTicketCardView,
  ticketFromResponse,
} from './support-ticket'

/**
 * The assertion holds because the id is given; a ticket is null only without a usable one.
 */
const ticketWith = (fields: object) => ticketFromResponse({ id: 't1', ...fields })!

// Fractions are cut off, digits gain the prefix with their leading zeros kept, and other text
// stays as it is.
test.each([
  [42.9, 'V-42'],
  [' 0042 ', 'V-0042'],
  ['ABC-7', 'ABC-7'],
  [undefined, ''],
])('the number %j reads %j', (number, text) => expect(ticketWith({ number }).number).toBe(text))

test("a thread leaves out the team's own notes and whatever is empty, and fills in what is malformed", () => {
  // Four of the five messages drop out: the internal note, the blank one whose attachment has no
  // id, the one with a numeric id, and the null. The picture stays although it has no text.
  const ticket = ticketFromResponse({
    ticket: {
      id: ' t1 ',
      status: 'RESOLVED',
      rating: 'UP',
      dismissedAt: ' ',
      canReply: 'true',
      filedBy: { isMe: 0 },
      messages: [
        { id: 'note', author: 'team', body: 'برای خودمان', internal: true },
        { id: 'blank', body: ' ', attachments: [{ width: 5 }] },
        { id: 7, body: 'سلام' },
        null,
        { id: 'picture', attachments: [{ id: 'a1', mime: 'image/gif', width: '640', height: -5 }] },
      ],
    },
  })
  // Values are compared strictly: the upper-case status and rating match nothing, the string
  // 'true' grants no reply, and 0 is not the false that would make it a colleague's request.
  expect(ticket).toMatchObject({
    id: 't1',
    status: 'submitted',
    rating: null,
    canReply: false,
    filedBy: { isMe: true },
  })
  expect(ticket).not.toHaveProperty('dismissed')
  expect(ticket?.messages).toMatchObject([
    { id: 'picture', author: 'system', body: '', attachments: [{ mime: 'image/jpeg', width: 640, height: 0 }] },
  ])
  expect([ticketFromResponse({ id: 1 }), ticketFromResponse(null)]).toEqual([null, null])
})

// The stored attachment has 3 bytes. The first data URL also carries 3, the second 4, and the last
// case already fails on the number of pictures.
test.each([
  ['the picture that was sent', ['data:image/jpeg;base64,QUJD'], true],
  ['another that took its place', ['data:image/jpeg;base64,QUJDRA=='], false],
  ['none', [], false],
])('a message with a picture has arrived if it is now to go with %s: %s', (_, images, arrived) => {
  const { messages } = ticketWith({ messages: [{ id: 'm1', body: 'سلام', attachments: [{ id: 'a1', bytes: 3 }] }] })
  expect(isAmong(messages, { body: 'سلام', images })).toBe(arrived)
})

/**
 * Only `a` and `d` survive: `b` is a draft and the third id is not text.
 */
const LISTED = [{ id: 'a' }, { id: 'b', status: 'draft' }, { id: 3 }, { id: 'd', status: 'resolved' }]

// An open count of 2.7 is rounded down, while -1 is ignored and the tickets that are not resolved
// are counted instead.
test.each([
  [LISTED, ['a', 'd'], 1],
  [{ tickets: LISTED, openCount: 2.7 }, ['a', 'd'], 2],
  [{ tickets: LISTED, openCount: -1 }, ['a', 'd'], 1],
  ['<html>', [], 0],
])('list answer %# holds %j, %i open', (answer, ids, openCount) => {
  const list = normalizeTicketList(answer)
  expect([list.tickets.map(({ id }) => id), list.openCount]).toEqual([ids, openCount])
})

test.each([
  [{ notFound: true, dismissedHere: true }, 'hidden'],
  [{ ticket: ticketWith({ status: 'draft', dismissedAt: '1405-08-18T10:00' }) }, 'dismissed'],
  [{ ticket: ticketWith({ status: 'waiting_owner' }) }, 'submitted'],
  [{}, 'draft'],
])("the assistant's card of a drafted request, case %#, is %s", (facts, view) => {
  // An unrecognised state is read as a draft, which the last case relies on.
  const part = parseSupportTicketPart({ id: 'p1', ticketId: 't1', state: 'unknown' })!
  expect(supportTicketCardView({ part, ticket: null, notFound: false, dismissedHere: false, ...facts })).toBe(view)
})

test.each([
  ['open', 1, 'داریم رویش کار'],
  ['open', 3, '۲ نفر دیگر'],
  ['fixed', 3, 'برطرف شده'],
] as const)('a problem that is %s with %i requests says "%s"', (status, linkedCount, words) =>
  expect(problemBannerText({ title: '', status, linkedCount }, faCount)).toContain(words),
)

// The first label belongs to the viewer's own request, where the name is ignored.
test("only a colleague's request names who wrote in it", () => {
  const labels = [true, false].map((isMine) => ticketAuthorLabel({ author: 'owner', authorName: 'سارا' }, isMine))
  expect(labels).toEqual([SUPPORT_COPY.you, 'سارا'])
})
