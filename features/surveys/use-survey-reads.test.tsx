/*
 * Checks against a fake server how usePendingOwnerSurvey treats a failed read, both before there
 * is a survey and after one has arrived.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { mutate } from 'swr'
import { expect, test } from 'vitest'
import { FetchDefaultsProvider } from '@/shell/frame/guard/fetch-defaults-provider'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { pendingOwnerSurveyKey } from './survey-keys'
import { usePendingOwnerSurvey } from './use-survey-reads'

const PENDING = 'GET /me/surveys/pending'

test("a failed read of the owner's survey means none, but does not take away the one that she is answering", async () => {
  signInAs('owner')
  const readAgain = () => act(() => mutate(pendingOwnerSurveyKey('w1')))
  // The answer stays in place for later reads, while the cut takes down just the next one. The
  // first read therefore fails and the second succeeds.
  fakeServer().answer(PENDING, { items: [{ invitationId: 'i1' }] })
  fakeServer().cut(PENDING, { times: 1 })
  const { result } = renderHook(() => usePendingOwnerSurvey('w1', true), { wrapper: FetchDefaultsProvider })
  await waitFor(() => expect(result.current).toEqual({ data: null, isLoading: false }))

  await readAgain()
  fakeServer().cut(PENDING, { times: 1 })
  await readAgain()
  // Three reads went out: failed, answered, failed. Without this count the last check would also
  // pass if the third read had never been sent.
  expect(fakeServer().sent(PENDING)).toHaveLength(3)
  expect(result.current.data).toEqual({ invitationId: 'i1' })
})
