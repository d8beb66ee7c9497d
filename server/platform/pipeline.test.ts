/*
 * Runs the platform over real HTTP with one extra area of notes, whose routes and command exist to
 * reach the steps of the pipeline. The text of a note steers it: "refused" and "crash" fail after
 * the note is stored, and `dueAt` lets time remove it. Tests send requests through `platform`,
 * then look at `platform.store` directly or at the request log of `platform.control`. They share
 * that one platform, and their exact lists of texts count on no notes being left from an earlier
 * test.
 */
import { once } from 'node:events'
import { request } from 'node:http'
import { describe, expect, test, vi } from 'vitest'
import { z } from 'zod'
import { AREAS } from '../area-list'
import { SAMPLE } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'
import { ok, paginate, refuse, stream } from './answers'
import { HOUR } from './clock'
import { pageFields } from './input'
import { type Area, command, createRouteFinder, route } from './route'
import { defineKind } from './store'

/**
 * The text is unique, so writing it twice gives 409. That is how the tests notice a value that was
 * wrongly kept or wrongly freed.
 */
const notes = defineKind<{ workspaceId: string; text: string; dueAt?: number }>('note', { unique: ({ text }) => text })

const noteBody = z.object({ text: z.string().min(1, 'متن را بنویسید.'), dueAt: z.number().optional() })

/**
 * Stores first and refuses afterwards, so that a refusal has something to roll back. The returned
 * texts show what the business holds once due notes were settled.
 */
const leaveNote = command('leave-note', { about: 'A visitor leaves a note.', input: noteBody }, (context) => {
  const { store, workspace, input } = context
  store.put(notes, { ...input, workspaceId: workspace.id })
  if (input.text === 'refused') refuse(422, 'REFUSED', 'نشد.')
  return store.list(notes, { workspaceId: workspace.id }).map(({ text }) => text)
})

const notesArea: Area = {
  commands: [leaveNote],
  routes: [
    route('POST /notes', { need: 'member', keyed: true, body: noteBody }, ({ store, workspace, body }) => {
      // Stored before either failure below. Were the checks first, the rollback tests would pass
      // without any rollback.
      const note = store.put(notes, { ...body, workspaceId: workspace.id })
      if (body.text === 'refused') refuse(422, 'REFUSED', 'نشد.')
      if (body.text === 'crash') throw new Error('a secret detail')
      return ok(note)
    }),
    route('GET /notes', { need: 'member', query: z.object(pageFields(2)) }, ({ store, workspace, query }) => {
      // The default limit of 2 makes three notes fill two pages, with only the third on page 2.
      const { items, pagination } = paginate(store.list(notes, { workspaceId: workspace.id }), query)
      return ok(
        items.map(({ text }) => text),
        pagination,
      )
    }),
    route('POST /notes/:id/mark', { need: 'member', keyed: true, record: notes }, ({ store, record }) =>
      ok(store.put(notes, { ...record, text: `${record.text}!` })),
    ),
    route('DELETE /notes/:id', { need: 'admin', record: notes }, ({ store, record }) => {
      store.remove(notes, record.id)
      return ok()
    }),
    route('GET /w/:workspaceId/notes/:id', { need: 'member', record: notes }, ({ record }) => ok(record)),
    route('GET /w/:workspaceId/found/:id', { need: 'member' }, ({ find, params }) => ok(find(notes, params.id))),
    route('GET /w/:workspaceId/changes', { need: 'member' }, ({ store, workspace }) =>
      stream((lastId) =>
        store
          .changesAfter(workspace.id, lastId ?? 0)
          .filter(({ entity }) => entity === notes.name)
          .map(({ n, op, id }) => ({ id: n, event: op, data: store.get(notes, id)?.text })),
      ),
    ),
    route('GET /echo/:word', { need: 'public' }, ({ params }) => ok(params.word)),
    route('GET /echo/fixed', { need: 'public' }, () => ok('the fixed route')),
  ],
  outsideRoutes: [
    route('PUT /files/:key', { need: 'public', upload: true }, ({ store, params, bytes, header }) => {
      store.putBlob(params.key, header('Content-Type') ?? '', bytes)
      return ok()
    }),
    route('GET /files/:key', { need: 'public' }, ({ store, params }) => {
      const { type, bytes } = store.getBlob(params.key)!
      return { status: 200, headers: { 'Content-Type': type }, body: bytes }
    }),
  ],
  // A note goes as soon as the clock reaches `dueAt`, the exact moment included. A note without
  // `dueAt` stays.
  settleDue(store, workspaceId, now) {
    for (const { id, dueAt } of store.list(notes, { workspaceId })) if (dueAt && dueAt <= now) store.remove(notes, id)
  },
}

