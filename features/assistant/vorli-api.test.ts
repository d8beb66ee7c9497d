/*
 * Runs the real `agentApi` against a fake server and checks both sides: what a caller gets back
 * and what was sent. The streaming tests go through `ask`, which gathers the events of one message
 * in order. The others cover plan writes and the changes they announce, the reading of lists, and
 * the order of conversations.
 */
import { beforeEach, expect, test } from 'vitest'
import { lastChangeOf } from '@/core/api/changes'
import { eventStream } from '@/testing/event-stream'
import { fakeServer, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { sortAgentSessions } from './use-agent-sessions'
import { agentApi, type StreamMessageOptions } from './vorli-api'
import type { AgentStreamEvent } from './vorli-stream'

const MESSAGES = 'POST /workspace/w1/agent/sessions/s1/messages'
const NOT_CONNECTED = 'به راهنما وصل نشدیم. دوباره امتحان کنید.'

// `void` drops the return value, because Vitest would run a returned function as a cleanup after
// the test.
beforeEach(() => void signInAs())

/**
 * Resolves only when the stream has ended, so the events returned are complete. A refused request
 * rejects here instead.
 */
async function ask(text: string, options?: StreamMessageOptions) {
  const events: AgentStreamEvent[] = []
  await agentApi.streamMessage('w1', 's1', text, (event) => events.push(event), undefined, options)
  return events
}

// Seven of the events sent are odd in some way, and the `done` without content must not end the
// stream. The delta keeps its outer spaces, since pieces are joined into one text, and the error
// without a message gets a Persian one.
test('what cannot be read or is not known is dropped, and the stream goes on', async () => {
  const stream = eventStream()
    .send('weather', { text: 'آفتابی' })
    .send('reaction', ['👍'])
    .send('tool', { name: 'report_internal_issue' })
    .send('plan', { plan: { id: 'p1' } })
    .send('done', {})
    .send('delta', { text: ' سلام ' })
    .send('error', { queued: 'yes' })
    .send('done', { content: '', billing: { charged: true, creditsLeft: 2 } })
  fakeServer().answer(MESSAGES, () => stream.close().response)

  expect(await ask('سلام')).toEqual([
    { type: 'delta', text: ' سلام ' },
    { type: 'error', message: 'جواب راهنما کامل نیامد. دوباره بفرستید.' },
    { type: 'done', content: '', replayed: false, billing: { charged: true, creditsLeft: 2 } },
  ])
})

// 4000 letters pass and 4001 are refused. The query, the hash and the blank title are cut from the
// page, while '//elsewhere' costs the message its whole page, as a browser would read that as
// another host.
test('a message carries its key and only a page of the panel; one letter too many is never sent', async () => {
  fakeServer().answer(MESSAGES, () => eventStream().close().response)
  await ask('a'.repeat(4000), { idempotencyKey: 'k1', page: { path: '/customers?q=0912#top', titleFa: ' ' } })
  await ask('b', { page: { path: '//elsewhere' } })
  await expect(ask('c'.repeat(4001))).rejects.toMatchObject({ code: 'VALIDATION_ERROR' })

  const sent = fakeServer().sent(MESSAGES)
  expect(sent.map(({ body }) => body)).toEqual([
    { content: 'a'.repeat(4000), page: { path: '/customers' } },
    { content: 'b' },
  ])
  expect(sent[0]?.headers.get('Idempotency-Key')).toBe('k1')
})

// The server's own words survive for used-up credits but not for an internal error. A status of
// 200 is no proof of a stream either: a Wi-Fi sign-in page must fail as well.
test.each([
  [() => refusal(402, 'AGENT_CREDITS_EXHAUSTED', { message: 'تمام شد.' }), 402, 'تمام شد.'],
  [() => refusal(500, 'INTERNAL_ERROR', { message: 'Stack overflow' }), 500, NOT_CONNECTED],
  [() => new Response('<html>Sign in to the Wi-Fi</html>'), 200, NOT_CONNECTED],
])('an answer that is no stream fails in Persian, without a toast (%#)', async (answer, statusCode, message) => {
  const toasts = watchErrorToasts()
  fakeServer().answer(MESSAGES, answer)
  await expect(ask('سلام')).rejects.toMatchObject({ name: 'AppError', statusCode, message })
  expect(await toasts()).toEqual([])
})

// Both actions get the same answer, so only the call itself can explain why cancelling leaves the
// calendar's mark alone and approving moves it. The empty step lists must vanish from the body.
test('a plan that changes the hours tells the calendar, unless it is cancelled', async () => {
  const steps = [{ id: 'a', status: 'pending', op: 'working_hours.set_week' }]
  fakeServer().answer('POST /workspace/w1/agent/plans/p1/:action', {
    plan: { id: 'p1', hash: 'h', status: 'approved', steps },
  })
  const lastChange = () => lastChangeOf(['working-hours'])
  const before = lastChange()
  await agentApi.cancelPlan('w1', 'p1')
  expect(lastChange()).toBe(before)
  await agentApi.approvePlan('w1', 'p1', { hash: 'h', stepIds: [], skipStepIds: [] })
  expect(lastChange()).toBeGreaterThan(before)
  expect(fakeServer().sent().at(-1)?.body).toEqual({ hash: 'h' })
})

// The entry with a blank id and the suggestion without a prompt are dropped. An unusable link
// costs a suggestion only its link, not its place in the list.
test('the activity and the suggestions are read from a second envelope, without what is unusable', async () => {
  const elsewhere = { titleFa: 'عنوان', prompt: 'بپرس', href: '//elsewhere', hrefFa: 'برو' }
  fakeServer().answer('GET /workspace/w1/agent/plans', { data: { items: [{ id: ' ' }, { id: 'p1', goalFa: 'هدف' }] } })
  fakeServer().answer('GET /workspace/w1/agent/suggestions', { items: [{ titleFa: 'بی‌سؤال' }, elsewhere] })

  expect((await agentApi.listPlanActivity('w1')).items).toMatchObject([
    { id: 'p1', status: 'succeeded', doneFa: 'هدف' },
  ])
  expect(await agentApi.getSuggestions('w1')).toEqual([
    { kind: 'other', titleFa: 'عنوان', whyFa: '', actionFa: 'از راهنما بپرس', prompt: 'بپرس' },
  ])
})

// 1405-08-17 is the same day as 2026-11-08, and its 10:00 must count as later than 06:00 UTC.
// Compared as texts, '2026' would come before '1405'. A session without a time counts as 0 and
// goes last.
test('conversations are ordered by their moment, whichever calendar names it', () => {
  const sessions = [
    { id: 'undated', title: null },
    { id: 'iso', title: null, updatedAt: '2026-11-08T06:00:00Z' },
    { id: 'jalali', title: null, createdAt: '1405-08-17T10:00' },
  ]
  expect(sortAgentSessions(sessions).map(({ id }) => id)).toEqual(['jalali', 'iso', 'undated'])
})
