/*
 * Runs the conversation hook against a fake server and checks the turns, draft, plans and status
 * that come out. `stored` plays the server's copy of session s1 and is read anew at each request,
 * so a test sets it before it lets a stream end or time pass. A stream stays open until the test
 * closes or cuts it, which allows a look at the state midway. Answers are registered before the
 * step that sets off their request, since many requests go out by themselves.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { tabStore } from '@/core/local-store'
import { pendingEvents } from '@/core/telemetry/tracker'
import { useChanges } from '@/core/use-changes'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { toast } from '@/kit/feedback/toast'
import { FetchDefaultsProvider } from '@/shell/frame/guard/fetch-defaults-provider'
import { eventStream } from '@/testing/event-stream'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { startNewConversation } from '../chat/conversations'
import { VORLI_SETUP_READ_ONLY_PROMPT, VORLI_SETUP_STARTER } from '../vorli-copy'
import type { AgentShellProps } from './shell-props'
import { useAgentConversation } from './use-conversation'

const AGENT = '/workspace/:id/agent'
/**
 * Reading and continuing are tied to session s1, while messages may go to any session.
 */
const READ = `GET ${AGENT}/sessions/s1`
const MESSAGES = `POST ${AGENT}/sessions/:id/messages`
const CONTINUE = `POST ${AGENT}/sessions/s1/continue`

let stored: object[]
let nextId = 0

/**
 * Stored ids begin with m and count on through all tests, so a row from the server can be told
 * from one the client made.
 */
const message = (role: string, content: string, more?: object) => ({ id: `m${nextId++}`, role, content, ...more })
const exchange = (question: string, answer: string) => [message('user', question), message('assistant', answer)]
/**
 * The hash is what the tests hand back when they approve a plan.
 */
const planOf = (id: string, status: string, more?: object) => ({ id, hash: 'h', status, steps: [], ...more })
const proposal = (plan: { id: string }) =>
  message('assistant', 'پیشنهاد', { parts: [{ type: 'plan', planId: plan.id, plan }] })

// By default the assistant may act and s1 exists without messages; a test that needs something
// else answers the same route again.
beforeEach(() => {
  signInAs()
  stored = []
  fakeServer().answer(`GET ${AGENT}/capabilities`, { actionsEnabled: true })
  fakeServer().answer(READ, () => ({ session: { id: 's1' }, messages: stored }))
})

const workspaceOf = (id: string) => ({ id, name: id, mode: 'solo', allowedStaffCount: 1 }) as const

/**
 * Serves one request, so a test with two messages calls it twice.
 */
function nextStream(route = MESSAGES) {
  const stream = eventStream()
  fakeServer().answer(route, () => stream.response, { times: 1 })
  return stream
}

/**
 * New props are merged with the base, not with the previous ones: rerender({ sessionId: null })
 * also drops an earlier variant or callback.
 */
function show(first: Partial<AgentShellProps> = {}) {
  const base = {
    variant: 'panel',
    sessionId: 's1',
    context: { placeholder: '', suggestions: [], chips: [] },
  } satisfies AgentShellProps
  const { result, rerender, unmount } = renderHook((props) => useAgentConversation({ ...base, ...props }), {
    initialProps: first,
    wrapper: FetchDefaultsProvider,
  })
  const now = () => result.current
  // A failed turn is listed by its error, so one list can check words and failures together.
  const texts = () => now().chat.turns.map(({ content, error }) => error ?? content)
  return {
    now,
    rerender,
    unmount,
    // An empty conversation is ready too, as an empty array is truthy; what is waited for is that
    // messages and capabilities have both arrived.
    ready: () => waitFor(() => expect(now().chat.messages && now().actionsEnabled).toBe(true)),
    shows: (...expected: string[]) => waitFor(() => expect(texts()).toEqual(expected)),
    rests: () => waitFor(() => expect(now().isBusy).toBe(false)),
    // Does not wait for the outcome, so the test can drive the stream meanwhile. Tests that check
    // the outcome call the hook's send inside an awaited act.
    send: (text: string) => act(() => void now().send(text)),
  }
}

test('a first message creates its session, and its rows outlive both the new id and the stored copies', async () => {
  fakeServer().answer(`POST ${AGENT}/sessions`, { id: 's1' })
  const stream = nextStream().send('tool', { name: 'list_appointments' }).send('delta', { text: 'سه' })
  // Passes the new id back as a parent has to. `view` is assigned by the time the callback runs,
  // so naming it here is fine.
  const view = show({ sessionId: null, onSessionCreated: (sessionId) => view.rerender({ sessionId }) })
  // The spaces around the text are gone in the turn that is shown.
  view.send(' چند نوبت؟ ')
  await view.shows('چند نوبت؟', 'سه')
  const [question, reply] = view.now().chat.turns

  stream.send('delta', { text: ' نوبت' })
  await view.shows('چند نوبت؟', 'سه نوبت')
  // Compares identity: a further piece of the answer must not rebuild the question's turn.
  expect(view.now().chat.turns[0]).toBe(question)

  stored = exchange('چند نوبت؟', 'سه نوبت دارید.')
  stream.send('done', { content: 'سه نوبت دارید.' }).close()
  await view.rests()
  // The ids are now those of the stored rows, while clientKey is still the one from before, and
  // the tool activity survives although the stored copy has none.
  expect(view.now().chat.turns).toMatchObject([
    { id: expect.stringMatching(/^m/), clientKey: question?.clientKey },
    {
      id: expect.stringMatching(/^m/),
      clientKey: reply?.clientKey,
      activity: [{ name: 'list_appointments', done: true }],
    },
  ])
})

