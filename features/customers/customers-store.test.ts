/*
 * Drives the customers store through its own methods and then reads its state. Where timing
 * matters, `holdRequests` keeps the answers back so that the test chooses the order in which they
 * arrive.
 */
import { beforeEach, expect, test } from 'vitest'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import type { Customer } from './customer'
import { useCustomersStore } from './customers-store'

const LIST = '/customers/workspaces/w1'
const sara = { id: 'c1', workspaceId: 'w1', fullName: 'سارا بهرامی', phone: '09120001111' } as Customer
const sadaf = { ...sara, id: 'c2', fullName: 'صدف ملکی', email: 'Sadaf@example.com' }
const store = useCustomersStore.getState

beforeEach(() => void signInAs())

test('identical loads share a request until another begins, and only the newest answer counts', async () => {
  const answer = holdRequests(LIST)
  // The second load joins the first. Page 2 then takes over as the load in flight, so the last
  // page 1 matches nothing and is sent anew: three requests for four loads. The empty first answer
  // and the late 500 belong to overtaken loads and change neither the rows nor `error`.
  const loads = [1, 1, 2, 1].map((page) => store().fetchCustomers('w1', page))
  answer({ page: 1 }, { customers: [] })
  answer({ page: 1 }, { customers: [sara] })
  await loads[3]
  answer({ page: 2 }, refusal(500, 'INTERNAL_ERROR'))
  await Promise.all(loads)
  expect(
    fakeServer()
      .sent()
      .map(({ query }) => query.page),
  ).toEqual(['1', '2', '1'])
  expect(store()).toMatchObject({ customers: [sara], isLoading: false, error: null })
})

test('a failed load keeps the customers on screen', async () => {
  store().setCustomers([sara])
  fakeServer().cut(LIST)
  // The awaited load resolves although the request failed; the failure shows only in `error`.
  await store().fetchCustomers('w1', 2)
  expect(store()).toMatchObject({ customers: [sara], isLoading: false, error: expect.any(String) })
})

test('the total follows a customer who is added, once however often she is', () => {
  store().setPagination({ total: 0, page: 1, limit: 10, totalPages: 0 })
  store().addCustomer(sara)
  // The held row is replaced, one row before and one after, so the total grows by 0 this time.
  store().addCustomer(sara)
  expect(store()).toMatchObject({ customers: [sara], pagination: { total: 1 } })
})

test('a page beyond the end gives way to the last one', async () => {
  fakeServer().answer(LIST, ({ query }) => ({
    customers: query.page === '2' ? [sara] : [],
    pagination: { total: 11, page: Number(query.page), totalPages: 2 },
  }))
  // Page 4 is empty, while 11 customers at 10 a page make ceil(11 / 10) = 2 pages, so page 2 is
  // read instead.
  await store().fetchCustomers('w1', 4)
  expect(store()).toMatchObject({ customers: [sara], pagination: { page: 2 } })
})

test('nobody of one business is left, or arrives late, once another is selected', async () => {
  const answer = holdRequests(LIST)
  store().setCustomers([sara])
  const load = store().fetchCustomers('w1')
  const { selectedWorkspace, setSelectedWorkspace } = useWorkspaceStore.getState()
  // Selecting w2 empties the store and cancels the load, so the held answer is dropped. The later
  // `addCustomer` is ignored because that customer belongs to w1.
  setSelectedWorkspace({ ...selectedWorkspace!, id: 'w2' })
  answer({}, { customers: [sadaf] })
  await load
  store().addCustomer(sadaf)
  expect(store()).toMatchObject({ customers: [], pagination: null, isLoading: false })
})

test('the held customers are filtered by name, phone or e-mail', () => {
  store().setCustomers([sara, sadaf])
  const filtered = (text: string) => {
    store().setSearchQuery(text)
    return store().getFilteredCustomers()
  }
  // The empty text is part of every text and keeps both. '0001' also finds both, since the second
  // customer is a copy with the same phone; 'sADAF@' shows that case is ignored.
  expect(['', 'بهرام', '0001', 'sADAF@'].map(filtered)).toEqual([[sara, sadaf], [sara], [sara, sadaf], [sadaf]])
})
