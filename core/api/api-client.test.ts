/*
 * Checks the REST client, and the intents that keep a create from being made twice, against a fake
 * server in place of the network. A test sets up answers by route, sends through `apiClient`, then
 * looks at the result and at what the server was sent. A rule added later wins over an earlier
 * one, and a rule with `times` gives way to the standing answer once it is used up. Repeated calls
 * of `fakeServer()` within one test reach the same server. The connection state and the offline
 * handlers outlive a test, so they have to be put back.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { fakeServer, holdRequests, refusal, type SentRequest } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { type AppError, isRequestCanceled } from '../errors/app-error'
import { ERROR_COPY } from '../errors/error-copy'
import { logger } from '../logger'
import { apiClient, type RequestConfig, setOfflineHandlers } from './api-client'
import { useConnectionStore } from './connection-store'
import { deleteRecord } from './delete-record'
import { EarlierStored } from './earlier-record'
import { freshRead } from './fresh-read'
import { withIdempotencyKey } from './idempotency'
import { createIntent } from './intent'

/**
 * Turns the expected rejection into a value to inspect. Both handlers go to one `then`, so the
 * error thrown for an unexpected success is not caught by the second handler and fails the test.
 */
const failureOf = (request: Promise<unknown>) =>
  request.then(
    () => expect.unreachable('the request succeeded'),
    (error: AppError) => error,
  )

const connection = () => useConnectionStore.getState().status

/**
 * Has to be called before the request, since an event that has already fired leaves no trace. The
 * listener goes when the test ends, or it would hear the failures of later tests.
 */
function watchApiErrors() {
  const listener = vi.fn()
  window.addEventListener('api:error', listener)
  onTestFinished(() => window.removeEventListener('api:error', listener))
  return listener
}

// The store is shared by the whole module, and some tests leave it offline or unreachable. The
// next ones expect to start connected.
beforeEach(() => {
  signInAs()
  useConnectionStore.getState().setConnected()
})

test('a request carries the token, its own headers and the parameters that have a value', async () => {
  const server = fakeServer()
  server.answer('/orders', [])
  // The parameters join the query that the path already has. Null and undefined are dropped while
  // false is sent as text, so a filter for unpaid orders is not lost.
  await apiClient.get(
    '/orders?page=2',
    freshRead({ params: { search: 'سارا & 1', from: null, to: undefined, paid: false } }),
  )
  await apiClient.post(
    '/orders',
    { note: 'x' },
    withIdempotencyKey({ headers: { 'X-Own': '1' }, _skipAuth: true }, 'k1'),
  )

  const [read, write] = server.sent()
  expect(read!.query).toEqual({ page: '2', search: 'سارا & 1', paid: 'false', _fresh: expect.any(String) })
  expect(read!.headers.get('Authorization')).toBe('Bearer access-1')
  expect(read!.headers.get('Pragma')).toBe('no-cache')
  // The full list of names, not just the expected ones, proves that `_skipAuth` leaves out the
  // Authorization header and that nothing else slips in.
  expect([...write!.headers.keys()].map((name) => name.toLowerCase()).sort()).toEqual([
    'content-type',
    'idempotency-key',
    'x-own',
  ])
  expect(write!.headers.get('Idempotency-Key')).toBe('k1')
})

describe('a 2xx answer', () => {
  // Each of these arrives with status 200, so `exchange` lets it through. It is `requestEnvelope`
  // that rejects a body which is no record or says `success: false`; otherwise the user would
  // believe the order was saved.
  test.each([
    ['says success false', () => refusal(200, 'SLOT_TAKEN')],
    ['is cut short', () => new Response('{"success":tr')],
    ['is a page', () => new Response('<html></html>')],
    ['is empty', () => new Response('')],
  ])('that %s is a failed save', async (_, reply) => {
    fakeServer().answer('/orders', reply)
    expect((await failureOf(apiClient.post('/orders', {}))).message).toBe(ERROR_COPY.unknown)
  })

  test('may be empty after a delete, and is left unread by postRaw', async () => {
    fakeServer().answer('DELETE /orders/o1', new Response(null, { status: 204 }))
    // `postRaw` goes through `exchange` alone, which looks at the status and not at the envelope.
    // Its callers must check `success` themselves.
    fakeServer().refuse('POST /orders', 200, 'SLOT_TAKEN')
    expect(await apiClient.delete('/orders/o1')).toBeUndefined()
    expect(await apiClient.postRaw('/orders')).toMatchObject({ success: false })
  })
})