test('an earlier answer to the same question never passes for the lost one, and the retry keeps its key', async () => {
  // shouldAdvanceTime lets the fake clock run along with the real one, so waitFor keeps polling
  // while the test can still jump ahead.
  vi.useFakeTimers({ shouldAdvanceTime: true })
  // Long enough for the search after a lost answer to be given up.
  const lookInVain = () => act(() => vi.advanceTimersByTimeAsync(9000))
  stored = exchange('فروش؟', 'دیروزی')
  // A stream that closes without a word and without `done` counts as a broken connection.
  nextStream().close()
  const view = show()
  await view.ready()
  view.send('فروش؟')
  await lookInVain()
  await view.shows('فروش؟', 'دیروزی', 'فروش؟', 'اتصال قطع شد و جواب کامل نیامد. درخواستی کم نشد.')

  // Now the server has the question but no answer to it. Coming online starts another look, and
  // the error changes from a lost connection to a half-finished answer.
  stored = [...stored, message('user', 'فروش؟')]
  window.dispatchEvent(new Event('online'))
  await lookInVain()
  await view.shows('فروش؟', 'دیروزی', 'فروش؟', 'دوباره وصل شدیم. جواب قبلی نیمه ماند و از سهمیه‌تان کم نشد.')
  await waitFor(() => expect(view.now().chat.messages).toHaveLength(3))

  const second = nextStream().send('delta', { text: 'امر' })
  act(() => void view.now().retry())
  await view.shows('فروش؟', 'دیروزی', 'فروش؟', 'امر')
  // Stored before the cut, so the answer that the stream lost can be read back.
  stored = [...stored, message('assistant', 'امروزی')]
  second.cut()
  await view.shows('فروش؟', 'دیروزی', 'فروش؟', 'امروزی')
  // All posts of this message must bear one key, so the set of keys has a single member.
  expect(
    new Set(
      fakeServer()
        .sent(MESSAGES)
        .map(({ headers }) => headers.get('Idempotency-Key')),
    ).size,
  ).toBe(1)
})

test('an answer that has arrived stands while it cannot be read back, also under the next question', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  const view = show()
  await view.ready()
  // The next two reads fail, so the answer cannot be swapped for its stored copy at once.
  fakeServer().answer(READ, refusal(500, 'INTERNAL_ERROR'), { times: 2 })
  nextStream().send('done', { content: 'پنج نوبت.' }).close()
  // The turn still counts as a success: `done` has brought the whole answer, and only reading it
  // back failed.
  expect(await act(() => view.now().send('چند نوبت؟'))).toBe('ok')
  expect([view.now().isBusy, view.now().status.state]).toEqual([false, 'idle'])

  const second = nextStream().send('delta', { text: 'سه' })
  view.send('فردا؟')
  await view.shows('چند نوبت؟', 'پنج نوبت.', 'فردا؟', 'سه')
  stored = [...exchange('چند نوبت؟', 'پنج نوبت.'), ...exchange('فردا؟', 'سه نوبت.')]
  second.send('done', { content: 'سه نوبت.' }).close()
  await view.rests()
  // Once a read works again, the first exchange takes on its stored ids as well, not just the
  // latest one.
  expect(view.now().chat.turns.map(({ id }) => id)).toEqual(stored.map((each) => (each as { id: string }).id))
})

test('an answer whose stream broke off is looked for until the server has written it', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  const failed = vi.fn()
  const view = show({ onModelDown: failed, variant: 'onboarding' })
  await view.ready()
  const stream = nextStream().send('delta', { text: 'نیمه' })
  view.send('چند نوبت؟')
  await view.shows('چند نوبت؟', 'نیمه')
  // The server has the question but not yet the answer. After 5 seconds the turn must still be
  // busy and without an error, and the half answer is no final one.
  stored = [message('user', 'چند نوبت؟')]
  stream.cut()
  await act(() => vi.advanceTimersByTimeAsync(5000))
  expect([view.now().isBusy, view.now().chat.turns.at(-1)?.error]).toEqual([true, undefined])
  // With the answer stored, the next look finds it, and onModelDown was never called.
  stored = [...stored, message('assistant', 'پنج نوبت.')]
  await act(() => vi.advanceTimersByTimeAsync(2000))
  await view.shows('چند نوبت؟', 'پنج نوبت.')
  expect(failed).not.toHaveBeenCalled()
})

test('a question that was asked elsewhere waits for its answer, and an old one does not', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  // A recent question without an answer may be in work on another device, so a pending reply is
  // added under it.
  stored = [message('user', 'چند نوبت؟', { createdAt: new Date().toISOString() })]
  const view = show()
  await view.ready()
  expect(view.now().chat.turns.at(-1)).toMatchObject({ role: 'assistant', pending: true })
  stored = [...stored, message('assistant', 'پنج نوبت.')]
  await act(() => vi.advanceTimersByTimeAsync(4000))
  await view.shows('چند نوبت؟', 'پنج نوبت.')

  view.unmount()
  // The same shape with an old date: the question stands alone and nothing is waited for.
  stored = [message('user', 'قدیمی', { createdAt: '2024-11-03T05:00:00Z' })]
  await show().shows('قدیمی')
})