/**
 * The platform's own areas are mounted too, because some tests post to `/public/events`, which the
 * notes area does not have.
 */
const platform = testPlatform({ areas: [...AREAS, notesArea] })
const { owner, admin, staff, businessA, businessB } = SAMPLE
const inA = { workspaceId: businessA.id }

/**
 * Writes into business A, as the owner unless told otherwise. Without `key` no Idempotency-Key
 * header is sent, so the write is never replayed.
 */
const write = (text: string, key?: string, person = owner) =>
  platform.as(person).post('/notes', { ...inA, text }, key ? { 'Idempotency-Key': key } : {})
/**
 * Reads past the API and across both businesses, so a note that landed in the wrong one shows as
 * well.
 */
const storedTexts = () => platform.store.list(notes).map(({ text }) => text)
/**
 * Polls, as the request is still under way. Once it is in the log its key is reserved and its
 * fault is met, because the pipeline does not wait between these steps.
 */
const arrived = (count: number) => expect.poll(() => platform.control.requests('POST /notes')).toHaveLength(count)

describe('routes and input', () => {
  // A path is split before it is decoded, and decoded once: `a%2Fb` stays one segment and `%252F`
  // becomes `%2F`, not a slash. The fixed route wins although it is declared after `/echo/:word`.
  // An incomplete UTF-8 sequence such as `%E0%A4` finds no route instead of failing as a crash.
  test.each([
    ['/echo/a%2Fb', 'a/b'],
    ['/echo/%252F', '%2F'],
    ['/echo/fixed', 'the fixed route'],
    ['/echo/a/b', '404 ROUTE_NOT_FOUND'],
    ['/echo/%E0%A4', '404 ROUTE_NOT_FOUND'],
  ])('%s gives %s', async (path, expected) => {
    const answer = await platform.anonymous.get(path)
    expect(answer.data ?? outcomeOf(answer)).toBe(expected)
  })

  test('two routes of one shape stop the start', () => {
    // Only the parameter's name differs from `GET /echo/:word`, so both would match the same
    // paths.
    const twin = route('GET /echo/:other', { need: 'public' }, () => ok())
    expect(() => createRouteFinder([...notesArea.routes, twin])).toThrow('GET /echo/:other')
  })

  test('unfit input is refused in Persian, with the field at fault', async () => {
    expect((await write('')).error).toMatchObject({
      code: 'VALIDATION_ERROR',
      message: 'متن را بنویسید.',
      details: [{ field: 'text' }],
    })
    // A number breaks the type rule, which has no message of its own here. The pattern allows no
    // Latin letter, so zod's English default would fail it.
    expect((await platform.as(owner).post('/notes', { ...inA, text: 7 })).error?.message).toMatch(/^[^a-z]+$/i)
    // The text alone is exactly the limit, and the JSON around it takes the body over.
    expect(outcomeOf(await write('x'.repeat(2 * 1024 * 1024)))).toBe('413 PAYLOAD_TOO_LARGE')
    // Half a JSON object must be a 400 and not a 500, even when it comes without a JSON content
    // type.
    expect((await fetch(`${platform.origin}/api/public/events`, { method: 'POST', body: '{' })).status).toBe(400)
  })

  test('a list comes in pages', async () => {
    for (const text of ['a', 'b', 'c']) await write(text)
    expect(await platform.as(staff).get('/notes', { ...inA, page: 2 })).toMatchObject({
      data: ['c'],
      pagination: { page: 2, limit: 2, total: 3, pages: 2, totalPages: 2 },
    })
  })

  test.each([
    ['http://localhost:5173', 'http://localhost:5173'],
    ['https://localhost.example.com', null],
  ])('a page of %s is allowed as %s', async (Origin, allowed) => {
    // A browser needs the header on the preflight and on the answer itself. The second origin
    // merely starts with "localhost", which the anchored pattern does not accept.
    for (const method of ['OPTIONS', 'GET']) {
      const { headers } = await fetch(`${platform.origin}/api/echo/x`, { method, headers: { Origin } })
      expect(headers.get('Access-Control-Allow-Origin')).toBe(allowed)
    }
  })

  test.each([
    [{ Host: 'rebound.example.com' }, 403],
    [{ Origin: 'https://example.com' }, 403],
    [{ Origin: 'null' }, 403],
    [{ Host: 'localhost:4700', Origin: 'capacitor://localhost' }, 200],
  ])('a write with %o is %i', async (headers, status) => {
    // `fetch` lets nobody choose the Host header.
    const sent = request(`${platform.origin}/api/public/events`, { method: 'POST', headers })
    const [response] = await once(sent.end(JSON.stringify({ events: [{ name: 'page_view' }] })), 'response')
    expect(response.resume().statusCode).toBe(status)
    // Counting the events proves that a refused write was never carried out, which the 403 alone
    // would not show.
    expect(await platform.control.events()).toHaveLength(status === 200 ? 1 : 0)
  })

  test('the second origin keeps bytes as they came, and knows neither the API nor the control', async () => {
    // 255 and 128 are not valid UTF-8 here, so a detour through text would change them and fail
    // the comparison.
    const bytes = Uint8Array.of(0, 255, 128)
    await fetch(`${platform.outsideOrigin}/files/logo`, {
      method: 'PUT',
      body: bytes,
      headers: { 'Content-Type': 'image/png' },
    })
    expect(new Uint8Array(await (await fetch(`${platform.outsideOrigin}/files/logo`)).arrayBuffer())).toEqual(bytes)
    expect((await fetch(`${platform.outsideOrigin}/api/echo/x`)).status).toBe(404)
    expect((await fetch(`${platform.outsideOrigin}/__control/reset`, { method: 'POST' })).status).toBe(404)
  })
})

