// Every route of `AREAS` meets the same intruders and the same malformed input. The requests are made from the routes'
// own schemas and the sample's records, so a new route is swept without a line here unless it needs one in `EXAMPLES`.
// The files `route-sweep-….test.ts` take a share each, since one would keep a single core busy for minutes.

import { afterAll, beforeAll, beforeEach, describe, expect, test } from 'vitest'
import { z } from 'zod'
import { isRecord } from '@/core/is-record'
import { AREAS } from './area-list'
import { publishBundleCommand } from './areas/app-updates'
import { SENTENCES } from './assistant/sentences'
import { setAssistantCommand } from './assistant/switches'
import { chatOf } from './assistant/testing'
import { pictureKeyOf } from './books/page-pictures'
import { controlClient } from './control-client'
import type { Database } from './platform/database'
import { newId, seedId } from './platform/ids'
import type { Route } from './platform/route'
import { webBundles } from './records/app-releases'
import { templateOf } from './records/automation-templates'
import { automationOf } from './records/automations'
import { depositOf } from './records/deposits'
import { members } from './records/members'
import { baleInvites } from './records/notifications'
import { type PagePicture, type PicturePlace, pagePictures } from './records/online-pages'
import { orders } from './records/orders'
import {
  BILLS,
  COUPONS,
  CREDITS,
  PINNED_NOW,
  PINNED_TODAY,
  PLANS,
  PLATFORM_BILLS,
  PLATFORM_METHODS,
  SAMPLE,
  SURVEYS,
  TEAM,
  TICKETS,
  VISITS,
} from './seed/sample'
import { type Platform, startPlatform } from './start-platform'
import { testClient } from './testing'

type Fields = Record<string, unknown>
type Call = { params: Fields; query: Fields; body?: unknown; raw?: string }
type Place = (string | number)[]
type Swept = Route & { name: string; area: number; isOutside: boolean }

const ROUTES: Swept[] = AREAS.flatMap(({ routes, outsideRoutes = [] }, area) =>
  [...routes, ...outsideRoutes].map((route) => ({
    ...route,
    name: `${route.method} ${route.pattern}`,
    area,
    isOutside: outsideRoutes.includes(route),
  })),
)

/** Values by the name of a field or path parameter, where the first that its schema takes would not do. */
const EXAMPLES: Fields = {
  typeKey: 'new_online_booking',
  startTime: '09:00',
  endTime: '10:00',
  from: '2026-11-09',
  offChannels: [],
  // The head of a JPEG of one pixel.
  images: ['data:image/jpeg;base64,/9j/wAALCAABAAEBAREA'],
  surveyId: SURVEYS.active.id,
  pageSurveyId: SURVEYS.active.id,
  visibility: 'private',
  finish: false,
  automationTemplateId: templateOf('credit_stamp_card').id,
  templateId: templateOf('credit_stamp_card').id,
  cardNumber: '6037991234567893',
  sheba: 'IR820540102680020817909002',
  slug: 'swept',
  province: 'تهران',
  city: 'تهران',
  contentType: 'image/png',
  colors: ['#8c3049'],
  config: { key: 'howz', settings: {} },
  customers: [{ firstName: 'نسیم', lastName: 'راد', phone: '09125550001' }],
}

const orderOf = ({ orderId }: { orderId: string }) => platform.store.linked(orders, orderId)
const firstItemOf = (visit: { orderId: string }) => ({ id: visit.orderId, itemId: orderOf(visit).items[0]?.id })

function receiptOf(visit: { orderId: string }) {
  const { id, amount, proofs = [] } = depositOf(platform.store, orderOf(visit)) ?? {}
  return { id, amount, proofId: proofs.at(-1)?.id }
}

const SPAN = { startTime: `${PINNED_TODAY}T19:00:00`, endTime: `${PINNED_TODAY}T19:30:00` }
const IN = '/workspace/:workspaceId'

const PAGE = '/workspace/workspaces/:workspaceId/online'
const pictureIn = (place: PicturePlace, state: PagePicture['state'] = 'shown') => ({
  imageKey: platform.store.list(pagePictures, { workspaceId: HOME, place, state })[0]?.key,
})

const TICKET = '/workspaces/:workspaceId/support-tickets/:id'

