/*
 * Runs three calls on one `changedSince` closure, whose memory of changed fields carries over.
 */
import { expect, test } from 'vitest'
import { changedSince } from './changed-fields'

test('only changed fields are sent, and one that was sent before is sent again when it is set back', () => {
  const changesIn = changedSince({ phone: '1', note: 'a', tags: ['x'] })
  expect(changesIn({ phone: '1', note: 'a', tags: ['x'] })).toEqual({})
  expect(changesIn({ phone: '2', note: 'a', tags: ['x'] })).toEqual({ phone: '2' })
  // `phone` equals its first value again, yet goes out because the second call recorded it.
  expect(changesIn({ phone: '1', note: 'b', tags: ['x'] })).toEqual({ phone: '1', note: 'b' })
})