test.each(['while the conversation is made', 'before the server has kept it'])(
  'stopped %s, a message goes back to the composer',
  async (moment) => {
    // The row decides on the starting session and on which request must be out before the stop.
    const isFirst = moment.startsWith('while')
    const create = holdRequests(`POST ${AGENT}/sessions`)
    // The server says it had nothing to stop, so the message counts as not kept.
    fakeServer().answer(`POST ${AGENT}/sessions/s1/stop`, { stopped: false })
    fakeServer().answer(`DELETE ${AGENT}/sessions/s9`, {})
    nextStream()
    const view = show({ sessionId: isFirst ? null : 's1' })
    if (!isFirst) await view.ready()
    view.send('فردا را ببند')
    // Waiting for the request makes sure the stop falls into the moment the row names.
    await waitFor(() => expect(fakeServer().sent(isFirst ? `POST ${AGENT}/sessions` : MESSAGES)).toHaveLength(1))
    act(view.now().chat.stop)
    await view.rests()
    // The text is in the draft again and the thread is empty, so the message stands in one place
    // only.
    expect([view.now().draft.text, view.now().chat.turns]).toEqual(['فردا را ببند', []])
    if (!isFirst) return
    // The session is created after the stop. Nobody will use it, so the client has to delete it.
    create({}, { id: 's9' })
    await waitFor(() => expect(fakeServer().sent(`DELETE ${AGENT}/sessions/s9`)).toHaveLength(1))
  },
)

test('a first message whose surface closes at once is still there when the next one opens', async () => {
  const create = holdRequests(`POST ${AGENT}/sessions`)
  nextStream().send('delta', { text: 'سه' })
  const first = show({ sessionId: null })
  first.send('چند نوبت؟')
  await waitFor(() => expect(fakeServer().sent(`POST ${AGENT}/sessions`)).toHaveLength(1))
  // The surface goes before the session exists; the message must still be posted once the id
  // arrives.
  first.unmount()
  create({}, { id: 's1' })
  await waitFor(() => expect(fakeServer().sent(MESSAGES)).toHaveLength(1))

  const onSessionCreated = vi.fn()
  // The second surface knows no id either. It joins the running conversation and is told of s1
  // exactly once.
  const second = show({ sessionId: null, onSessionCreated })
  await second.shows('چند نوبت؟', 'سه')
  expect(onSessionCreated.mock.calls).toEqual([['s1']])
})

test('what is typed, and a message that failed, outlive the surface; a new conversation has neither', async () => {
  fakeServer().answer(`POST ${AGENT}/sessions`, refusal(503, 'DOWN', { message: 'در دسترس نیست.' }))
  const first = show({ sessionId: null })
  first.send('سلام')
  await first.shows('سلام', 'در دسترس نیست.')
  act(() => first.now().draft.setText('نیمه‌کاره'))
  first.unmount()

  const second = show({ sessionId: null, variant: 'page' })
  await second.shows('سلام', 'در دسترس نیست.')
  // The draft also lies in the tab's storage, as JSON with one entry per workspace.
  expect([second.now().draft.text, tabStore.get('vorli:unsent')]).toEqual(['نیمه‌کاره', '{"w1":"نیمه‌کاره"}'])
  // An offered text goes on a new line under what is typed and does not replace it.
  act(() => second.now().draft.offer('جمعه‌ها را تعطیل کن'))
  expect(second.now().draft.text).toBe('نیمه‌کاره\nجمعه‌ها را تعطیل کن')
  // Starting anew clears the failed turn and the draft together.
  act(() => startNewConversation('w1', null))
  await second.shows()
  expect(second.now().draft.text).toBe('')
})

test('a message that failed, or was stopped, before the server had it stays with its conversation', async () => {
  fakeServer().answer(MESSAGES, refusal(503, 'DOWN', { message: 'در دسترس نیست.' }), { times: 1 })
  const view = show()
  view.send('سلام')
  await view.shows('سلام', 'در دسترس نیست.')
  view.rerender({ sessionId: null })
  await view.shows()
  view.rerender({ sessionId: 's1' })
  await view.shows('سلام', 'در دسترس نیست.')

  // The second message gets no answer, so at the stop nobody knows whether the server has it.
  holdRequests(MESSAGES)
  const answerStop = holdRequests(`POST ${AGENT}/sessions/s1/stop`)
  view.send('فروش؟')
  await waitFor(() => expect(fakeServer().sent(MESSAGES)).toHaveLength(2))
  act(view.now().chat.stop)
  view.rerender({ sessionId: null })
  // The stop is answered while the new conversation is open. A further read of s1 shows that the
  // answer was dealt with, and only then does the empty draft prove anything.
  const reads = fakeServer().sent(READ).length
  answerStop({}, { stopped: false })
  await waitFor(() => expect(fakeServer().sent(READ).length).toBeGreaterThan(reads))
  expect(view.now().draft.text).toBe('')
  view.rerender({ sessionId: 's1' })
  // The stopped text belongs to s1, so it appears in the draft on the return there.
  await waitFor(() => expect(view.now().draft.text).toBe('فروش؟'))
  await view.shows()

  // Starting a new conversation from s1 hides its returned text but does not throw it away.
  act(() => startNewConversation('w1', 's1'))
  view.rerender({ sessionId: null })
  expect(view.now().draft.text).toBe('')
  view.rerender({ sessionId: 's1' })
  await waitFor(() => expect(view.now().draft.text).toBe('فروش؟'))
  // Once edited, the text is the owner's own draft and goes along to the other conversation.
  act(() => view.now().draft.setText('فروش دیروز؟'))
  view.rerender({ sessionId: null })
  expect(view.now().draft.text).toBe('فروش دیروز؟')
})