describe('a refusal', () => {
  test('keeps only the fields of the right type, and a message the user can read', async () => {
    // A numeric `code` becomes UNKNOWN_ERROR, the text `planNumber` and the unknown `stack` are
    // dropped, and a null in `details` is kept. The English message gives way to the general one.
    const error = { message: 'Bad input', code: 7, planNumber: '2', planName: 'pro', details: null, stack: 'at…' }
    fakeServer().answer('/orders', Response.json({ success: false, error }, { status: 400 }))
    expect((await failureOf(apiClient.post('/orders'))).apiError).toEqual({
      success: false,
      error: { message: ERROR_COPY.unknown, code: 'UNKNOWN_ERROR', planName: 'pro', details: null },
    })
  })

  // "Announced" means that "api:error" fires, "quiet" that a read fails without the event though
  // its error is not marked silent, and "silent" that it is marked so. DEPOSIT_REQUIRED is silent
  // because of its code: the same 409 with CONFLICT is announced. A 402 is silent just for paths
  // with "/online".
  test.each<['get' | 'delete', string, number, string, RequestConfig, 'announced' | 'quiet' | 'silent']>([
    ['delete', '/orders', 409, 'CONFLICT', {}, 'announced'],
    ['get', '/orders', 409, 'CONFLICT', {}, 'quiet'],
    ['delete', '/orders', 409, 'CONFLICT', { _silent: true }, 'silent'],
    ['delete', '/orders', 409, 'CONFLICT', { _silentStatuses: [409] }, 'silent'],
    ['delete', '/orders', 400, 'CONFLICT', { _silentStatuses: [409] }, 'announced'],
    ['delete', '/orders', 409, 'DEPOSIT_REQUIRED', {}, 'silent'],
    ['delete', '/workspace/w1/agent/suggestions', 400, 'BAD', {}, 'silent'],
    ['delete', '/workspaces/w1/online', 402, 'NO_PAGE', {}, 'silent'],
    ['delete', '/orders', 402, 'NO_PAGE', {}, 'announced'],
    ['delete', '/v2/auth/support-login', 401, 'BAD_CODE', {}, 'silent'],
  ])('of %s %s with %i %s and %j is %s', async (method, path, status, code, config, outcome) => {
    const announced = watchApiErrors()
    fakeServer().refuse(path, status, code)
    const error = await failureOf(apiClient[method](path, config))
    expect(error).toMatchObject({ code, statusCode: status, silent: outcome === 'silent' })
    // Compares identity, not content: the listener must receive the very error that the caller
    // catches. `[true]` also rules out a second event for the same failure.
    expect(announced.mock.calls.map(([event]) => event.detail === error)).toEqual(outcome === 'announced' ? [true] : [])
    // A refusal is an answer, so even a DELETE is not repeated. For the 401 it also shows that no
    // token renewal was tried, as the support login is among the exempt paths.
    expect(fakeServer().sent()).toHaveLength(1)
  })

  // The header may hold seconds or a date. With the clock at 10:00:00, the date 10:01:30 gives 90
  // seconds; a negative number counts as 0, and unreadable text leaves the wait undefined.
  test.each([
    ['120', 120],
    ['-3', 0],
    ['Sat, 26 Dec 2026 10:01:30 GMT', 90],
    ['soon', undefined],
  ])('with 429, no body and Retry-After %s asks to wait %s seconds', async (header, seconds) => {
    vi.setSystemTime('2026-12-26T10:00:00Z')
    fakeServer().answer('/orders', new Response('', { status: 429, headers: { 'Retry-After': header } }))
    const error = await failureOf(apiClient.get('/orders'))
    expect(error.apiError?.error).toEqual({ message: ERROR_COPY.rateLimited, code: 'RATE_LIMITED' })
    expect(error.context?.retryAfterSeconds).toBe(seconds)
  })

  test('with 502 reaches the monitor without any value of the request or answer; with 503 it does not', async () => {
    const report = vi.spyOn(logger, 'apiError').mockReturnValue()
    for (const status of [502, 503]) {
      // Private values sit in three places here: the phone number in the query, the code in the
      // request body and the details in the answer. The report below may hold field names and the
      // bare path, but none of these.
      fakeServer().refuse('/login', status, 'UPSTREAM', { details: 'gateway-secret' })
      await failureOf(apiClient.post('/login?phone=09121234567', { code: '482913' }))
    }
    // The first argument of each call, the error, is left out of the comparison. A single entry
    // for two failures shows that the 503 was not reported.
    expect(report.mock.calls.map(([, ...facts]) => facts)).toEqual([
      [
        '/login',
        502,
        { method: 'post', code: 'UPSTREAM', request_fields: ['code'], response_fields: ['success', 'error'] },
      ],
    ])
  })
})

