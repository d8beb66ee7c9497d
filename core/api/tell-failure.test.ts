/*
 * Puts different kinds of failed request through `tellFailure` and counts the error toasts. Where
 * `reported` wraps the request, the global handler has already seen the same error, and the total
 * must still be one.
 */
import { expect, test } from 'vitest'
import { fakeServer, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { apiClient, SILENT } from './api-client'
import { required } from './read-answer'
import { reported } from './reported'
import { tellFailure } from './tell-failure'

const write = () => apiClient.post('/notes')
const cut = () => Promise.reject(new TypeError('Failed to fetch'))
const refused = () => refusal(422, 'INVALID')

test.each<[string, () => Response | Promise<never> | null, () => Promise<unknown>, number]>([
  ['a lost network', cut, () => reported(write), 1],
  ['a refusal', refused, () => reported(write), 1],
  ['a silent refusal', refused, () => apiClient.post('/notes', {}, SILENT), 1],
  ["a host's own error page", () => new Response('<html>', { status: 502 }), write, 1],
  ['an answer without its record', () => null, () => reported(async () => required(await write(), 'ثبت نشد.')), 1],
  ['a read on the way', refused, () => reported(() => apiClient.get('/notes')), 1],
  ['a cancelled request', refused, () => apiClient.post('/notes', {}, { signal: AbortSignal.abort() }), 0],
])('%s', async (_, reply, send, told) => {
  signInAs()
  fakeServer().answer('/notes', reply)
  const toasts = watchErrorToasts()

  // `unreachable` stands beside `tellFailure`, not before it in the chain, so an unexpected
  // success fails the test instead of being told as one more failure.
  await send().then(() => expect.unreachable(), tellFailure)

  // `tellFailure` does not wait for its toast, so the count is polled.
  await expect.poll(toasts).toHaveLength(told)
})
