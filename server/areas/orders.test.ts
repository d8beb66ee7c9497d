import { expect, test } from 'vitest'
import { toPersianDigits } from '@/core/digits'
import type { Order } from '@/features/orders/order'
import { CUSTOMERS, PINNED_TODAY, SAMPLE } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'

const platform = testPlatform()
const workspaceId = SAMPLE.businessA.id
const NOW = `${PINNED_TODAY}T11:20:00`

const ask = (query: Record<string, string | number | boolean>) =>
  platform.as(SAMPLE.staff).get('/orders', { workspaceId, limit: 200, ...query })
const list = async (query = {}): Promise<Order[]> =>
  (await Promise.all([1, 2].map((page) => ask({ ...query, page })))).flatMap(({ data }) => data)
const startOf = ({ appointment, createdAt = '' }: Order) => appointment?.startTime ?? createdAt
const isRegulars = ({ customerId }: Order) => customerId === CUSTOMERS.regular.id

test.each<[object, (order: Order) => unknown]>([
  [{ customerId: CUSTOMERS.regular.id }, isRegulars],
  [{ q: CUSTOMERS.regular.fullName }, isRegulars],
  [{ search: '+98 912 111 0001' }, isRegulars],
  [{ q: toPersianDigits(1017) }, ({ orderNumber, customer }) => `${orderNumber} ${customer?.phone}`.includes('1017')],
  [{ orderNumber: '1017' }, ({ orderNumber }) => orderNumber === '1017'],
  [{ status: 'pending' }, ({ appointment }) => appointment?.status === 'pending'],
  [{ isOpen: false, stage: 'completed' }, ({ isOpen, orderStatus }) => !isOpen && orderStatus === 'completed'],
  [{ stage: 'no_show' }, ({ appointment }) => appointment?.cancelReason === 'no_show'],
  [{ stage: 'cancelled' }, ({ appointment }) => appointment?.cancelReason && appointment.cancelReason !== 'no_show'],
  [{ isOpen: true, excludeUnclosed: true }, ({ isOpen, appointment }) => isOpen && (appointment?.endTime ?? '') > NOW],
  [{ appointmentFrom: PINNED_TODAY, appointmentTo: PINNED_TODAY }, (order) => startOf(order).startsWith(PINNED_TODAY)],
  [{ startDate: PINNED_TODAY, endDate: PINNED_TODAY }, ({ createdAt }) => createdAt?.startsWith(PINNED_TODAY)],
])('the list filters by %j', async (query, fits) => {
  const expected = (await list()).filter(fits)
  expect(expected).not.toEqual([])
  expect(await list(query)).toEqual(expected)
})

test('the latest visit comes first unless asked otherwise, and the pages stand beside the list', async () => {
  const all = await list()
  expect(all.map(startOf)).toEqual(all.map(startOf).sort().reverse())
  expect(await list({ sortOrder: 'asc' })).toEqual(all.toReversed())
  expect(await ask({ page: 2, limit: 10 })).toMatchObject({
    data: all.slice(10, 20),
    pagination: { total: all.length },
  })
})

test('an order outlives its customer, and stays inside its business', async () => {
  const owner = platform.as(SAMPLE.owner)
  const [order] = await list({ customerId: CUSTOMERS.regular.id })
  await owner.delete(`/customers/workspaces/${workspaceId}/${CUSTOMERS.regular.id}`)
  expect((await owner.get(`/orders/${order?.id}`)).data).toEqual({
    ...order,
    workspace: { name: SAMPLE.businessA.name },
  })

  const [ofB] = (await owner.get('/orders', { workspaceId: SAMPLE.businessB.id })).data
  expect(await list({ customerId: ofB.customerId })).toEqual([])
  expect(outcomeOf(await ask({ workspaceId: SAMPLE.businessB.id }))).toMatch(/^403/)
  expect(outcomeOf(await platform.as(SAMPLE.staff).get(`/orders/${ofB.id}`, { workspaceId }))).toMatch(/^40[34]/)
})