describe('without an answer', () => {
  test('the connection state follows, unless the request is silent', async () => {
    const server = fakeServer()
    server.answer('/orders', [])
    // Uses up exactly the three failing reads below, so the fourth meets the standing answer. A
    // read that was repeated by itself would upset this count.
    server.cut('/orders', { times: 3 })

    await failureOf(apiClient.get('/orders', { _silent: true }))
    expect(connection()).toBe('connected')
    expect(await failureOf(apiClient.get('/orders'))).toMatchObject({ code: 'NETWORK_ERROR', isNetworkError: true })
    expect(connection()).toBe('unreachable')
    vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
    await failureOf(apiClient.get('/orders'))
    expect(connection()).toBe('offline')
    // `navigator.onLine` still says false here. A 2xx answer outweighs it, because `exchange`
    // handles success before it asks the browser.
    await apiClient.get('/orders')
    expect(connection()).toBe('connected')
  })

  test('a cancelled request is no network failure, one that waited 30 seconds is', async () => {
    // Must come before the requests are sent, or their time limit would run on the real clock and
    // advancing the fake one would not end them.
    vi.useFakeTimers()
    holdRequests('/orders')
    const caller = new AbortController()
    const cancelled = failureOf(apiClient.get('/orders', { signal: caller.signal }))
    const late = failureOf(apiClient.get('/orders'))

    caller.abort()
    expect(isRequestCanceled(await cancelled)).toBe(true)
    expect(connection()).toBe('connected')
    await vi.advanceTimersByTimeAsync(30_000)
    expect((await late).code).toBe('NETWORK_ERROR')
  })

  test('a read is answered from its last good copy; writes and files are never kept', async () => {
    const kept = new Map<string, unknown>()
    setOfflineHandlers({ store: (url, _, body) => kept.set(url, body), read: async (url) => kept.get(url) })
    onTestFinished(() => setOfflineHandlers(null))
    const server = fakeServer()
    server.answer('/:any', ['سارا'])
    await Promise.all([apiClient.get('/customers'), apiClient.post('/orders'), apiClient.getBlob('/photo')])
    // A refusal with status 200 must not replace the good copy from the line above, which the last
    // read of "/customers" depends on.
    server.refuse('/customers', 200, 'BUSY')
    await failureOf(apiClient.get('/customers'))

    server.cut('/:any')
    expect([...kept.keys()]).toEqual(['/customers'])
    expect(await apiClient.get('/customers')).toEqual(['سارا'])
    // The same path has a copy, yet a write must fail: answering it from the copy would pass for a
    // save. "/orders" was only posted to, so the read after this finds nothing kept.
    expect((await failureOf(apiClient.post('/customers'))).code).toBe('NETWORK_ERROR')
    expect((await failureOf(apiClient.get('/orders'))).code).toBe('NETWORK_ERROR')
  })
})