test('a first message that was left on its way is found under the conversation it has made, or as the new one', async () => {
  const view = show({ sessionId: null })
  // Does both halves of the press: the shared state learns of the new conversation, then the
  // surface drops its session id.
  const startAnother = () => {
    act(() => startNewConversation('w1', null))
    view.rerender({ sessionId: null })
  }
  const create = holdRequests(`POST ${AGENT}/sessions`)
  nextStream().send('delta', { text: 'سه' })
  view.send('چند نوبت؟')
  await waitFor(() => expect(fakeServer().sent(`POST ${AGENT}/sessions`)).toHaveLength(1))
  // Leaves for s2 while the session is still being made, so the new id arrives with another
  // conversation on screen.
  view.rerender({ sessionId: 's2' })
  create({}, { id: 's1' })
  await waitFor(() => expect(fakeServer().sent(MESSAGES)).toHaveLength(1))
  startAnother()
  await view.shows()
  view.rerender({ sessionId: 's1' })
  await view.shows('چند نوبت؟', 'سه')

  startAnother()
  // Now making the session fails, so the message has no id under which it could be found.
  fakeServer().answer(`POST ${AGENT}/sessions`, refusal(503, 'DOWN', { message: 'در دسترس نیست.' }))
  view.send('سلام')
  await view.shows('سلام', 'در دسترس نیست.')
  view.rerender({ sessionId: 's1' })
  // Coming from s1, this leads back to the failed new conversation. The next press is made from
  // within it and clears it.
  startAnother()
  await view.shows('سلام', 'در دسترس نیست.')
  startAnother()
  await view.shows()
})

test.each([
  ['that makes its conversation', `POST ${AGENT}/sessions`, null],
  ['whose line is dead', MESSAGES, 's1'],
] as const)('a message %s is back above the next one after a reload', async (_which, request, sessionId) => {
  // The request is never answered, so the message is still on its way when the page hides.
  holdRequests(request)
  const view = show({ sessionId })
  view.send('سلام')
  await waitFor(() => expect(fakeServer().sent(request)).toHaveLength(1))
  act(() => view.now().draft.setText('نیمه‌کاره'))
  act(() => void window.dispatchEvent(new Event('pagehide')))
  // The message stands above the typed text, joined by a line break. The doubled backslash is the
  // escape as it stands in the JSON.
  expect(tabStore.get('vorli:unsent')).toBe('{"w1":"سلام\\nنیمه‌کاره"}')
})

test('a message that was stopped on its way is sent again under its key: it may have arrived after all', async () => {
  holdRequests(MESSAGES)
  // Nothing was running when the stop came, yet the post may still reach the server later.
  fakeServer().answer(`POST ${AGENT}/sessions/s1/stop`, { stopped: false })
  const view = show()
  await view.ready()
  view.send('فروش؟')
  await waitFor(() => expect(fakeServer().sent(MESSAGES)).toHaveLength(1))
  act(view.now().chat.stop)
  await waitFor(() => expect(view.now().draft.text).toBe('فروش؟'))
  await view.rests()
  view.send('فروش؟')
  await waitFor(() => expect(fakeServer().sent(MESSAGES)).toHaveLength(2))
  const [first, second] = fakeServer()
    .sent(MESSAGES)
    .map(({ headers }) => headers.get('Idempotency-Key'))
  // The same text goes out under the same Idempotency-Key, by which a server can tell a repeat
  // from a second question.
  expect(second).toBe(first)
})

test('a stop is no broken connection, and the read waits until the server has kept the half answer', async () => {
  const answerStop = holdRequests(`POST ${AGENT}/sessions/s1/stop`)
  nextStream().send('delta', { text: 'نیمه' })
  const view = show()
  await view.ready()
  view.send('بگو')
  await view.shows('بگو', 'نیمه')
  const reads = fakeServer().sent(READ).length

  act(view.now().chat.stop)
  // The surface is idle at once, before the server has answered the stop.
  await waitFor(() => expect(view.now().status.state).toBe('idle'))
  // No read yet: the half answer may not be stored, and an early read would take it off the
  // screen.
  expect(fakeServer().sent(READ)).toHaveLength(reads)
  stored = exchange('بگو', 'نیمه')
  answerStop({}, { stopped: true })
  await view.rests()
  await view.shows('بگو', 'نیمه')
})

test('while the server has not heard of a stop, the words stay and the next message waits', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  const STOP = `POST ${AGENT}/sessions/s1/stop`
  fakeServer().answer(STOP, { stopped: true })
  // The first two stops are cut off, and a later one meets the answer registered above.
  fakeServer().cut(STOP, { times: 2 })
  nextStream().send('delta', { text: 'نیمه' })
  const view = show()
  await view.ready()
  view.send('بگو')
  await view.shows('بگو', 'نیمه')
  act(view.now().chat.stop)
  await act(() => vi.advanceTimersByTimeAsync(3000))
  expect(view.now().isBusy).toBe(false)
  await view.shows('بگو', 'نیمه')

  // Ready before the send, as the message goes out on its own once the stop has got through.
  nextStream().send('delta', { text: 'دو' })
  view.send('بعدی')
  await act(() => vi.advanceTimersByTimeAsync(4000))
  await view.shows('بگو', 'نیمه', 'بعدی', 'دو')
  const order = fakeServer()
    .sent()
    .map(({ path }) => path.split('/').at(-1))
  // The last segment of a path names the request, so the last stop must come before the last
  // message.
  expect(order.lastIndexOf('stop')).toBeLessThan(order.lastIndexOf('messages'))
})

