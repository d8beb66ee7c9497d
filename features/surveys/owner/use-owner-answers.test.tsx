/*
 * Checks when useOwnerAnswers sends answers to the server: after a pause in the changes, on
 * leaving, and on finishing. Fake timers move the clock by exact amounts, and the fake server's
 * record of request bodies is compared with the expected list.
 */
import { act, renderHook } from '@testing-library/react'
import { StrictMode } from 'react'
import { afterEach, expect, test, vi } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useOwnerAnswers } from './use-owner-answers'

const ANSWERS = 'PUT /me/surveys/i1/answers'
const SURVEY = { invitationId: 'i1', title: '', definition: { overall: { enabled: true, title: '' }, questions: [] } }

afterEach(() => void vi.useRealTimers())

/**
 * StrictMode runs effects twice on mount, which is what gives the check for a single "opened"
 * request its weight.
 */
function startAnswering() {
  signInAs()
  vi.useFakeTimers()
  fakeServer().answer(ANSWERS, {})
  const { result, unmount } = renderHook(() => useOwnerAnswers('w1', SURVEY), { wrapper: StrictMode })
  return {
    leave: unmount,
    rate: (score: number) => act(() => result.current.change({ q_overall: score })),
    // Swallows the rejection, so a failed finish does not end the test before its aftermath is
    // checked.
    finish: () => act(() => result.current.finish().catch(() => {})),
  }
}

/**
 * Returns every body sent so far, not just those sent during this wait.
 */
async function sentAfter(ms: number) {
  await vi.advanceTimersByTimeAsync(ms)
  return fakeServer()
    .sent(ANSWERS)
    .map(({ body }) => body)
}

const saved = (score: number, finish: boolean) => ({ answers: { q_overall: score }, finish })

test('a burst of changes is saved once, and a change is saved at once on leaving', async () => {
  const { rate, leave } = startAnswering()
  rate(1)
  await sentAfter(600)
  // Comes 600 ms into the first wait and restarts it: 699 ms later nothing has gone out, and one
  // more millisecond sends score 2 alone.
  rate(2)
  expect(await sentAfter(699)).toEqual([])
  expect(await sentAfter(1)).toEqual([saved(2, false)])

  rate(3)
  leave()
  expect(await sentAfter(0)).toEqual([saved(2, false), saved(3, false)])
  expect(await sentAfter(5000)).toHaveLength(2)
  expect(fakeServer().sent('POST /me/surveys/i1/opened')).toHaveLength(1)
})

test.each([
  ['nothing follows a finish', false, [saved(4, true)]],
  ['the answers of a failed finish are saved on leaving', true, [saved(4, true), saved(4, true), saved(4, false)]],
])('%s', async (_, fails, sent) => {
  const { rate, finish, leave } = startAnswering()
  // Two cuts are needed because the finish goes out twice before it fails, as the two finish
  // bodies in the expected list show.
  if (fails) fakeServer().cut(ANSWERS, { times: 2 })
  rate(4)
  await finish()
  leave()
  expect(await sentAfter(0)).toEqual(sent)
  // The long wait proves that no timer is left to send the answers again.
  expect(await sentAfter(5000)).toEqual(sent)
})
