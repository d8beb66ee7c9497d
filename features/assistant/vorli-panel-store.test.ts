/*
 * Checks which chat an opening leads to, and that waiting texts are handed over once or dropped at
 * sign-out.
 */
import { beforeEach, expect, test } from 'vitest'
import { emptyAfterSignOut } from '@/core/session/sign-out'
import { useVorliPanelStore } from './vorli-panel-store'

const panel = useVorliPanelStore.getState

// Puts the store back to its initial state, which the expected `openNonce` of 1 relies on.
beforeEach(emptyAfterSignOut)

test.each([
  [{}, 's1'],
  [{ draft: 'سلام' }, 's1'],
  [{ sessionId: null }, null],
  [{ send: 'سلام' }, null],
  [{ send: 'سلام', sessionId: 's2' }, 's2'],
])('opening with %o while chat s1 is shown leads to chat %s', (options, sessionId) => {
  panel().setSessionId('s1')
  panel().openPanel(options)
  expect(panel()).toMatchObject({ open: true, openNonce: 1, sessionId })
})

// `draftNonce` reaches 2 although the text is the same both times.
test('a text is handed over once per opening, and never to the next person', () => {
  panel().openPanel({ draft: 'سلام' })
  panel().openPanel({ draft: 'سلام' })
  expect([panel().takeDraft(), panel().takeDraft(), panel().draftNonce]).toEqual(['سلام', null, 2])
  panel().openPanel({ send: 'نوبت را لغو کن' })
  emptyAfterSignOut()
  expect(panel().takePendingSend()).toBeNull()
})