// Only the refusal with status 503 offers support; the other two pass by waiting. Its text is the
// server's own, while those for 409 and 429 come from the client.
test.each([
  [refusal(409, 'AGENT_TURN_RUNNING'), 'جواب قبلی هنوز در راه است. چند لحظه بعد دوباره بفرستید.', false],
  [refusal(429, 'RATE_LIMITED'), 'پیام‌ها زیاد شد. یک دقیقه بعد دوباره بفرستید.', false],
  [refusal(503, 'MODEL_DOWN', { message: 'در دسترس نیست.' }), 'در دسترس نیست.', true],
])('a refused message stays with its reason and a retry (%#)', async (answer, text, offersSupport) => {
  fakeServer().answer(MESSAGES, answer)
  const view = show()
  view.send('سلام')
  await view.shows('سلام', text)
  expect([view.now().chat.turns[1]?.canRetry, view.now().errorHandoff]).toEqual([true, offersSupport])
})

test.each([
  ['another conversation', (view: ReturnType<typeof show>) => view.rerender({ sessionId: null })],
  ['another workspace', () => act(() => useWorkspaceStore.setState({ selectedWorkspace: workspaceOf('w2') }))],
])('%s shows nothing of an answer that still streams, which is there on the return', async (_, leave) => {
  // The stream stays open, so its answer is still under way when the surface turns elsewhere.
  const stream = nextStream().send('delta', { text: 'کهنه' })
  const view = show()
  view.send('سلام')
  await view.shows('سلام', 'کهنه')
  leave(view)
  await view.shows()
  stream.send('delta', { text: '‌تر' })
  // Seen from the other place nothing runs, and a retry there gives 'error', since that place has
  // no failed message.
  expect([view.now().isBusy, view.now().status.state, await view.now().chat.retry()]).toEqual([false, 'idle', 'error'])

  // Both ways back are taken for both rows; selecting w1 changes nothing for the row that never
  // left it.
  act(() => useWorkspaceStore.setState({ selectedWorkspace: workspaceOf('w1') }))
  view.rerender({ sessionId: 's1' })
  // The piece that arrived during the absence is there too.
  await view.shows('سلام', 'کهنه‌تر')
})

test('a closed surface lets its answer finish, and the reopened one goes on with it', async () => {
  const stream = nextStream().send('delta', { text: 'آغاز' })
  const closed = show()
  closed.send('سلام')
  await closed.shows('سلام', 'آغاز')
  closed.unmount()

  const reopened = show()
  await reopened.shows('سلام', 'آغاز')
  // The new surface takes up the running turn: it is busy and shows the working state without
  // having sent anything itself.
  expect([reopened.now().isBusy, reopened.now().status.state]).toEqual([true, 'checking'])
  stored = exchange('سلام', 'پایان')
  stream.send('done', { content: 'پایان' }).close()
  await reopened.shows('سلام', 'پایان')
})

test('a queued reply ends the turn, and is asked for until it has come', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true })
  const view = show()
  await view.ready()
  const question = message('user', 'سلام')
  // The stored row is a placeholder marked as queued, to be replaced by the real reply.
  stored = [question, message('assistant', 'بعداً', { metadata: { queued: true } })]
  nextStream().send('error', { queued: true }).close()
  // An error event marked as queued is no failure, so the send resolves to 'ok' and leaves nothing
  // to retry.
  expect(await act(() => view.now().send('سلام'))).toBe('ok')

  stored = [question, message('assistant', 'درود')]
  await act(() => vi.advanceTimersByTimeAsync(30_000))
  await view.shows('سلام', 'درود')
})

test('a text handed in during an answer is sent once, after it', async () => {
  const stream = nextStream().send('delta', { text: 'یک' })
  const view = show()
  await view.ready()
  view.send('اول')
  await view.shows('اول', 'یک')
  // Comes in while the first answer still streams, so it has to be held back.
  view.rerender({ sendRequest: { text: 'دوم', nonce: 1 } })

  nextStream().send('delta', { text: 'دو' })
  stored = exchange('اول', 'یک')
  stream.send('done', { content: 'یک' }).close()
  await view.shows('اول', 'یک', 'دوم', 'دو')
  // Two posts in all: the held text went out, and later renders with the same request did not
  // repeat it.
  expect(fakeServer().sent(MESSAGES)).toHaveLength(2)
})

test.each([
  [{ actionsEnabled: false }, VORLI_SETUP_READ_ONLY_PROMPT],
  [refusal(500, 'INTERNAL_ERROR'), VORLI_SETUP_STARTER],
])('the setup starter becomes a draft when the assistant may not act, or nobody knows (%#)', async (answer, draft) => {
  // This clock moves only by the calls below, so the wait for the capabilities is under the test's
  // control.
  vi.useFakeTimers()
  fakeServer().answer(`GET ${AGENT}/capabilities`, answer)
  const view = show({ sendRequest: { text: VORLI_SETUP_STARTER, nonce: 1 } })
  await act(() => vi.advanceTimersByTimeAsync(100))
  await act(() => vi.advanceTimersByTimeAsync(5000))
  // Nothing may be sent in either case. Known to be disabled, the assistant gets the read-only
  // prompt as draft; with the answer unknown, the starter itself is kept.
  expect([view.now().draft.text, fakeServer().sent(MESSAGES)]).toEqual([draft, []])
})

test.each([
  ['۳ کار تمام شد.', false],
  ['درخواست‌های این ماه تمام شد.', true],
])('after the reply «%s» the limit notice leaves its sentence out: %s', async (reply, serverSaidIt) => {
  // Both replies say that something is finished, but only the one about the month's requests
  // counts as the server having said it.
  stored = exchange('انجام بده', reply)
  fakeServer().refuse(MESSAGES, 402, 'AGENT_CREDITS_EXHAUSTED')
  const view = show()
  await view.ready()
  // The refusal with 402 has an outcome of its own, apart from an ordinary error.
  expect(await act(() => view.now().send('باز هم'))).toBe('exhausted')
  expect(view.now().limitNotice).toMatchObject({ serverSaidIt })
  act(() => view.now().limitNotice?.onDismiss())
  expect(view.now().limitNotice).toBeNull()
})