test('nobody reaches past their workspace or their role', async () => {
  const ofA = (await write('of A')).data.id
  const ofB = (await platform.as(owner).post('/notes', { workspaceId: businessB.id, text: 'of B' })).data.id
  // The owner belongs to both businesses, so the 404s given to the owner come from a record or a
  // workspace that does not fit the one addressed, not from missing membership. The two deletions
  // by the admin differ in the same way: with no workspace named, the note's own business decides
  // and gives 403; with A named, B's note is simply not found.
  const cases = [
    [platform.anonymous.get('/notes', inA), '401 INVALID_TOKEN'],
    [platform.as(owner).get('/notes'), '400 VALIDATION_ERROR'],
    [platform.as(staff).get('/notes', { workspaceId: businessB.id }), '403 WORKSPACE_ACCESS_DENIED'],
    [platform.as(admin).delete(`/notes/${ofB}`), '403 WORKSPACE_ACCESS_DENIED'],
    [platform.as(admin).delete(`/notes/${ofB}?workspaceId=${businessA.id}`), '404 NOT_FOUND'],
    [platform.as(owner).get(`/w/${businessA.id}/notes/${ofB}`), '404 NOT_FOUND'],
    [platform.as(owner).get(`/w/${businessA.id}/found/${ofB}`), '404 NOT_FOUND'],
    [platform.as(owner).post(`/notes?workspaceId=${businessB.id}`, { ...inA, text: 'x' }), '404 NOT_FOUND'],
    [platform.as(staff).get(`/w/${businessA.id}/found/${ofA}`), '200'],
  ] as const
  // The requests are already running side by side. Their order does not matter, since none of them
  // is expected to change a note.
  expect(await Promise.all(cases.map(([answer]) => answer.then(outcomeOf)))).toEqual(
    cases.map(([, outcome]) => outcome),
  )

  // Staff must try before the admin deletes the note, or the answer would be 404 instead of the
  // missing role.
  expect((await platform.as(staff).delete(`/notes/${ofA}`)).error).toMatchObject({
    code: 'INSUFFICIENT_ROLE',
    requiredRoles: ['owner', 'admin'],
  })
  expect(outcomeOf(await platform.as(admin).delete(`/notes/${ofA}`))).toBe('200')
})

