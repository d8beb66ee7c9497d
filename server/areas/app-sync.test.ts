/*
 * Tests the snapshot and the paged changes of the phone app's sync through its two routes. The
 * helpers add the workspace to each request and read as the owner unless told otherwise. The
 * second test follows the cursor as a phone would: from a snapshot, through the pages, to the
 * newest change.
 */
import { expect, test } from 'vitest'
import type { SyncChanges, SyncSnapshot } from '@/device/app-records'
import { booksClient, workspaceId } from '../books/testing'
import { CUSTOMERS, SAMPLE, SERVICES, TEAM } from '../seed/sample'
import { testPlatform } from '../testing'

const platform = testPlatform()
const { book, setStatus } = booksClient(platform)

/**
 * The workspace is appended with '&', so the path must already carry a query.
 */
async function read<Data>(path: string, as = SAMPLE.owner) {
  const { data } = await platform.as(as).get(`/app/sync/${path}&workspaceId=${workspaceId}`)
  return data as Data
}
const snapshot = (days: number, as = SAMPLE.owner) =>
  read<Required<SyncSnapshot>>(`snapshot?from=2026-11-09&days=${days}`, as)
const changes = (cursor: string | number, limit = 500) => read<SyncChanges>(`changes?cursor=${cursor}&limit=${limit}`)

test('a snapshot holds the asked days, living records only, and for staff everybody’s visits', async () => {
  const { appointments, customers } = await snapshot(2)
  const days = new Set(appointments.map(({ startTime }) => String(startTime).slice(0, 10)))
  expect([...days].sort()).toEqual(['2026-11-09', '2026-11-10'])
  const ids = customers.map(({ id }) => id)
  expect(ids).toContain(CUSTOMERS.regular.id)
  expect(ids).not.toContain(CUSTOMERS.deleted.id)
  expect(ids).not.toContain(CUSTOMERS.ofBusinessB.id)
  // A staff member gets the same visits as the owner, not just their own.
  expect((await snapshot(2, SAMPLE.staff)).appointments).toEqual(appointments)
})

test('pages of changes lead to the newest state', async () => {
  // The cursor is taken before the booking, so the pages must bring both the booking and its new
  // status.
  const { cursor: start } = await snapshot(8)
  const { data: visit } = await book({ services: [{ serviceId: SERVICES.haircut.id, staffId: TEAM.maryam.memberId }] })
  await setStatus(visit.id, 'in_progress')

  // With a limit of 1 the page reaches no further than the first change, yet the visit is already
  // 'in_progress', because changes carry the record as it is now.
  let page = await changes(start, 1)
  expect(page).toMatchObject({ hasMore: true, changes: [{ id: visit.id, data: { status: 'in_progress' } }] })
  while (page.hasMore) page = await changes(page.cursor, 3)
  expect(await changes(page.cursor)).toEqual({ changes: [], cursor: page.cursor, hasMore: false, resetRequired: false })

  // One past the newest change is a cursor the server cannot have given out, so it asks for a
  // reset.
  expect((await changes(Number(page.cursor) + 1)).resetRequired).toBe(true)
})