test('a refused verdict is taken back, and said so', async () => {
  stored = exchange('سلام', 'درود')
  const toasts = watchErrorToasts()
  // Held back, so the verdict can be seen before the server has agreed to it.
  const answer = holdRequests(`PUT ${AGENT}/sessions/s1/messages/:id/feedback`)
  const view = show()
  await view.ready()
  const reply = view.now().chat.turns[1]!
  const verdict = () => view.now().feedback.thread.feedbackOf(reply)?.reaction

  act(() => view.now().feedback.thread.onTapback(reply, '❓'))
  // The reaction shows at once, and the dialog opens with a reason already chosen.
  expect([verdict(), view.now().feedback.dialog.request?.reason]).toEqual(['❓', 'misunderstood'])
  answer({}, refusal(500, 'INTERNAL_ERROR'))
  await waitFor(() => expect(verdict()).toBeUndefined())
  expect(await toasts()).toEqual(['نظرتان ثبت نشد. دوباره امتحان کنید.'])

  act(() => view.now().feedback.dialog.onSubmit(reply.id, 'wrong', null))
  expect(verdict()).toBe('❓')
  const writes = () => fakeServer().sent(`PUT ${AGENT}/sessions/s1/messages/:id/feedback`)
  // Submitting only a reason writes the reaction along with it, although that had been taken back.
  await waitFor(() => expect(writes().at(-1)?.body).toEqual({ reaction: '❓', reason: 'wrong' }))
})

test('an approved plan is followed, continued once, and shown as its undo afterwards', async () => {
  stored = [proposal(planOf('p1', 'pending_approval'))]
  fakeServer().answer(`POST ${AGENT}/plans/p1/approve`, {})
  // The approval is answered without a plan, so this read supplies the running one.
  fakeServer().answer(`GET ${AGENT}/plans/p1`, planOf('p1', 'executing'))
  const progress = nextStream(`GET ${AGENT}/plans/p1/events`)
  const view = show()
  await view.ready()
  const plans = () => view.now().plans
  const plan = plans().dockPlan!
  await act(() => plans().actions.approve(plan, 'h', { stepIds: [], skipStepIds: [] }))
  expect(plans().dockPlan?.status).toBe('executing')

  stored = [proposal(planOf('p1', 'succeeded')), message('assistant', 'انجام شد.')]
  // Registered before the plan ends, because the continue request follows the final event by
  // itself.
  nextStream(CONTINUE).send('done', { content: 'انجام شد.' }).close()
  progress.send('plan', { plan: planOf('p1', 'succeeded') }).close()
  await view.shows('پیشنهاد', 'انجام شد.')
  await view.rests()

  fakeServer().answer(`POST ${AGENT}/plans/p1/undo`, planOf('u1', 'succeeded', { kind: 'undo' }))
  await act(() => plans().actions.undo(plan))
  // Even with a later time the entry of p1 resolves to u1, so the undo stands in the place of the
  // plan it reverses.
  expect(plans().actions.resolve({ planId: 'p1', plan, at: Date.now() + 1 })?.id).toBe('u1')
  // The undo has succeeded too but gets no word of its own: one continue request in all, and p1 is
  // the only plan marked.
  expect([fakeServer().sent(CONTINUE).length, sessionStorage.getItem('vorli:continued-plans')]).toEqual([1, 'p1'])
})

test('a plan that failed halfway has another word after it once it is finished', async () => {
  const EVENTS = `GET ${AGENT}/plans/p3/events`
  const words: string[] = []
  // Prepares the stored rows and the continue answer first, and sends the final plan last, since
  // that event sets off the rest.
  function end(progress: ReturnType<typeof nextStream>, status: string, word: string) {
    words.push(word)
    stored = [proposal(planOf('p3', status)), ...words.map((text) => message('assistant', text))]
    nextStream(CONTINUE).send('done', { content: word }).close()
    progress.send('plan', { plan: planOf('p3', status) }).close()
  }
  stored = [proposal(planOf('p3', 'executing'))]
  const first = nextStream(EVENTS)
  const view = show()
  await view.ready()
  end(first, 'partially_failed', 'انجام نشد.')
  await view.shows('پیشنهاد', 'انجام نشد.')
  await view.rests()

  // Retrying a step puts the same plan back to executing, which opens a second stream of events.
  fakeServer().answer(`POST ${AGENT}/plans/p3/steps/s1/retry`, planOf('p3', 'executing'))
  const second = nextStream(EVENTS)
  const [entry] = view.now().chat.turns[0]?.plans ?? []
  await act(() => view.now().plans.actions.retry(view.now().plans.actions.resolve(entry!)!, 's1'))
  // The mark left after the partial failure must not keep the finished plan from getting its word.
  end(second, 'succeeded', 'انجام شد.')
  await view.shows('پیشنهاد', 'انجام نشد.', 'انجام شد.')
})