const PURCHASE = { planId: PLANS.basic.id, billingCycle: 'monthly', creditId: COUPONS.any.id }
const PLATFORM_BILL = {
  id: PLATFORM_BILLS.unpaidTopUp.invoiceId,
  paymentId: PLATFORM_BILLS.unpaidTopUp.paymentId,
  paymentMethodId: PLATFORM_METHODS.bank.id,
  returnUrl: 'http://localhost/back',
}

const AGENT = `${IN}/agent`

/** The sample has no conversations; `talkToAssistant` leaves one with a plan that ran and one that failed. */
let talk: Record<'sessionId' | 'messageId' | 'donePlanId' | 'failedPlanId' | 'stepId', string>

const failedStep = () => ({ id: talk.failedPlanId, stepId: talk.stepId })

/** The same for one route, whose record has to be in a certain state. Undefined leaves a field out. */
const ROUTE_EXAMPLES: Record<string, () => Fields> = {
  'POST /workspace/:workspaceId/recommendations/:kind/state': () => ({ kind: 'logo' }),
  'DELETE /workspaces/:workspaceId/automations/:id': () => ({
    id: automationOf(platform.store, HOME, 'credit_cashback')?.id,
  }),
  [`POST ${AGENT}/sessions/:id/messages`]: () => ({ image: { data: 'data:image/png;base64,AAAA' } }),
  [`POST ${AGENT}/sessions/:id/continue`]: () => ({ id: talk.sessionId, afterPlanId: talk.donePlanId }),
  [`PUT ${AGENT}/sessions/:id/messages/:messageId/feedback`]: () => ({ id: talk.sessionId, messageId: talk.messageId }),
  [`POST ${AGENT}/plans/:id/undo`]: () => ({ id: talk.donePlanId }),
  [`POST ${AGENT}/plans/:id/steps/:stepId/retry`]: failedStep,
  [`POST ${AGENT}/plans/:id/steps/:stepId/skip`]: failedStep,
  'GET /app/bundle/files/:name': () => ({ name: platform.store.list(webBundles)[0]?.id }),
  'POST /appointments': () => ({ ...SPAN, creditId: CREDITS.held.id }),
  'PUT /appointments/:id': () => ({ ...SPAN, id: VISITS.tomorrow.appointmentId }),
  'PATCH /appointments/:id/status': () => ({ id: VISITS.tomorrow.appointmentId, status: 'cancelled' }),
  'DELETE /appointments/:id': () => ({ id: VISITS.tomorrow.appointmentId }),
  'DELETE /orders/:id': () => ({ id: VISITS.tomorrow.orderId }),
  'PATCH /orders/:id/close': () => ({ id: VISITS.leftPaid.orderId }),
  'POST /orders/:id/quick-complete': () => ({ id: VISITS.leftBooked.orderId }),
  'POST /orders/:id/items': () => firstItemOf(VISITS.tomorrow),
  'PUT /orders/:id/items/:itemId': () => firstItemOf(VISITS.tomorrow),
  'DELETE /orders/:id/items/:itemId': () => firstItemOf(VISITS.tomorrow),
  [`POST ${IN}/invoices`]: () => ({ orderId: undefined }),
  [`POST ${IN}/invoices/:id/void`]: () => ({ id: BILLS.unpaid.invoiceId }),
  [`POST ${IN}/payments`]: () => ({ invoiceWorkspaceId: BILLS.unpaid.invoiceId }),
  [`POST ${IN}/payments/:id/start`]: () => ({ id: BILLS.refusedOnline.paymentId, returnUrl: 'http://localhost/back' }),
  'POST /payments/retry/:id': () => ({ id: BILLS.refusedOnline.paymentId }),
  'POST /subscriptions': () => PURCHASE,
  'POST /subscriptions/quote': () => PURCHASE,
  [`POST ${IN}/platform-invoices/:id/cancel`]: () => PLATFORM_BILL,
  [`POST ${IN}/platform-invoices/:id/payments`]: () => PLATFORM_BILL,
  [`GET ${IN}/platform-invoices/:id/payments/:paymentId`]: () => PLATFORM_BILL,
  [`POST ${IN}/platform-invoices/:id/payments/:paymentId/start`]: () => PLATFORM_BILL,
  [`GET ${TICKET}/attachments/:attachmentId`]: () => TICKETS.answered,
  [`POST ${TICKET}/messages`]: () => TICKETS.answered,
  [`POST ${TICKET}/rating`]: () => TICKETS.toRate,
  [`POST ${TICKET}/submit`]: () => TICKETS.draft,
  [`POST ${TICKET}/dismiss`]: () => TICKETS.draft,
  [`POST ${PAGE}/hero/confirm`]: () => pictureIn('hero'),
  [`POST ${PAGE}/logo/confirm`]: () => pictureIn('logo'),
  [`POST ${PAGE}/gallery/confirm`]: () => pictureIn('gallery', 'stored'),
  [`DELETE ${PAGE}/gallery/:imageKey`]: () => pictureIn('gallery'),
  'GET /pictures/:place/:file': () => ({ place: 'hero', file: pictureIn('hero').imageKey?.split('/').at(-1) }),
  'GET /w/:slug': () => ({ slug: SAMPLE.slug }),
  'POST /gateway/:id/:verdict': () => ({ verdict: 'paid' }),
  [`PUT ${IN}/deposit-settings`]: () => ({ amountValue: 100_000 }),
  [`GET ${IN}/deposits/:id/proofs/:proofId/content`]: () => receiptOf(VISITS.depositToReview),
  [`POST ${IN}/deposits/:id/verify`]: () => receiptOf(VISITS.depositToReview),
  [`POST ${IN}/deposits/:id/reject-proof`]: () => receiptOf(VISITS.depositToReview),
  [`POST ${IN}/deposits/:id/refund`]: () => receiptOf(VISITS.depositToRefund),
  [`POST ${IN}/customers/:id/credits`]: () => ({ expiresAt: SPAN.endTime, applyTarget: 'service' }),
  [`POST ${IN}/customer-credits/:id/void`]: () => ({ id: CREDITS.voucher.id }),
  [`PUT ${IN}/orders/:id/credit`]: () => ({
    id: VISITS.runningOfRegular.orderId,
    useWallet: undefined,
    creditId: CREDITS.voucher.id,
  }),
  [`DELETE ${IN}/orders/:id/credit`]: () => ({ id: VISITS.withHeldCredit.orderId }),
}

