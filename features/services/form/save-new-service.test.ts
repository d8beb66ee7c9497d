/*
 * Saves a new service against a fake server that refuses the staff assignment, and checks that no
 * error toast follows.
 */
import { renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import { createIntent } from '@/core/api/intent'
import { useApiErrorToasts } from '@/shell/frame/guard/use-api-error-toasts'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import type { ServiceInput } from '../service'
import { saveNewService } from './save-new-service'

test('a service that was saved is not followed by an alarm when its only member could not be assigned', async () => {
  signInAs()
  // Puts the app's handling of API errors in place, so that an alarm could appear at all.
  renderHook(useApiErrorToasts)
  const server = fakeServer()
  server.answer('POST /workspace/w1/services', { service: { id: 's1' } })
  server.answer('GET /workspace/workspaces/w1/users', { users: [{ id: 'm1' }] })
  server.refuse('POST /staff-services/w1', 500, 'INTERNAL_ERROR')
  const toasts = watchErrorToasts()

  await saveNewService('w1', { name: 'بافت مو' } as ServiceInput, createIntent())
  // Shows that the assignment was really tried; without it, the absence of toasts would prove
  // nothing.
  expect(server.sent('POST /staff-services/w1')).toHaveLength(1)
  expect(await toasts()).toEqual([])
})