// Browsers offer `randomUUID` only in a secure context, so the second case leaves just
// `getRandomValues`, bound because the native method refuses another `this`. Every case must still
// yield a valid version 4 UUID.
test.each([
  ['with the platform’s generator', () => {}],
  ['on a page without TLS', () => vi.stubGlobal('crypto', { getRandomValues: crypto.getRandomValues.bind(crypto) })],
  ['without any secure source', () => vi.stubGlobal('crypto', undefined)],
])('an intent keeps its key over retries and renews it for a new body and after success, %s', async (_, prepare) => {
  prepare()
  const intent = createIntent({ ofMany: true })
  const keys: string[] = []
  const attempt = (amount: number, succeeds: boolean) =>
    intent
      .send({ amount }, async (key) => {
        keys.push(key)
        if (!succeeds) throw new Error('lost')
      })
      .catch(() => {})

  await attempt(100, false)
  await attempt(100, false)
  await attempt(200, true)
  await attempt(200, true)
  // Each key is replaced by the place where it first appeared. The second try repeats key 0; the
  // amount 200 brings a new key at 2; and since that one succeeded, the same amount once more
  // counts as a new wish, with its own key at 3.
  expect(keys.map((key) => keys.indexOf(key))).toEqual([0, 0, 2, 3])
  for (const key of keys) expect(key).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
})

type Line = { service: string; price: number }
const CUT = { service: 'cut', price: 5 }

/**
 * What becomes of one try. The sender sees a failure each time, but after "stored" the record
 * exists on the server, while after "lost" nothing arrived; the intent cannot tell these two
 * apart.
 */
type Fate = 'stored' | 'lost' | 'refused' | 'put off'

// Each row gives the earlier tries, the line wanted at last and what that send must yield. With 5
// stored and 6 wanted, the replayed answer shows 5 and the update brings 6. `service` is fixed, so
// a stored "cut" cannot become "dye" and the user is told instead.
test.each<[string, tries: [Line, Fate][], wanted: Line, outcome: Line | 'earlier']>([
  ['is written where it can be', [[CUT, 'stored']], { ...CUT, price: 6 }, { ...CUT, price: 6 }],
  ['is told where it cannot be', [[CUT, 'stored']], { service: 'dye', price: 9 }, 'earlier'],
  [
    'is simply made when nothing had arrived',
    [[CUT, 'lost']],
    { service: 'dye', price: 9 },
    { service: 'dye', price: 9 },
  ],
  [
    'leaves nothing to correct after a refusal',
    [[CUT, 'refused']],
    { ...CUT, service: 'dye' },
    { ...CUT, service: 'dye' },
  ],
  [
    'may be taken back',
    [
      [CUT, 'lost'],
      [{ ...CUT, price: 6 }, 'stored'],
    ],
    CUT,
    CUT,
  ],
  [
    'is no second record when the server was too busy in between',
    [
      [CUT, 'stored'],
      [CUT, 'put off'],
    ],
    { ...CUT, price: 6 },
    { ...CUT, price: 6 },
  ],
])('what is corrected after a lost answer %s', async (_, tries, wanted, outcome) => {
  const records = new Map<string | null, unknown>()
  const store = ({ headers, body }: SentRequest) => {
    const key = headers.get('Idempotency-Key')
    // Plays a server that honours the key: a repeated key gets the first body back, whatever is
    // sent now. That is how the intent learns what an earlier try left behind.
    if (!records.has(key)) records.set(key, body)
    return records.get(key) as Line
  }
  const server = fakeServer()
  server.answer('POST /lines', store)
  const intent = createIntent()
  const send = (line: Line) =>
    intent
      .send(line, (key) => apiClient.post<Line>('/lines', line, withIdempotencyKey({}, key)), {
        valuesOf: (stored) => stored,
        update: async (stored, missing) => ({ ...stored, ...missing }),
        fixed: ['service'],
      })
      .catch((error) => (error instanceof EarlierStored ? 'earlier' : 'failed'))

  for (const [line, fate] of tries) {
    const reply = (request: SentRequest) => {
      if (fate === 'refused') return refusal(409, 'NO')
      if (fate === 'put off') return refusal(429, 'RATE_LIMITED')
      // Stores first and then loses the answer, which is the case that makes duplicates possible.
      if (fate === 'stored') store(request)
      return Promise.reject(new TypeError('Failed to fetch'))
    }
    server.answer('POST /lines', reply, { times: 1 })
    expect(await send(line)).toBe('failed')
  }
  expect(await send(wanted)).toEqual(outcome)
  // Records are counted by key, so a new key after a try that had been stored would leave two of
  // them.
  expect(records.size).toBe(1)
})

