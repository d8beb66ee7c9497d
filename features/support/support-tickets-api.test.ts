/*
 * Runs replies through a fake server and checks how each failure is worded for the screen and
 * whether it counts as a missing ticket.
 */
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { SUPPORT_COPY } from './support-copy'
import { isTicketNotFound, sendFailureText } from './support-errors'
import { supportTicketsApi } from './support-tickets-api'

const REPLY = 'POST /workspaces/w1/support-tickets/:id/messages'
/**
 * Turns the rejection into a value the tests can inspect; a reply that succeeds gives null. The
 * slash in the ticket id shows whether the path escapes it.
 */
const failedReply = () =>
  supportTicketsApi.reply('w1', 'a/b', { body: 'سلام' }).then(
    () => null,
    (error) => error,
  )

test('a success without a ticket is a failure, told in the words of the screen', async () => {
  signInAs()
  fakeServer().answer(REPLY, {})
  expect(sendFailureText(await failedReply(), SUPPORT_COPY.replyFailed)).toBe(SUPPORT_COPY.replyFailed)
  expect(fakeServer().sent(REPLY)[0]?.path).toContain('/a%2Fb/')
})

// Either sign is enough for a missing ticket: the code under status 400, or status 404 with an
// unrelated code.
test.each([
  [409, 'TICKET_LIMIT', 'برای امروز بس است.', 'برای امروز بس است.', false],
  [403, 'SUPPORT_SESSION_BLOCKED', 'نه.', SUPPORT_COPY.supportSessionBlocked, false],
  [400, 'TICKET_NOT_FOUND', 'Gone', expect.not.stringContaining('Gone'), true],
  [404, 'UNKNOWN_ERROR', 'نیست.', 'نیست.', true],
])('a refusal with %i %s', async (status, code, message, shown, isNotFound) => {
  signInAs()
  fakeServer().refuse(REPLY, status, code, { message })
  const error = await failedReply()
  expect([sendFailureText(error, SUPPORT_COPY.replyFailed), isTicketNotFound(error)]).toEqual([shown, isNotFound])
})