/** A name that ends in "Id" or "Ids" names a record of that kind, unless it stands here. */
const KINDS: Record<string, string> = {
  userId: 'member',
  staffId: 'member',
  entityId: 'workspace',
  jti: 'session',
  runId: 'automationRun',
  invite: 'baleInvite',
  requiredServiceId: 'service',
  applyServiceId: 'service',
  requiredCategoryId: 'megaCategory',
}

/** They want a secret that the sweep does not hold, or a business without a public page. */
const NEVER_SUCCEED = [
  'PUT /pictures/:place/:file',
  'GET /preview/:token',
  `POST ${PAGE}/enroll`,
  'POST /v2/auth/otp/login',
  'POST /v2/auth/support-login',
  'POST /v2/auth/token/refresh',
]

// biome-ignore format: a table
const USUAL_VALUES = [
  1, 30, 100_000, true, 'true', '09125550000', PINNED_TODAY, `${PINNED_TODAY}T10:00:00`, '10:00', 'a@example.com',
  'https://example.com/a',
]

// biome-ignore format: a table
const BAD_TEXTS = [
  '', ' ', '\0', 'a\0b', '__proto__', 'constructor', "' OR 1=1 --", '$.phone', '%', '../..', '<img src=x>', '۱۲۳',
  '-1', '1e308', 'NaN', '9007199254740993', '24:00', '25:61', '1404-12-30', '1405-13-01', '0001-01-01', '1499-12-29',
  '9999-12-31', '1405-08-18T24:00:00', '1405-08-18T10:00:00Z', 'x'.repeat(4000),
]

const ENDLESS_TEXT = 'ی'.repeat(200_000)

const nested = (depth: number) => `${'{"a":'.repeat(depth)}1${'}'.repeat(depth)}`

/** As JSON texts: some of them no object literal can hold. */
// biome-ignore format: a table
const BAD_JSON = [
  ...[...BAD_TEXTS, '\ud800', ENDLESS_TEXT].map((text) => JSON.stringify(text)),
  'null', 'true', '0', '-1', '1.5', '1e308', '1e999', '[]', '[null]', '{}', '{"toString":1,"length":9}',
  '{"__proto__":{"polluted":1}}', '{"constructor":{"prototype":{"polluted":1}}}', nested(1500), nested(20_000),
]

