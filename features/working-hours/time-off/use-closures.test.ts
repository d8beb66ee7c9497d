import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { useApiErrorToasts } from '@/shell/frame/guard/use-api-error-toasts'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { WHOLE_DAY } from '../closures'
import { workingHoursApi } from '../working-hours-api'
import { useClosures } from './use-closures'

test('a refused day off, new or to be removed, is told by whoever shows the outcome alone', async () => {
  signInAs()
  const kind = { entityType: 'workspace', entityId: 'w1', format: 'block', period: 'once' } as const
  const row = { id: 'r1', ...kind, date: '1499-01-01', ...WHOLE_DAY }
  const server = fakeServer()
  server.answer('GET /working-hours', { workingHours: [row] })
  for (const route of ['POST /working-hours', 'DELETE /working-hours/r1']) server.refuse(route, 403, 'FORBIDDEN')
  const toasts = watchErrorToasts()

  const { result } = renderHook(() => {
    useApiErrorToasts()
    return useClosures(['closures'], () => workingHoursApi.getWorkingHours(kind))
  })
  await waitFor(() => expect(result.current.groups).toHaveLength(1))
  const refused = { done: 0, failure: expect.objectContaining({ statusCode: 403 }) }
  const create = (block: object) => workingHoursApi.createWorkingHours({ ...row, ...block })
  expect(await act(() => result.current.record([new Date()], WHOLE_DAY, create))).toEqual(refused)
  expect(await act(() => result.current.remove(result.current.groups![0]!))).toEqual(refused)
  expect(await toasts()).toEqual([])
})
