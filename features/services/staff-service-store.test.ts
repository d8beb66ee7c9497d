/*
 * Tests how the staff-service store replaces and loads the members of a service. `bulkAssign` is
 * checked for its counts, for the order of the rows it leaves and for sparing changes made by
 * others; `fetchByService` is checked for sharing and overtaking.
 */
import { afterEach, expect, test } from 'vitest'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { useStaffServiceStore } from './staff-service-store'

const store = () => useStaffServiceStore.getState()
/**
 * The row id differs from the user id, so a test can tell a row the server gave from one the store
 * made up.
 */
const row = (userId: string) => ({ id: `row-${userId}`, userId, serviceId: 's', isActive: true })
/**
 * Undefined while the store holds nothing for "s".
 */
const rowIds = () => store().byServiceId.s?.map(({ id }) => id)

afterEach(() => store().clear())

test('replacing the members lets every write settle and keeps the rows that the server still holds', async () => {
  const server = fakeServer()
  server.answer('GET /staff-services/w', { data: { staffServices: ['kept', 'stuck', 'gone'].map(row) } })
  server.answer('POST /staff-services/w', ({ body }) => {
    const { userId } = body as { userId: string }
    return userId === 'refused' ? refusal(500, 'INTERNAL_ERROR') : { data: { staffService: row(userId) } }
  })
  server.answer('DELETE /staff-services/w/row-gone', {})
  // This deletion never gets through, so its row must stay in the list.
  server.cut('DELETE /staff-services/w/row-stuck')

  const result = await store().bulkAssign('w', 's', ['refused', 'second', 'kept', 'first'])
  // Three are to be added: "second" and "first" succeed and "refused" fails. Two are to be
  // removed: "gone" succeeds and "stuck" fails. That makes 2 failures, and neither stops the other
  // writes.
  expect(result).toEqual({ added: 2, removed: 1, failed: 2 })
  // Added rows come first, in the order of the selection, followed by the rows the server still
  // holds.
  expect(rowIds()).toEqual(['row-second', 'row-first', 'row-kept', 'row-stuck'])
})

test('whoever a colleague has added or taken out meanwhile is left alone', async () => {
  const server = fakeServer()
  server.answer('GET /staff-services/w', { data: { staffServices: ['kept', 'dropped', 'hers'].map(row) } })
  server.answer('POST /staff-services/w', ({ body }) => ({
    data: { staffService: row((body as { userId: string }).userId) },
  }))
  server.answer('DELETE /staff-services/w/row-dropped', {})
  // The dialog showed "kept", "dropped" and "left".
  const result = await store().bulkAssign('w', 's', ['kept', 'left', 'added'], ['dropped', 'added'])
  // The fourth argument limits the writes to touched members. "left" is selected but untouched, so
  // it is not added back; "hers" is unselected but untouched, so it is not removed.
  expect(result).toEqual({ added: 1, removed: 1, failed: 0 })
  expect(rowIds()).toEqual(['row-added', 'row-kept', 'row-hers'])
})

test('nothing is written when the current members cannot be read', async () => {
  const server = fakeServer()
  server.cut('GET /staff-services/w')
  await expect(store().bulkAssign('w', 's', ['sara'])).rejects.toThrow()
  // The one request is the failed read itself, so no write followed it.
  expect(server.sent()).toHaveLength(1)
  expect(store().error).not.toBeNull()
})

test('equal loads share a request, only the newest is used, and rows already held keep their ids', async () => {
  const server = fakeServer()
  server.answer('POST /staff-services/w', { data: { staffService: row('sara') } })
  // Puts a row with a real id in the store before the loads below.
  await store().assign('w', 's', 'sara')

  const answer = holdRequests('/staff-services/w/service/s/staff')
  const load = (activeOnly: boolean) => store().fetchByService('w', 's', { activeOnly })
  const [overtaken, shared, newest] = [load(false), load(false), load(true)]
  // The same promise, not just an equal one. A different `activeOnly` makes a separate load.
  expect(shared).toBe(overtaken)
  answer({ activeOnly: true }, { staff: [{ id: 'elham' }, { id: 'sara' }] })
  await newest
  answer({ activeOnly: false }, { staff: [] })
  await overtaken
  // The staff answer lists members without row ids. "sara" keeps the id already held, while
  // "elham" gets one made of the service and member ids. The late empty answer changes nothing.
  expect(rowIds()).toEqual(['s:elham', 'row-sara'])
})