test.each([
  ['before', () => refusal(503, 'DOWN', { message: 'در دسترس نیست.' })],
  [
    'after',
    () => eventStream().send('delta', { text: 'سه' }).send('error', { message: 'در دسترس نیست.' }).close().response,
  ],
])(
  'a message that failed %s its first words while a plan ran goes back to the composer when the word on the plan comes',
  async (when, failure) => {
    // A plan of its own for each row, so nothing remembered of one can touch the other.
    const id = `failed-${when}`
    stored = [proposal(planOf(id, 'executing'))]
    const progress = nextStream(`GET ${AGENT}/plans/${id}/events`)
    const view = show()
    await view.ready()
    fakeServer().answer(MESSAGES, failure, { times: 1 })
    view.send('فردا؟')
    await view.shows('پیشنهاد', 'فردا؟', 'در دسترس نیست.')
    nextStream(CONTINUE).send('delta', { text: 'انجام شد.' })
    progress.send('plan', { plan: planOf(id, 'succeeded') }).close()
    await view.shows('پیشنهاد', 'انجام شد.')
    // The failed turn has left the thread, and its text is saved in the draft, whether or not some
    // words of the answer had come.
    expect(view.now().draft.text).toBe('فردا؟')
  },
)

test('a message that failed goes back to the composer when another one takes its place, but not when it is typed again', async () => {
  fakeServer().answer(MESSAGES, refusal(503, 'DOWN', { message: 'در دسترس نیست.' }), { times: 2 })
  const view = show()
  await view.ready()
  view.send('فردا؟')
  await view.shows('فردا؟', 'در دسترس نیست.')
  view.send('فردا؟')
  await view.shows('فردا؟', 'در دسترس نیست.')
  // Typing the same text again replaces the failed turn, so putting it into the draft as well
  // would double it.
  expect(view.now().draft.text).toBe('')

  nextStream().send('delta', { text: 'سه' })
  view.send('امروز؟')
  await view.shows('امروز؟', 'سه')
  // A different message pushes the failed one out of the thread, so its text returns to the
  // composer.
  expect(view.now().draft.text).toBe('فردا؟')

  view.unmount()
  window.dispatchEvent(new Event('pagehide'))
  // Only the failed text is kept for a reload; the other message has its first words already and
  // is not unsent.
  expect(tabStore.get('vorli:unsent')).toBe('{"w1":"فردا؟"}')
})

test('a message that leaves the composer just as the assistant goes on after a plan is put back there', async () => {
  stored = [proposal(planOf('p12', 'executing'))]
  const progress = nextStream(`GET ${AGENT}/plans/p12/events`)
  const view = show()
  await view.ready()
  // Sends nothing, so the assistant stays in the state of continuing.
  nextStream(CONTINUE)
  progress.send('plan', { plan: planOf('p12', 'succeeded') }).close()
  await waitFor(() => expect(view.now().chat.continuing).toBe(true))
  view.send('فردا؟')
  // Checked without waiting: the text must be back as soon as send is called.
  expect(view.now().draft.text).toBe('فردا؟')
})

test('the word on a plan that another device has heard already is shown here too', async () => {
  // The plan is finished when it is loaded. It counts as watched only because the onboarding
  // adopts the plans of the last reply.
  stored = [message('user', 'ساعت کاری؟'), proposal(planOf('p20', 'succeeded', { kind: 'forward' }))]
  const before = stored
  // The refusal means the word was asked for elsewhere. The stored rows grow at the same moment,
  // so a read after it finds that word.
  fakeServer().answer(CONTINUE, () => {
    stored = [...before, message('assistant', 'حالا خدمات')]
    return refusal(409, 'AGENT_NOTHING_TO_CONTINUE')
  })
  const view = show({ variant: 'onboarding' })
  await view.shows('ساعت کاری؟', 'پیشنهاد', 'حالا خدمات')
})

test('a plan that ends during another turn is never continued', async () => {
  stored = [proposal(planOf('p2', 'executing'))]
  const progress = nextStream(`GET ${AGENT}/plans/p2/events`)
  const stream = nextStream()
  const view = show()
  await view.ready()
  // The new turn is the last one now, so p2 is no longer part of the last reply when it ends.
  view.send('سؤال')
  progress.send('plan', { plan: planOf('p2', 'succeeded') }).close()
  // Marked as continued without any request; this keeps it from being taken up once the turn is
  // over.
  await waitFor(() => expect(sessionStorage.getItem('vorli:continued-plans')).toBe('p2'))

  stored = [proposal(planOf('p2', 'succeeded')), ...exchange('سؤال', 'جواب')]
  stream.send('done', { content: 'جواب' }).close()
  await view.rests()
  expect(fakeServer().sent(CONTINUE)).toEqual([])
})

test('a late read of the conversation does not ask again for an approval that was given', async () => {
  stored = [proposal(planOf('p4', 'pending_approval', { version: 1 }))]
  fakeServer().answer(`POST ${AGENT}/plans/p4/approve`, planOf('p4', 'executing', { version: 2 }))
  // A silent stream, so the plan stays at executing through the checks.
  nextStream(`GET ${AGENT}/plans/p4/events`)
  const view = show()
  await view.ready()
  const plan = view.now().plans.dockPlan!
  await act(() => view.now().plans.actions.approve(plan, 'h', { stepIds: [], skipStepIds: [] }))
  // The entry holds version 1 with a later time, and version 2 from the approval still wins: the
  // version counts before the time of reading.
  expect(view.now().plans.actions.resolve({ planId: 'p4', plan, at: Date.now() + 1 })?.status).toBe('executing')
})

