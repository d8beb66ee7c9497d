/*
 * Plays whole turns against a test platform and compares three things: the events that a listener
 * hears, the messages that are stored, and the credits that are left. Tests open a session with
 * chatOf, use set to make the assistant fail where they need it, and read the outcome back over
 * HTTP. A fault for the next turn has to be set before the message that should meet it, since
 * starting a turn uses it up.
 */
import { expect, test } from 'vitest'
import { DAY, MINUTE } from '../platform/clock'
import { SAMPLE } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'
import { SENTENCES } from './sentences'
import { setAssistantCommand } from './switches'
import { chatOf, eventsOf } from './testing'

const platform = testPlatform()

const MESSAGES = '/workspace/:id/agent/sessions/:session/messages'
const set = (switches: Parameters<typeof setAssistantCommand.run>[0]['input']) =>
  platform.control.run(setAssistantCommand, switches)

const credits = async () =>
  (await platform.as(SAMPLE.owner).get(`/workspace/${SAMPLE.businessA.id}/agent-credits`)).data

const rolesOf = (messages: { role: string }[]) => messages.map(({ role }) => role).join(' ')

test('a turn arrives piece by piece on the real clock, and is stored and charged once under its key', async () => {
  const chat = await chatOf(platform)
  const { total } = await credits()
  // Read without hear, so nobody moves the clock and the pauses between the pieces really pass.
  const events = await eventsOf(await chat.send(SENTENCES.weekSales, 'k1'))
  const streamed = events.flatMap(({ event, data }) => (event === 'delta' ? data.text : []))
  expect(streamed.length).toBeGreaterThan(1)
  const done = { content: streamed.join(''), billing: { charged: true, creditsLeft: total - 1 } }
  expect(events.at(-1)).toMatchObject({ event: 'done', data: done })

  // The same key again gives the stored answer. The counts below show that it added no message and
  // took no second credit.
  expect((await chat.hear(chat.send(SENTENCES.weekSales, 'k1'))).done).toMatchObject({
    content: done.content,
    replayed: true,
  })
  expect(rolesOf(await chat.messages())).toBe('user assistant')
  expect((await credits()).total).toBe(total - 1)
  expect((await chat.client.get(chat.session)).data.session.title).toBe(SENTENCES.weekSales)
})

test('a failed turn is free, and its key tries again without a second question', async () => {
  const chat = await chatOf(platform)
  const before = await credits()
  await set({ nextTurn: 'error' })
  expect((await chat.hear(chat.send(SENTENCES.today, 'k1'))).events.at(-1)?.event).toBe('error')
  expect(await credits()).toEqual(before)
  // The first try used up the fault, so this one succeeds. No replayed flag means that a new turn
  // ran, although the key is the same.
  expect((await chat.hear(chat.send(SENTENCES.today, 'k1'))).done.replayed).toBeUndefined()
  expect(rolesOf(await chat.messages())).toBe('user assistant')
})

test('a running turn keeps others out; stopping it keeps the words so far and drops its plan', async () => {
  const chat = await chatOf(platform)
  await set({ nextTurn: 'stall' })
  // Sent without hear, which would wait for the end of a stream that is meant to stay open.
  const stalled = await chat.send(SENTENCES.remember, 'k1')
  // A minute is enough for the first half of the words, and far less than the ten minutes of the
  // stall.
  await platform.control.advance(MINUTE)
  // While the turn runs, even its own key is refused, as there is no answer yet to replay.
  for (const key of ['k1', 'k2']) expect((await chat.send(SENTENCES.today, key)).status).toBe(409)

  const stop = async (key: string) => (await chat.client.post(`${chat.session}/stop`, { key })).data.stopped
  // k2 never began a turn, and the second stop of k1 finds it already over.
  expect([await stop('k2'), await stop('k1'), await stop('k1')]).toEqual([false, true, false])
  expect((await eventsOf(stalled)).at(-1)?.event).toBe('done')
  // A day takes the clock past the time at which the turn would have ended, so a turn that was
  // still alive would now store its full answer and plan.
  await platform.control.advance(DAY)
  // Six words are two pieces of three, the half that was told before the stall.
  expect((await chat.messages())[1]).toMatchObject({ content: 'این را به دانش مجموعه اضافه', parts: [] })
})