const BROKEN_BODIES = ['', '{', '{"a":1,}', '\ufeff{}', 'a=1', '\0', `"${'x'.repeat(2_100_000)}"`]

const UUID = /[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}/g
const HOME = SAMPLE.businessA.id
const STRANGER = '09125559999'
const SLOT = '<the bad value>'

let platform: Platform
const databaseOf = () => (platform.store as unknown as { database: Database }).database
const sql = <Row>(text: string, ...values: string[]) => databaseOf().query<Row>(text, ...values)

let undoAll: () => void
let homeIds: Set<string>
let tokens: Record<'owner' | 'admin' | 'staff' | 'stranger' | 'removed', string>
let deadTokens: Record<string, string | undefined>

const toTwin = (text: string) => text.replace(UUID, (id) => (homeIds.has(id) ? seedId(`twin/${id}`) : id))

/** From now on every row that is added, changed or removed is noted in the table `written`. */
function noteWrites() {
  sql('CREATE TEMP TABLE written (row TEXT)')
  for (const { name } of sql<{ name: string }>("SELECT name FROM sqlite_schema WHERE type = 'table'")) {
    const columns = sql<{ name: string }>('SELECT name FROM pragma_table_info(?)', name)
    for (const [event, side] of Object.entries({ INSERT: 'new', UPDATE: 'new', DELETE: 'old' })) {
      const row = columns.map((column) => `quote(${side}.${column.name})`).join(' || ')
      sql(
        `CREATE TEMP TRIGGER ${event}_${name} AFTER ${event} ON ${name} BEGIN INSERT INTO written VALUES (${row}); END`,
      )
    }
  }
}

/** A copy of business A with ids of its own and the stranger as its owner, who so has a record of every kind. */
function addTwinBusiness(strangerId: string) {
  const copy = (table: string, column: string) => {
    for (const row of sql<Fields>(`SELECT * FROM ${table} WHERE ${column} = ?`, HOME)) {
      const values = Object.values(row).map((value) => toTwin(`${value}`).replace(SAMPLE.owner.accountId, strangerId))
      sql(`INSERT INTO ${table} VALUES (${values.map(() => '?')})`, ...values)
    }
  }
  homeIds = new Set(sql<{ id: string }>('SELECT id FROM records WHERE workspace = ?', HOME).map(({ id }) => id))
  copy('records', 'workspace')
  copy('uniques', 'scope')
  sql(
    'INSERT INTO counters SELECT replace(name, ?1, ?2), value FROM counters WHERE instr(name, ?1)',
    HOME,
    toTwin(HOME),
  )
}

async function talkToAssistant() {
  const { origin } = platform
  const control = controlClient(origin)
  const { accessToken } = await control.signIn(SAMPLE.owner.phone)
  const chat = await chatOf({ origin, control, as: () => testClient(origin, accessToken) })
  await chat.ask(SENTENCES.closeThursdays)
  const done = await chat.run((await chat.ask(SENTENCES.addService)).plan)
  await control.run(setAssistantCommand, { failingStep: 1 })
  const failed = await chat.run((await chat.ask(SENTENCES.addService.replace('مژه', 'ابرو'))).plan)
  const [, reply] = await chat.messages()
  const sessionId = chat.session.split('/').at(-1) ?? ''
  talk = { sessionId, messageId: reply.id, donePlanId: done.id, failedPlanId: failed.id, stepId: failed.steps[0].id }
}