// "sara" is stored but her answer is lost; "gone" and "mina" each get the record back and then
// fail at the PUT with 404. That 404 must not be read as the record being gone, or the third try
// would use a new key.
test('a correction that names somebody who is gone by now makes no second record at the next try', async () => {
  const server = fakeServer()
  server.answer('POST /lines', { staff: 'sara' })
  server.answer('POST /lines', () => Promise.reject(new TypeError('Failed to fetch')), { times: 1 })
  server.refuse('PUT /lines/1', 404, 'NOT_FOUND')
  const intent = createIntent()
  for (const staff of ['sara', 'gone', 'mina']) {
    const create = (key: string) => apiClient.post<object>('/lines', { staff }, withIdempotencyKey({}, key))
    const update = (_: object, missing: object) => apiClient.put<object>('/lines/1', missing)
    await failureOf(intent.send({ staff }, create, { valuesOf: (stored) => stored, update }))
  }
  const keys = server.sent('POST /lines').map(({ headers }) => headers.get('Idempotency-Key'))
  expect([keys.length, new Set(keys).size]).toEqual([3, 1])
})

// The first POST is lost, the second repeats its key and gets id 2, and reading that id gives 404.
// So a third POST goes out with a new key and gets id 3, which is not read back: that read would
// be refused too.
test.each([
  ['unchanged', 300],
  ['corrected', 350],
])('a lost record that a colleague has removed is made anew when it is sent again %s', async (_, price) => {
  const server = fakeServer()
  const stored = (id: number) => ({ id, price })
  server.answer('POST /lines', () => stored(server.sent('POST /lines').length))
  server.answer('POST /lines', () => Promise.reject(new TypeError('Failed to fetch')), { times: 1 })
  server.refuse('GET /lines/:id', 404, 'NOT_FOUND')
  const intent = createIntent()
  const send = (price: number) =>
    intent.send(
      { price },
      (key) => apiClient.post<ReturnType<typeof stored>>('/lines', { price }, withIdempotencyKey({}, key)),
      { read: ({ id }) => apiClient.get(`/lines/${id}`) },
    )
  await failureOf(send(300))
  expect(await send(price)).toEqual(stored(3))
  const keys = server.sent('POST /lines').map(({ headers }) => headers.get('Idempotency-Key'))
  expect(keys.map((key) => keys.indexOf(key))).toEqual([0, 0, 2])
})

// Unlike a 404, a 403 does not prove that the record is gone. The intent fails but keeps its key,
// so the third try finds the same record.
test('a lost record whose check is refused is not made once more', async () => {
  const server = fakeServer()
  server.answer('POST /lines', { id: 1 })
  server.answer('POST /lines', () => Promise.reject(new TypeError('Failed to fetch')), { times: 1 })
  server.answer('GET /lines/1', { id: 1 })
  server.answer('GET /lines/1', () => refusal(403, 'NO'), { times: 1 })
  const intent = createIntent()
  const create = (key: string) => apiClient.post<object>('/lines', {}, withIdempotencyKey({}, key))
  const send = () => intent.send({}, create, { read: () => apiClient.get<object>('/lines/1') })
  await failureOf(send())
  await failureOf(send())
  expect(await send()).toEqual({ id: 1 })
  expect(new Set(server.sent('POST /lines').map(({ headers }) => headers.get('Idempotency-Key'))).size).toBe(1)
})