describe('the store', () => {
  test('a refusal and a crash leave no record, no unique value and no change number behind', async () => {
    // The crash is reported through `console.error`, which is silenced here and restored at the
    // end.
    const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
    const changesBefore = platform.store.changesAfter(businessA.id, 0)
    expect(outcomeOf(await write('refused'))).toBe('422 REFUSED')
    // Had the first refusal kept its unique text, this second one would be 409 ALREADY_EXISTS.
    expect(outcomeOf(await write('refused'))).toBe('422 REFUSED')
    const crash = await write('crash')
    expect(outcomeOf(crash)).toBe('500 INTERNAL_ERROR')
    expect(JSON.stringify(crash)).not.toContain('secret')
    expect(storedTexts()).toEqual([])
    expect(platform.store.changesAfter(businessA.id, 0)).toEqual(changesBefore)
    logged.mockRestore()
  })

  test('a unique value is held per workspace, and freed by a change or a removal', async () => {
    const first = (await write('same')).data
    expect(outcomeOf(await write('same'))).toBe('409 ALREADY_EXISTS')
    platform.store.put(notes, { workspaceId: businessB.id, text: 'same' })
    // Renaming frees "same" for the next write. The removal further down frees "renamed" in the
    // same way.
    platform.store.put(notes, { ...first, text: 'renamed' })
    expect(outcomeOf(await write('same'))).toBe('200')
    platform.store.remove(notes, first.id)
    expect(outcomeOf(await write('renamed'))).toBe('200')
    const changes = platform.store.changesAfter(businessA.id, 0).filter(({ id }) => id === first.id)
    expect(changes.map(({ op }) => op)).toEqual(['put', 'put', 'remove'])
  })

  test('moving the clock moves the business before the next request is handled', async () => {
    // The due time is taken from the platform's clock, so advancing that clock by the same hour
    // reaches it without real waiting.
    await platform.as(owner).post('/notes', { ...inA, text: 'soon', dueAt: (await platform.control.now()) + HOUR })
    expect((await platform.as(owner).get('/notes', inA)).data).toEqual(['soon'])
    await platform.control.advance(HOUR)
    expect((await platform.as(owner).get('/notes', inA)).data).toEqual([])
  })
})

test("an area's command acts on one business after time has done its work, wholly or not at all", async () => {
  const { control } = platform
  // This note is due at once. The later command for A answers without it, which shows that due
  // work is settled before a command runs.
  await control.run(leaveNote, { text: 'due', dueAt: await control.now() })
  expect(await control.run(leaveNote, { text: 'of B' }, businessB.id)).toEqual(['of B'])
  expect(await control.run(leaveNote, { text: 'of A' })).toEqual(['of A'])
  await expect(control.run(leaveNote, { text: 'refused' })).rejects.toThrow('REFUSED')
  await expect(control.run(leaveNote, { text: '' })).rejects.toThrow('VALIDATION_ERROR')
  await expect(control.run(leaveNote, { text: 'x' }, 'no-business')).rejects.toThrow('NOT_FOUND')
  expect(storedTexts()).toEqual(['of B', 'of A'])
})