async function setUp() {
  platform = await startPlatform({ control: true, now: PINNED_NOW })
  const { store } = platform
  // First, since its sign-ins would push out the owner's devices below.
  await talkToAssistant()
  const control = controlClient(platform.origin)
  const signIn = async ({ phone }: { phone: string }, accessTokenSeconds = 3600) =>
    (await control.signIn(phone, { accessTokenSeconds })).accessToken
  tokens = {
    owner: await signIn(SAMPLE.owner),
    admin: await signIn(SAMPLE.admin),
    staff: await signIn(SAMPLE.staff),
    stranger: await signIn({ phone: STRANGER }),
    removed: await signIn(TEAM.mahsa),
  }
  deadTokens = {
    none: undefined,
    forged: `${tokens.owner.split('.')[0]}.${tokens.stranger.split('.')[1]}`,
    refresh: (await control.signIn(SAMPLE.owner.phone)).refreshToken,
    expired: await signIn(SAMPLE.owner, -1),
    ended: await signIn(TEAM.shirin),
  }
  await control.endSessions(TEAM.shirin.phone)
  await control.run(publishBundleCommand, { kilobytes: 1 })
  const now = await control.now()
  store.put(members, { ...store.linked(members, TEAM.mahsa.memberId), deletedAt: now })
  store.put(baleInvites, { accountId: SAMPLE.owner.accountId, expiresAt: now + 3_600_000 })
  for (const shown of store.list(pagePictures, { place: 'gallery' }).slice(0, 1)) {
    const id = newId()
    store.put(pagePictures, { ...shown, id, key: pictureKeyOf('gallery', id, 'png'), state: 'stored' })
  }
  addTwinBusiness(String(sql<Fields>("SELECT id FROM uniques WHERE kind = 'account' AND value = ?", STRANGER)[0]?.id))

  noteWrites()
  undoAll = databaseOf().mark('swept')
  platform.store.forget()
}

/** The rows that were added, changed or removed since the set-up, each as a text. Puts them back. */
function undoWrites() {
  const rows = sql<{ row: string }>('SELECT row FROM written').map(({ row }) => row)
  if (rows.length === 0) return rows
  undoAll()
  platform.store.forget()
  return rows
}

function idOf(kind: string | undefined) {
  if (kind === 'member') return SAMPLE.onLeave.memberId
  const living = "kind = ? AND workspace IN (?, '') AND json_extract(data, '$.deletedAt') IS NULL"
  return sql<{ id: string }>(`SELECT id FROM records WHERE ${living} ORDER BY rowid LIMIT 1`, kind ?? '', HOME)[0]?.id
}

const valueNamed = (name: string) => EXAMPLES[name] ?? idOf(KINDS[name] ?? /^(.+)Id$/.exec(name)?.[1])

/** A value that the schema takes, with every optional field filled. */
function exampleOf(schema: z.core.$ZodType, name = ''): unknown {
  const { def, values = [] } = (schema as z.core.$ZodTypes)._zod
  const fits = (value: unknown) => value != null && z.safeParse(schema, value).success
  if (fits(valueNamed(name))) return valueNamed(name)
  if ('innerType' in def) return exampleOf(def.innerType, name)
  if (def.type === 'pipe') {
    const inner = exampleOf(def.in._zod.def.type === 'unknown' ? def.out : def.in, name)
    if (fits(inner)) return inner
  }
  if (def.type === 'union') return def.options.map((option) => exampleOf(option, name)).findLast(fits)
  if (def.type === 'array') return [exampleOf(def.element, name.replace(/Ids$/, 'Id'))]
  if (def.type === 'record') return { any: exampleOf(def.valueType) }
  if (def.type !== 'object') return [...values, ...USUAL_VALUES].find(fits)
  return Object.fromEntries(Object.entries(def.shape).map(([key, field]) => [key, exampleOf(field, key)]))
}

function callOf({ name: routeName, pattern, record, need, query, body }: Swept): Call {
  const own = ROUTE_EXAMPLES[routeName]?.() ?? {}
  const withOwn = (fields: Fields) =>
    Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, name in own ? own[name] : value]))
  const example = body && exampleOf(body)
  const names: string[] = pattern.match(/(?<=:)\w+/g) ?? []
  const asksWorkspace = need !== 'public' && need !== 'account' && !names.includes('workspaceId') && !record
  return {
    params: withOwn(
      Object.fromEntries(names.map((name) => [name, name === 'id' ? idOf(record?.name) : valueNamed(name)])),
    ),
    query: { ...(query && (exampleOf(query) as Fields)), ...(asksWorkspace && { workspaceId: HOME }) },
    body: isRecord(example) ? withOwn(example) : example,
  }
}

/** With every filter set a list is empty and shows nothing, so only what is needed stays, and what `keep` picks. */
function unfiltered({ query }: Route, call: Call, keep = (_value: unknown) => false): Call {
  const isNeeded = (field: string) =>
    field === 'workspaceId' || !query?.safeParse({ ...call.query, [field]: undefined }).success
  return {
    ...call,
    query: Object.fromEntries(Object.entries(call.query).filter(([field, value]) => isNeeded(field) || keep(value))),
  }
}

