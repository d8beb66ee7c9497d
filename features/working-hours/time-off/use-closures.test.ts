/*
 * Runs useClosures against a fake server to pin down what happens when a write is refused or its
 * answer is lost. The cases differ in what the list says after the failure: a row that isn't there
 * ends the recording with a failure, and one that is there makes the hook ask again with the same
 * key. Each test has its own SWR key, so that none reads the cached rows of another.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { IDEMPOTENCY_HEADER, withIdempotencyKey } from '@/core/api/idempotency'
import { formatJalaliDate } from '@/core/dates/wire'
import { useApiErrorToasts } from '@/shell/frame/guard/use-api-error-toasts'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { WHOLE_DAY } from '../closures'
import { workingHoursApi } from '../working-hours-api'
import { useClosures } from './use-closures'

const kind = { entityType: 'workspace', entityId: 'w1', format: 'block', period: 'once' } as const
/**
 * The date lies far ahead in the Jalali calendar, so the row counts as upcoming.
 */
const row = { id: 'r1', ...kind, date: '1499-01-01', ...WHOLE_DAY }
const readRows = () => workingHoursApi.getWorkingHours(kind)

test('a refused day off, new or to be removed, is told by whoever shows the outcome alone', async () => {
  signInAs()
  const server = fakeServer()
  server.answer('GET /working-hours', { workingHours: [row] })
  for (const route of ['POST /working-hours', 'DELETE /working-hours/r1']) server.refuse(route, 403, 'FORBIDDEN')
  const toasts = watchErrorToasts()

  // The general error toasts run beside the hook, so a failure that it didn't take for itself
  // would show up in `toasts`.
  const { result } = renderHook(() => {
    useApiErrorToasts()
    return useClosures(['closures'], readRows)
  })
  // `groups` is undefined until the first read is in, and remove() below needs a group from it.
  await waitFor(() => expect(result.current.groups).toHaveLength(1))
  const refused = { done: 0, failure: expect.objectContaining({ statusCode: 403 }) }
  // The block comes last in the spread, so the date and times from the hook replace those of
  // `row`.
  const create = (block: object) => workingHoursApi.createWorkingHours({ ...row, ...block })
  expect(await act(() => result.current.record([new Date()], WHOLE_DAY, create))).toEqual(refused)
  expect(await act(() => result.current.remove(result.current.groups![0]!))).toEqual(refused)
  expect(await toasts()).toEqual([])
})

test('a day off that a colleague has removed since its answer was lost is recorded anew', async () => {
  signInAs()
  const server = fakeServer()
  server.answer('GET /working-hours', { workingHours: [] })
  server.answer('POST /working-hours', { workingHours: row })
  // Only the first POST loses its answer; later ones get the row.
  server.cut('POST /working-hours', { times: 1 })
  const create = (block: object, key: string) =>
    workingHoursApi.createWorkingHours({ ...row, ...block }, withIdempotencyKey({}, key))

  const { result } = renderHook(() => useClosures(['removed'], readRows))
  const record = () => act(() => result.current.record([new Date()], WHOLE_DAY, create))
  // The list is empty after the lost answer, so the hook has no reason to repeat the write and
  // reports the failure.
  expect(await record()).toMatchObject({ done: 0 })
  expect(await record()).toEqual({ done: 1, failure: null })
  const [lost, ...later] = server.sent('POST /working-hours').map(({ headers }) => headers.get(IDEMPOTENCY_HEADER))
  // Three POSTs went out. The second repeats the lost key and is answered with r1, which the list
  // doesn't have, so a third goes out under a new key.
  expect(later.map((key) => key === lost)).toEqual([true, false])
})

test('the lost answer to a day off that was stored is fetched once more: it names the visits on that day', async () => {
  signInAs()
  const server = fakeServer()
  const today = new Date()
  // Today's date and the whole-day times make this row match the block being recorded, which is
  // how the hook sees that it was stored.
  const stored = { ...row, date: formatJalaliDate(today) }
  server.answer('GET /working-hours', { workingHours: [stored] })
  server.answer('POST /working-hours', { workingHours: stored })
  server.cut('POST /working-hours', { times: 1 })
  const answered = vi.fn()
  const create = async (block: object, key: string) => {
    const answer = await workingHoursApi.createWorkingHours({ ...row, ...block }, withIdempotencyKey({}, key))
    answered()
    return answer
  }

  const { result } = renderHook(() => useClosures(['lost'], readRows))
  expect(await act(() => result.current.record([today], WHOLE_DAY, create))).toEqual({ done: 1, failure: null })
  // The first call throws before it gets to `answered`, so the one count comes from the repeated
  // write.
  expect(answered).toHaveBeenCalledOnce()
})