describe('idempotency and faults', () => {
  test.each(['cut-after', 'broken-body'] as const)(
    'after a %s the retry gets the first answer and writes nothing',
    async (kind) => {
      // Both faults strike after the write is committed: the client sees a failure although the
      // note is stored.
      await platform.control.fault({ method: 'POST', path: '/notes', do: kind })
      await expect(write('once', 'k')).rejects.toThrow()
      const [stored] = platform.store.list(notes)
      // Without the remembered answer the retry would run into the unique text and get 409.
      expect((await write('once', 'k')).data).toEqual(stored)
      expect(storedTexts()).toEqual(['once'])
    },
  )

  test('a refusal, a failure and a cut before the write free the key, and a key belongs to one account', async () => {
    await write('refused', 'k')
    // Both faults count the same requests: the first "lost" gets the 503, the second is cut before
    // it is handled. Neither stores anything, so the key is free for "mine".
    await platform.control.fault({ path: '/notes', do: 'status', status: 503 })
    await platform.control.fault({ path: '/notes', nth: 2, do: 'cut-before' })
    expect((await write('lost', 'k')).status).toBe(503)
    await expect(write('lost', 'k')).rejects.toThrow()
    await write('mine', 'k')
    await write('theirs', 'k', staff)
    expect(storedTexts()).toEqual(['mine', 'theirs'])
    // A request whose connection was cut is logged with status 0.
    expect((await platform.control.requests('POST /notes')).map(({ status }) => status)).toEqual([
      422, 503, 0, 200, 200,
    ])
  })

  test('a key that was used for another business, route or record does not answer in their name', async () => {
    const post = (path: string, body: object) => platform.as(owner).post(path, body, { 'Idempotency-Key': 'k' })
    const inB = (await post('/notes', { workspaceId: businessB.id, text: 'of B' })).data
    const first = (await post('/notes', { ...inA, text: 'first' })).data
    const second = (await write('second')).data
    // One key serves for all four marks. The business and the record's id in the path keep the
    // first three apart; the last repeats the mark on `first` and gets the stored answer, so
    // "first" gains one "!" and not two.
    for (const { id } of [inB, first, second, first]) await post(`/notes/${id}/mark`, {})
    expect(storedTexts()).toEqual(['of B!', 'first!', 'second!'])
  })

  test('a key that is still running is 409', async () => {
    const hold = await platform.control.fault({ path: '/notes', do: 'hold' })
    const first = write('slow', 'k')
    // Without this wait the second write could arrive first and take the key itself.
    await arrived(1)
    expect(outcomeOf(await write('slow', 'k'))).toBe('409 IDEMPOTENCY_IN_PROGRESS')
    // Asked twice, because a refused duplicate must not free the key that the first request still
    // holds.
    expect(outcomeOf(await write('slow', 'k'))).toBe('409 IDEMPOTENCY_IN_PROGRESS')
    await hold.clear()
    expect(outcomeOf(await first)).toBe('200')
  })

  test('a fault hits from its nth fitting request on, as often as it says', async () => {
    await platform.control.fault({
      path: '/echo/:word',
      query: { q: '1' },
      nth: 2,
      times: 2,
      do: 'status',
      status: 429,
    })
    const answers = []
    // The request with `q` 0 does not fit and is not counted. Of the fitting ones the second and
    // third are hit, which are the third and fourth sent.
    for (const q of [1, 0, 1, 1, 1]) answers.push(await platform.anonymous.get('/echo/x', { q }))
    expect(answers.map(({ status }) => status)).toEqual([200, 200, 429, 429, 200])
    expect(answers[2]?.headers.get('Retry-After')).toBe('30')
  })

  test('a request that was held over a reset writes nothing into the fresh data', async () => {
    await platform.control.fault({ path: '/notes', do: 'hold' })
    // The rejection is caught right away, since it comes during the reset, before the test awaits
    // `held`.
    const held = write('from before').catch(() => 'cut')
    await arrived(1)
    await platform.control.reset()
    expect(await held).toBe('cut')
    expect(storedTexts()).toEqual([])
  })
})

// Four writes follow one another: "seen" lies before the resume point, "missed" is replayed,
// "refused" is rolled back and "live" arrives on the open stream.
test('a stream resumes after the last event, carries what is stored later, and ends with its session', async () => {
  await write('seen')
  const lastSeen = platform.store.changesAfter(businessA.id, 0).at(-1)!.n
  await write('missed')
  const { accessToken } = await platform.control.signIn(staff.phone)
  const response = await fetch(`${platform.origin}/api/w/${businessA.id}/changes`, {
    headers: { Authorization: `Bearer ${accessToken}`, 'Last-Event-ID': String(lastSeen) },
  })
  await write('refused')
  await write('live')
  // Ending the session closes the stream. Until then `response.text()` below would not resolve.
  await platform.control.endSessions(staff.phone)
  // "live" has the number right after "missed", so the refused write between them used none up.
  expect(await response.text()).toBe(
    `: open\n\nid: ${lastSeen + 1}\nevent: put\ndata: "missed"\n\nid: ${lastSeen + 2}\nevent: put\ndata: "live"\n\n`,
  )
})
