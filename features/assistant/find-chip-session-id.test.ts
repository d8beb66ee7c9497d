/*
 * Checks which conversation a tapped suggestion goes on with, given a fake server that lists two
 * sessions.
 */
import { beforeAll, expect, test } from 'vitest'
import { instantToWire } from '@/core/dates/tehran'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { findChipSessionId } from './find-chip-session-id'
import { VORLI_SETUP_STARTER } from './vorli-copy'

// Or the first case would spend its two seconds on loading code.
beforeAll(() => import('./vorli-api'), 60_000)

// The limit is 30 minutes, so 29 passes and 31 does not; -5 lies in the future. The last title is
// a cut-short setup message.
test.each([
  [29, 'وقت‌های فردا', 'newest'],
  [29, null, 'newest'],
  [31, 'وقت‌های فردا', null],
  [-5, 'وقت‌های فردا', null],
  [1, VORLI_SETUP_STARTER.slice(0, 12), null],
])('a conversation of %i minutes ago, titled %s, is continued as %s', async (minutes, title, id) => {
  signInAs()
  // The older session comes first in the list, so the right answer depends on sorting by age.
  fakeServer().answer('GET /workspace/w1/agent/sessions', () => [
    { id: 'older', updatedAt: new Date(Date.now() - 40 * 60_000).toISOString() },
    { id: 'newest', title, updatedAt: instantToWire(Date.now() - minutes * 60_000) },
  ])
  expect(await findChipSessionId('w1')).toBe(id)
})