test.each(['cut-stream', 'end-stream'] as const)('after %s the answer is stored all the same', async (fault) => {
  const chat = await chatOf(platform)
  await platform.control.fault({ path: MESSAGES, do: fault, afterEvents: 3 })
  // A cut connection makes the reading reject, while an ended one gives the three events that got
  // through.
  const heard = await chat.ask(SENTENCES.today).then(
    ({ events }) => events.length,
    () => 'broken',
  )
  expect(heard).toBe(fault === 'cut-stream' ? 'broken' : 3)
  expect(rolesOf(await chat.messages())).toBe('user assistant')
})

test('a queued reply stands as such until its answer takes its place', async () => {
  const chat = await chatOf(platform)
  await set({ nextTurn: 'queue' })
  // To the listener a queued turn ends in an error event, marked so that it can be told from a
  // failure.
  expect((await chat.ask(SENTENCES.today)).events.at(-1)?.data.queued).toBe(true)
  const [, waiting] = await chat.messages()
  expect(waiting.metadata).toEqual({ queued: true })
  await platform.control.advance(MINUTE)
  const [, answered] = await chat.messages()
  // The same id shows that the answer replaced the waiting message and was not added after it.
  expect([answered.id, answered.metadata, answered.content.slice(0, 5)]).toEqual([waiting.id, undefined, 'امروز'])
})

test('the month’s requests go before the bought ones, then only the setup is answered, until the next month', async () => {
  const chat = await chatOf(platform)
  // Two requests in all: the first question takes the month's one, the second the bought one, and
  // the third is refused.
  await set({ requestsLeft: 1, purchasedRequests: 1 })
  await chat.ask(SENTENCES.today)
  expect(await credits()).toMatchObject({ grantBalance: 0, purchasedBalance: 1 })
  await chat.ask(SENTENCES.today)
  expect((await chat.ask(SENTENCES.today)).status).toBe(402)
  // Two questions and two answers; the refused question was not stored.
  expect(await chat.messages()).toHaveLength(4)
  // With nothing left, a question about the setup still gets its answer, since it costs no
  // request.
  expect((await chat.ask(SENTENCES.setupCheck)).done.billing).toMatchObject({ charged: false, reason: 'setup' })

  // Twenty days take the clock into the next Jalali month, which brings new requests.
  await platform.control.advance(20 * DAY)
  expect(await credits()).toMatchObject({ total: 200, jalaliPeriod: '1405-09' })
})

test('an answer closes the form before it, and feedback is kept on the reply', async () => {
  const chat = await chatOf(platform)
  await chat.ask(SENTENCES.questions)
  await chat.ask(SENTENCES.today)
  const [question, reply] = await chat.messages()
  // The second message does not answer the form, yet sending it is enough to close it.
  expect(reply.parts).toMatchObject([{ type: 'questions', answered: true }])

  const rate = (id: string) => chat.client.put(`${chat.session}/messages/${id}/feedback`, { reaction: '❓' })
  // Only the assistant's replies can be rated; the member's own message counts as not found.
  expect([(await rate(question.id)).status, (await rate(reply.id)).status]).toEqual([404, 200])
  expect((await chat.messages())[1].feedback).toMatchObject({ rating: 'down', reason: 'misunderstood' })
})

test('a colleague sees neither the conversation nor its plan', async () => {
  const chat = await chatOf(platform)
  const { plan } = await chat.ask(SENTENCES.closeThursdays)
  const admin = platform.as(SAMPLE.admin)
  expect((await admin.get(`${chat.agent}/sessions`)).data.sessions).toEqual([])
  // The hash is the right one, so ownership is the only ground for refusal.
  const tries = [admin.get(chat.session), admin.post(`${chat.agent}/plans/${plan.id}/approve`, { hash: plan.hash })]
  expect((await Promise.all(tries)).map(outcomeOf)).toEqual(['404 NOT_FOUND', '404 NOT_FOUND'])
})