test('an approval that is answered after its card has gone is followed, and told as it ended', async () => {
  const errors = watchErrorToasts()
  const done = vi.spyOn(toast, 'success').mockReturnValue('')
  const changed = vi.fn()
  renderHook(() => useChanges([], changed))
  // Takes the actions out before the unmount, as the approval is answered only once the surface is
  // gone.
  const approveAndLeave = async (id: string, answer: object) => {
    stored = [proposal(planOf(id, 'pending_approval'))]
    const release = holdRequests(`POST ${AGENT}/plans/${id}/approve`)
    const view = show()
    await waitFor(() => expect(view.now().plans.dockPlan?.id).toBe(id))
    const { actions, dockPlan } = view.now().plans
    const approval = actions.approve(dockPlan!, 'h', { stepIds: [], skipStepIds: [] })
    view.unmount()
    release({}, answer)
    await approval
  }
  // The end is already in the stream when the plan is first followed, so no further step is
  // needed.
  const endsAs = (id: string, status: string, more?: object) =>
    nextStream(`GET ${AGENT}/plans/${id}/events`)
      .send('plan', { plan: planOf(id, status, more) })
      .close()

  endsAs('p7', 'succeeded', { doneFa: 'اعتبار داده شد.' })
  await approveAndLeave('p7', planOf('p7', 'executing'))
  await waitFor(() => expect(done.mock.calls.map(([text]) => text)).toEqual(['اعتبار داده شد.']))
  await waitFor(() => expect(changed).toHaveBeenCalled())

  endsAs('p8', 'partially_failed', { error: { code: 'X', messageFa: 'نوبت دوم لغو نشد.' } })
  await approveAndLeave('p8', planOf('p8', 'executing'))
  await waitFor(async () => expect(await errors()).toEqual(['نوبت دوم لغو نشد.']))
  // Refused outright, so there is no plan to follow and the refusal's own message is the one told.
  await approveAndLeave('p9', refusal(409, 'PLAN_STALE', { message: 'این پیشنهاد کهنه است.' }))
  expect((await errors()).at(-1)).toBe('این پیشنهاد کهنه است.')

  // In another business the toast would speak of that one.
  const open = (id: string) => act(() => useWorkspaceStore.setState({ selectedWorkspace: { ...workspace, id } }))
  const workspace = useWorkspaceStore.getState().selectedWorkspace!
  stored = [proposal(planOf('p10', 'pending_approval'))]
  const release = holdRequests(`POST ${AGENT}/plans/p10/approve`)
  const view = show()
  await waitFor(() => expect(view.now().plans.dockPlan?.id).toBe('p10'))
  const { actions, dockPlan } = view.now().plans
  const approval = actions.approve(dockPlan!, 'h', { stepIds: [], skipStepIds: [] })
  view.unmount()
  // The workspace changes before the refusal arrives, so its message has to wait.
  open('w2')
  release({}, refusal(409, 'PLAN_STALE', { message: 'مشتری پیدا نشد.' }))
  await approval
  // The last toast is still the one of p9; nothing has been told in w2.
  expect((await errors()).at(-1)).toBe('این پیشنهاد کهنه است.')
  open('w1')
  expect((await errors()).at(-1)).toBe('مشتری پیدا نشد.')
})

test('the open page hears of a plan that came finished, and of one left running for another conversation', async () => {
  const changed = vi.fn()
  renderHook(() => useChanges([], changed))
  // A plan that had ended before the conversation was opened is no news and must not count as a
  // change.
  stored = [proposal(planOf('old', 'succeeded')), proposal(planOf('p5', 'executing'))]
  const progress = nextStream(`GET ${AGENT}/plans/p5/events`)
  const stream = nextStream()
  const view = show()
  await view.ready()
  view.send('یادت باشد')
  // Approved by itself and finished on arrival, it never runs before the owner's eyes but has
  // still changed the data: the first call.
  stream.send('plan', { plan: planOf('p6', 'succeeded', { autoApproved: true }) })
  await waitFor(() => expect(changed).toHaveBeenCalledTimes(1))

  // p5 is still followed after its conversation has left the screen, which gives the second call.
  view.rerender({ sessionId: null })
  progress.send('plan', { plan: planOf('p5', 'succeeded') }).close()
  await waitFor(() => expect(changed).toHaveBeenCalledTimes(2))
})

test('the wait for an answer is recorded: the first word once, and leaving once and only before its end', async () => {
  // The tracker sends what waits when the page hides.
  const beacon = vi.spyOn(navigator, 'sendBeacon').mockReturnValue(true)
  // Joins what the beacon was given with what still waits in the tracker, in that order. Response
  // reads the body whatever its type.
  const recorded = async () => {
    const sent = await Promise.all(
      beacon.mock.calls.map(async ([, body]) => JSON.parse(await new Response(body).text())),
    )
    return [...sent.flatMap(({ events }) => events), ...pendingEvents()].map(({ name, props }) => [name, props])
  }
  const leave = () => window.dispatchEvent(new Event('pagehide'))
  // What the earlier tests have recorded would fill the batch, which then leaves by another way.
  leave()
  const stream = nextStream()
  const view = show()
  await view.ready()
  view.send('سؤال')
  stream.send('delta', { text: 'جو' }).send('delta', { text: 'اب' })
  await view.shows('سؤال', 'جواب')
  // Hides the page twice during one wait, where a single leaving may be recorded.
  leave()
  leave()
  stream.send('done', { content: 'جواب' }).close()
  await view.rests()

  // An empty answer has no first word, so this turn adds its sending and nothing else; hiding the
  // page afterwards is no leaving either.
  nextStream().send('done', { content: '' }).close()
  await act(() => view.now().send('دومی'))
  leave()
  const timed = { surface: 'panel', ms: expect.any(Number) }
  expect((await recorded()).slice(-4)).toEqual([
    ['agent_turn_sent', { surface: 'panel' }],
    ['agent_first_token', timed],
    ['agent_left_while_waiting', { ...timed, gotText: true }],
    ['agent_turn_sent', { surface: 'panel' }],
  ])
})
