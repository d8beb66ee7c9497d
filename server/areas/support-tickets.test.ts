/*
 * Runs support tickets end to end over the test platform: requests go through HTTP clients for
 * staff, owner and support, while the team's side runs as control commands. The tests cover the
 * life of a request, the daily limit, what a support session may do, and attachments. Time is
 * moved by the platform's control, so limits by day and week are reached without waiting.
 */
import { expect, test } from 'vitest'
import { DAY_MS } from '@/core/dates/jalali'
import { deliveries } from '../records/app-devices'
import { SAMPLE, TICKETS } from '../seed/sample'
import { outcomeOf, testClient, testPlatform } from '../testing'
import { answerTicketCommand, linkTicketProblemCommand, resolveTicketCommand } from './support-team'

const platform = testPlatform()
const LIST = `/workspaces/${SAMPLE.businessA.id}/support-tickets`
const HELLO = { body: 'سلام' }

/** A comment segment, then the frame header of 640 × 480. */
const JPEG = `data:image/jpeg;base64,${Buffer.from('ffd8fffe00040000ffc0000b0801e0028001011100', 'hex').toString('base64')}`

test('a request goes from the staff to the team and back, and is closed and rated', async () => {
  const staff = platform.as(SAMPLE.staff)
  const { ticket } = (await staff.post(LIST, { body: ' تقویم باز نشد\nاز صبح ', images: [JPEG] })).data
  const path = `${LIST}/${ticket.id}`
  // Fetches the list anew on each call, so later checks see the state after the steps between.
  const listed = async () => (await staff.get(LIST)).data
  expect(ticket).toMatchObject({ title: 'تقویم باز نشد', status: 'submitted', filedBy: { isMe: true } })
  expect(ticket.messages[0].attachments).toMatchObject([{ width: 640, height: 480 }])

  await platform.control.run(linkTicketProblemCommand, { others: 2 })
  await platform.control.run(answerTicketCommand, {})
  // The team's answer hands the turn to the business and marks the thread unread.
  expect((await listed()).tickets[0]).toMatchObject({ id: ticket.id, status: 'waiting_owner', unreadForOwner: true })
  // The array must match in length too: one delivery, to the person who filed the request, and
  // none to the owner.
  expect(platform.store.list(deliveries, { type: 'support_answer' })).toMatchObject([
    { accountId: SAMPLE.staff.accountId, url: `/support/${ticket.id}?business=${SAMPLE.businessA.id}` },
  ])
  // Besides checking the answer, this read clears the unread mark, which the next check relies on.
  // The mark belongs to the whole business, so the staff member sees it cleared by the owner.
  expect((await platform.as(SAMPLE.owner).get(path)).data.ticket).toMatchObject({
    filedBy: { name: SAMPLE.staff.fullName, isMe: false },
    problem: { linkedCount: 3 },
  })
  // Matching by the key 0 checks the first ticket without fixing the length of the list.
  expect(await listed()).toMatchObject({ openCount: 3, tickets: { 0: { unreadForOwner: false } } })
  expect((await staff.post(`${path}/messages`, HELLO)).data.ticket.status).toBe('in_progress')
  // A reply has put the request back in progress, and one that is not resolved cannot be rated.
  expect(outcomeOf(await staff.post(`${path}/rating`, { rating: 'up' }))).toBe('409 TICKET_NOT_RATABLE')

  await platform.control.run(resolveTicketCommand, {})
  expect(outcomeOf(await staff.post(`${path}/messages`, HELLO))).toBe('409 TICKET_CLOSED')
  // A rating given does not end the chance to rate; it can be changed until the week is over.
  expect((await staff.post(`${path}/rating`, { rating: 'up' })).data.ticket).toMatchObject({
    rating: 'up',
    canRate: true,
  })
  // Taken up again, it is asked about again.
  await platform.control.run(answerTicketCommand, {})
  await platform.control.run(resolveTicketCommand, {})
  expect((await staff.get(path)).data.ticket).toMatchObject({ rating: null, canRate: true })
  // Seven full days lie just outside the limit, as the age must be less than that.
  await platform.control.advance(7 * DAY_MS)
  expect((await staff.get(path)).data.ticket).toMatchObject({ canRate: false, canReply: false })
})

test("five requests a day, the assistant's drafts among them once they are sent", async () => {
  const owner = platform.as(SAMPLE.owner)
  const draft = `${LIST}/${TICKETS.draft.id}`
  for (let filed = 0; filed < 5; filed++) expect(outcomeOf(await owner.post(LIST, HELLO))).toBe('200')
  expect(outcomeOf(await owner.post(LIST, HELLO))).toBe('409 TICKET_LIMIT')
  // Sending a draft needs room in the same daily count as filing a request.
  expect(outcomeOf(await owner.post(`${draft}/submit`))).toBe('409 TICKET_LIMIT')

  await platform.control.advance(DAY_MS)
  await owner.post(`${draft}/submit`)
  // The second submit succeeds without adding anything: the thread still has a single message.
  expect((await owner.post(`${draft}/submit`)).data.ticket).toMatchObject({ status: 'submitted', messages: [{}] })
  expect(outcomeOf(await owner.post(`${draft}/dismiss`))).toBe('409 TICKET_NOT_DRAFT')
})

test('the support team, signed in as the owner, reads and does not write', async () => {
  const code = await platform.control.supportCode(SAMPLE.businessA.id)
  const { data } = await platform.anonymous.post('/v2/auth/support-login', { code })
  const support = testClient(platform.origin, data.accessToken)
  // Filing, replying and sending a draft are each refused to a support session.
  for (const path of [LIST, `${LIST}/${TICKETS.answered.id}/messages`, `${LIST}/${TICKETS.draft.id}/submit`]) {
    expect(outcomeOf(await support.post(path, HELLO))).toBe('403 SUPPORT_SESSION_BLOCKED')
  }
  // Opening the thread as support must leave it unread for the business, which the list then
  // shows.
  await support.get(`${LIST}/${TICKETS.answered.id}`)
  expect((await support.get(LIST)).data.tickets[0]).toMatchObject({ id: TICKETS.answered.id, unreadForOwner: true })
})

test('only JPEG images are stored, and one is served under its own request alone', async () => {
  const owner = platform.as(SAMPLE.owner)
  // Four images are one too many; the other entry has the JPEG prefix but different content behind
  // it.
  for (const images of [[JPEG, JPEG, JPEG, JPEG], [`data:image/jpeg;base64,${btoa('<svg onload="alert(1)"/>')}`]]) {
    expect(outcomeOf(await owner.post(LIST, { ...HELLO, images }))).toBe('400 VALIDATION_ERROR')
  }
  // The attachment exists, but under another request of the same business, so the path must not
  // find it.
  const elsewhere = `${LIST}/${TICKETS.closed.id}/attachments/${TICKETS.answered.attachmentId}`
  expect(outcomeOf(await owner.get(elsewhere))).toBe('404 ATTACHMENT_NOT_FOUND')
})