// The read of the list falls back to an empty offline copy, which looks just like a removed
// record. An old copy proves nothing, so the second POST's answer stands and no third is sent.
test('a lost record that only the old copy of a phone without a line lacks is not made once more', async () => {
  setOfflineHandlers({ store: () => {}, read: async () => ({ success: true, data: [] }) })
  onTestFinished(() => setOfflineHandlers(null))
  const server = fakeServer()
  server.answer('POST /lines', { id: 1 })
  server.cut('POST /lines', { times: 1 })
  server.cut('GET /lines')
  const intent = createIntent()
  const create = (key: string) => apiClient.post<object>('/lines', {}, withIdempotencyKey({}, key))
  const send = () => intent.send({}, create, { read: async () => (await apiClient.get<object[]>('/lines'))[0] })
  await failureOf(send())
  expect(await send()).toEqual({ id: 1 })
  expect(server.sent('POST /lines')).toHaveLength(2)
})

test('a correction whose own answer was lost may be taken back', async () => {
  const intent = createIntent()
  let price = 0
  let lineHolds = false
  const answered = <Answer>(answer: Answer) => (lineHolds ? answer : Promise.reject(new Error('Lost')))
  const send = (wanted: number, isCreated = true) => {
    const create = async () => {
      // Only the first create sets the price, as with a repeated key. Its answer stays at 5 even
      // after an update, so it may be out of date.
      price ||= wanted
      return isCreated ? { price: 5 } : answered({ price: 5 })
    }
    const update = async (_: object, change: { price?: number }) => {
      price = change.price ?? price
      return answered({ price })
    }
    return intent.send({ price: wanted }, create, { valuesOf: (stored) => stored, update }).catch(() => {})
  }
  await send(5, false)
  await send(6)
  expect(price).toBe(6)
  lineHolds = true
  // The create answers 5 again although the server holds 6. Comparing 5 with the wanted 5 would
  // skip the update, so the intent has to remember that an unanswered update may have arrived.
  await send(5)
  expect(price).toBe(5)
})

test('a PUT or DELETE whose answer was lost is sent again, a POST is not, and a refusal of the second says nothing', async () => {
  const server = fakeServer()
  server.answer('PUT /a', 1)
  server.refuse('DELETE /a', 404, 'GONE')
  server.answer('POST /a')
  server.refuse('PUT /credit', 409, 'CREDIT_EXISTS')
  // Cuts each route once, so a second attempt meets the standing answer. A 404 or 409 then may be
  // the work of the first attempt: the delete counts as done, and the credit fails as a lost
  // connection, not as a refusal.
  for (const route of ['PUT /a', 'DELETE /a', 'POST /a', 'PUT /credit']) server.cut(route, { times: 1 })
  expect(await apiClient.put('/a', {})).toBe(1)
  await deleteRecord('/a', 'GONE')
  expect((await failureOf(apiClient.post('/a', {}))).isNetworkError).toBe(true)
  expect((await failureOf(apiClient.put('/credit', {}))).isNetworkError).toBe(true)
})

test.each(['put', 'patch'] as const)('a lost PUT is not sent again over a newer %s', async (method) => {
  const answerHeld = holdRequests('/a')
  const older = apiClient.put('/a', { isOn: true }).catch(() => 'lost')
  const newer = apiClient[method]('/a', { isOn: false })
  // A repeated PUT would find this answer and succeed, so "lost" below shows that it was not sent
  // again.
  fakeServer().answer('/a')
  answerHeld({ isOn: false })
  await newer
  // The older answer breaks off only after the newer write is done. Sending `isOn: true` again at
  // this point would undo the user's last choice, hence two requests and no third.
  answerHeld({ isOn: true }, new Response('{'))
  expect(await older).toBe('lost')
  expect(fakeServer().sent('/a')).toHaveLength(2)
})
