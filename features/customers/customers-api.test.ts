/*
 * Runs `customersApi` against a fake server and looks at both ends of a call: the path, query,
 * headers or body that went out, and what came back to the caller. Refusals are judged by the
 * rejected error, by what `customerConflictOf` reads from it and by the number of error toasts.
 */
import { beforeEach, expect, test } from 'vitest'
import { fakeServer, refusal, type SentRequest } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { customerConflictOf } from './customer'
import { customersApi } from './customers-api'

const LIST = '/customers/workspaces/w1'
const nika = { firstName: 'نیکا', lastName: 'سپهری', phone: '09351234567', email: '', birthDate: '', notes: '' }
/**
 * Turns a rejection into a value that can be inspected: a failed request gives its error, a
 * fulfilled one gives undefined.
 */
const failureOf = (request: Promise<unknown>) => request.then(undefined, (error: unknown) => error)

beforeEach(() => void signInAs())

test('a search is sent as typed, and a malformed list is an empty page', async () => {
  fakeServer().answer(`GET ${LIST}`, {})
  expect(await customersApi.getCustomers('w1')).toMatchObject({ customers: [], pagination: { totalPages: 0 } })
  await customersApi.getCustomers('w1', 2, 10, ' سارا ')
  // The first call had an empty search, which leaves the query altogether; the spaces around the
  // second one are kept.
  expect(
    fakeServer()
      .sent()
      .map(({ query }) => query.search),
  ).toEqual([undefined, ' سارا '])
})

test('an id from the address stays one segment of the path', async () => {
  const server = fakeServer()
  await expect(customersApi.getCustomerById('w1', '..')).rejects.toThrow()
  await failureOf(customersApi.getCustomerById('w1', '../w2?x'))
  // Only the second id reached the server. The bare `..` was rejected before anything was sent,
  // and in the other the `/` and `?` were encoded, so they open neither a new segment nor a query.
  expect(server.sent().map(({ path }) => path)).toEqual([`${LIST}/..%2Fw2%3Fx`])
})

test('a create goes with the key of its form, or with a new one', async () => {
  const server = fakeServer()
  server.answer(`POST ${LIST}`, { customer: { id: 'c1' } })
  for (const idempotencyKey of ['own', undefined, undefined])
    await customersApi.createCustomer('w1', nika, { idempotencyKey })
  const keys = server.sent(`POST ${LIST}`).map(({ headers }) => headers.get('Idempotency-Key'))
  // Three different keys from three calls: the given one and two fresh ones that also differ from
  // each other.
  expect([keys[0], new Set(keys).size]).toEqual(['own', 3])
})

// The columns are status, code, details, expected conflict and expected toasts. The number 42
// becomes the text '42', and a blank name becomes null. A 409 with a foreign code is no conflict
// but stays quiet; a conflict code under 400 is no conflict either, and toasts.
test.each([
  [
    409,
    'CUSTOMER_PHONE_EXISTS',
    { customerId: 42, fullName: ' لیلا ' },
    { deleted: false, customerId: '42', fullName: 'لیلا' },
    0,
  ],
  [409, 'CUSTOMER_ALREADY_EXISTS', { fullName: ' ' }, { deleted: false, customerId: null, fullName: null }, 0],
  [409, 'CUSTOMER_DELETED', undefined, { deleted: true, customerId: null, fullName: null }, 0],
  [409, 'IDEMPOTENCY_IN_PROGRESS', undefined, null, 0],
  [400, 'CUSTOMER_PHONE_EXISTS', undefined, null, 1],
])('a quiet create refused with %i %s', async (status, code, details, conflict, toastCount) => {
  const toasts = watchErrorToasts()
  fakeServer().answer(`POST ${LIST}`, () => refusal(status, code, { details }))
  const error = await failureOf(customersApi.createCustomer('w1', nika, { quietConflict: true }))
  expect(customerConflictOf(error)).toEqual(conflict)
  expect(await toasts()).toHaveLength(toastCount)
})

test('an answer without the customer is a failure, which toasts unless the create is silent', async () => {
  const toasts = watchErrorToasts()
  fakeServer().answer(`POST ${LIST}`, {})
  await expect(customersApi.createCustomer('w1', nika, { silent: true })).rejects.toThrow('مشتری ثبت نشد.')
  expect(await toasts()).toHaveLength(0)
  await expect(customersApi.createCustomer('w1', nika)).rejects.toThrow('مشتری ثبت نشد.')
  expect(await toasts()).toHaveLength(1)
})

test('phones are checked in slices whose answers are joined in order', async () => {
  const phonesOf = ({ body }: SentRequest) => (body as { phones: string[] }).phones
  // Echoes the first phone of each slice and leaves out `deleted`. The phones 0 to 2000 split into
  // 0–1999 and 2000, hence '0' and '2000' in the joined answer. The empty check before it sends no
  // request, so only two are counted.
  fakeServer().answer(`POST ${LIST}/import/check`, (request) => ({ existing: [phonesOf(request)[0]] }))
  await customersApi.checkImport('w1', [])
  const taken = await customersApi.checkImport('w1', [...Array(2001).keys()].map(String))
  expect(taken).toEqual({ existing: ['0', '2000'], deleted: [] })
  expect(
    fakeServer()
      .sent()
      .map((request) => phonesOf(request).length),
  ).toEqual([2000, 1])
})
