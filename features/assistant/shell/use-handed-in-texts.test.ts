/*
 * Checks when useHandedInTexts sends a requested text, replaying presses as rerenders with a new
 * nonce while isBusy goes on and off.
 */
import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { useHandedInTexts } from './use-handed-in-texts'

test('a suggestion that is pressed again during its answer is not sent twice, and another one waits', () => {
  const send = vi.fn()
  const show = ({ text, nonce, isBusy }: { text: string; nonce: number; isBusy: boolean }) => ({
    ...{ sendRequest: { text, nonce }, isBusy, send, setDraft: vi.fn() },
    actions: { loaded: true, enabled: true },
  })
  const { rerender } = renderHook((props) => useHandedInTexts(show(props)), {
    initialProps: { text: 'الف', nonce: 1, isBusy: false },
  })
  for (const [text, nonce] of [
    ['الف', 2],
    ['ب', 3],
  ] as const) {
    // Each press arrives while busy and then sees the answer end. Nonce 2 repeats the text being
    // answered and is dropped; nonce 3 brings another text, which goes out once idle.
    rerender({ text, nonce, isBusy: true })
    rerender({ text, nonce, isBusy: false })
  }
  expect(send.mock.calls).toEqual([['الف'], ['ب']])

  // Answered, and asked again while a typed message is being answered.
  for (const isBusy of [true, false, true]) rerender({ text: 'ب', nonce: 3, isBusy })
  // Same text under a new nonce, but its own answer has ended, so it counts as a fresh request.
  for (const isBusy of [true, false]) rerender({ text: 'ب', nonce: 4, isBusy })
  expect(send.mock.calls).toEqual([['الف'], ['ب'], ['ب']])
})