/** The way to every value inside, at any depth. */
function placesIn(value: unknown, at: Place): [Place, unknown][] {
  const inner = typeof value === 'object' && value ? Object.entries(value) : []
  return inner.flatMap(([key, item]) => [[[...at, key], item], ...placesIn(item, [...at, key])] as [Place, unknown][])
}

function withValue<T>(whole: T, [key, ...deeper]: Place, value: unknown): T {
  if (key === undefined) return value as T
  const inner = withValue((whole as Fields | undefined)?.[key], deeper, value)
  return (Array.isArray(whole) ? whole.with(Number(key), inner) : { ...whole, [key]: inner }) as T
}

async function send(route: Swept, { params, query, body, raw }: Call, token: string | undefined) {
  const path = route.pattern.replace(/:(\w+)/g, (_, name) => encodeURIComponent(`${params[name]}`))
  const search = new URLSearchParams(Object.entries(query).filter(([, value]) => value !== undefined) as string[][])
  const response = await fetch(
    `${route.isOutside ? platform.outsideOrigin : `${platform.origin}/api`}${path}?${search}`,
    {
      method: route.method,
      headers: { 'Idempotency-Key': newId(), ...(token && { Authorization: `Bearer ${token}` }) },
      body: route.method === 'GET' ? undefined : (raw ?? JSON.stringify(body)),
      redirect: 'manual',
    },
  )
  const isStream = response.headers.get('Content-Type') === 'text/event-stream'
  const text = isStream ? ((await response.body?.cancel()) ?? '') : await response.text()
  return { status: response.status, text }
}

const attempt = async (...request: Parameters<typeof send>) => ({ ...(await send(...request)), wrote: undoWrites() })

/** The first read of the route's area that what was just stored breaks. */
async function brokenRead({ area }: Swept) {
  for (const read of ROUTES.filter((other) => other.area === area && other.method === 'GET')) {
    if ((await send(read, unfiltered(read, callOf(read)), tokens.owner)).status >= 500) return read.name
  }
}

function* malformedCalls(route: Swept): Generator<[string, Call]> {
  const full = callOf(route)
  const call = unfiltered(route, full)
  for (const part of ['params', 'query'] as const) {
    for (const [place] of placesIn(full[part], [part])) {
      for (const text of BAD_TEXTS) yield [`${place.join('.')} = ${text}`, withValue(call, place, text)]
      yield [`${place.join('.')} left out`, withValue(call, place, undefined)]
    }
  }
  yield ['prototype keys in the query', { ...call, query: { ...call.query, ['__proto__']: 'x', constructor: 'x' } }]
  if (route.method === 'GET') return
  for (const raw of BROKEN_BODIES) yield [`body = ${raw}`, { ...call, raw }]
  const inBody = placesIn(call.body, ['body']).map(([place]) => place)
  for (const place of inBody) yield [`${place.join('.')} left out`, withValue(call, place, undefined)]
  for (const place of [['body'], ...(route.body ? [['body', '__proto__']] : []), ...inBody]) {
    const frame = JSON.stringify(withValue(call, place, SLOT).body)
    for (const json of BAD_JSON) {
      yield [`${place.join('.')} = ${json}`, { ...call, raw: frame.replace(`"${SLOT}"`, () => json) }]
    }
  }
}

const SHARES = 8

export function sweepRoutes(number: number) {
  const share = ROUTES.filter((_, index) => index % SHARES === number - 1)
  let readyAt: number

  beforeAll(async () => {
    await setUp()
    readyAt = await controlClient(platform.origin).now()
  }, 60_000)
  // On a busy machine the sweep outlasts the moment at which the next reminder is due, and would note its writes.
  beforeEach(async () => void (await controlClient(platform.origin).setClock(readyAt)))
  afterAll(() => platform.close())

  describe.each(share.map((route) => [route.name, route] as const))('%s', (name, route) => {
    test('serves who may call it and nobody else', { timeout: 60_000 }, async () => {
      const call = callOf(route)
      const { status, text } = await attempt(route, call, tokens.owner)
      if (!NEVER_SUCCEED.includes(name)) {
        expect(status, `The sweep needs EXAMPLES for this route: ${JSON.stringify(call)} got ${text}`).toBeLessThan(400)
      }
      if (route.need === 'public') return

      const below = {
        account: [],
        member: ['removed'],
        admin: ['removed', 'staff'],
        owner: ['removed', 'staff', 'admin'],
      }
      for (const [who, token] of Object.entries(deadTokens)) {
        expect.soft(await attempt(route, call, token), `${who} token`).toMatchObject({ status: 401, wrote: [] })
      }
      for (const who of below[route.need] as (keyof typeof tokens)[]) {
        expect.soft(await attempt(route, call, tokens[who]), who).toMatchObject({ status: 403, wrote: [] })
      }
      if (route.need !== 'account') {
        await expectBusinessesApart(unfiltered(route, call))
        const withIds = unfiltered(route, call, (value) => homeIds.has(value as string))
        await expectBusinessesApart(withValue(withIds, ['query', 'workspaceId'], HOME))
      } else if (Object.keys(call.params).length > 0) {
        expect((await attempt(route, call, tokens.stranger)).status, "another account's id").toBeGreaterThanOrEqual(400)
      }
    })

    /** To the stranger an id of business A must be worth as much as an id that nothing has. */
    async function expectBusinessesApart(home: Call) {
      const own: Call = JSON.parse(toTwin(JSON.stringify(home)))
      const idPlaces = placesIn(home, []).filter(([, value]) => homeIds.has(value as string))
      const extraPlaces = ['query', 'body'].map((part): [Place, unknown] => [[part, 'workspaceId'], HOME])
      const recordPlaces = idPlaces.filter(([, id]) => id !== HOME)
      const singly = [...idPlaces, ...extraPlaces].map((one) => [one])

      // A count or a sum that takes in another business names no id. New ids, keys and times differ anyway,
      // and how often a receipt was shown elsewhere is meant to, as are the looks of a city's other pages.
      const beside = await attempt(route, own, tokens.stranger)
      sql('DELETE FROM records WHERE workspace = ?', HOME)
      platform.store.forget()
      const alone = await attempt(route, own, tokens.stranger)
      const steady = ({ text }: typeof alone) =>
        text.replace(/[\w-]{20,}|T\d\d:[\d:.]+|"otherWorkspaces":\d+|"fingerprints":.*/g, '')
      expect.soft(steady(beside), 'the answer with and without business A').toBe(steady(alone))

      for (const swapped of [[], idPlaces, recordPlaces, ...singly]) {
        const label = `business A's id in [${swapped.map(([place]) => place.join('.'))}]`
        const callWith = (pick: (id: unknown) => unknown) =>
          swapped.reduce((call, [place, id]) => withValue(call, place, pick(id)), own)
        const foreign = await attempt(route, callWith(String), tokens.stranger)
        const named = [foreign.text, ...foreign.wrote].join().match(UUID) ?? []
        expect.soft(foreign.status, label).toBeLessThan(swapped.length > 0 || NEVER_SUCCEED.includes(name) ? 500 : 400)
        expect
          .soft(
            named.filter((id) => homeIds.has(id)),
            `${label}: answered or stored`,
          )
          .toEqual([])
        if (foreign.status >= 400) expect.soft(foreign.wrote, label).toEqual([])
        else {
          const unknown = await attempt(route, callWith(newId), tokens.stranger)
          expect.soft([foreign.status, foreign.text.length], label).toEqual([unknown.status, unknown.text.length])
        }
      }
    }

    test('takes malformed input without breaking, and stores nothing that it refuses', {
      timeout: 120_000,
    }, async () => {
      const faults: string[] = []
      for (const [label, call] of malformedCalls(route)) {
        const { status } = await send(route, call, tokens.owner)
        const broken = status < 400 && route.method !== 'GET' && (await brokenRead(route))
        const wrote = undoWrites()
        const note = (fault: string) => faults.push(`${JSON.stringify(label.slice(0, 70))} (${label.length}): ${fault}`)
        if (status >= 500) note(`answers ${status}`)
        if (status >= 400 && wrote.length > 0) note(`answers ${status} and stores ${wrote[0]?.slice(0, 200)}`)
        if (!route.upload && wrote.some((row) => row.includes(ENDLESS_TEXT)))
          note('is stored: give the field a maximum')
        if (broken) note(`is stored and breaks ${broken}`)
      }
      expect(faults).toEqual([])
      expect(Object.keys(Object.prototype)).toEqual([])
    })
  })
}
