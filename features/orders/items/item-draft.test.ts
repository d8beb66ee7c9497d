/*
 * Checks that a draft, once trimmed and compared with the stored line, leaves just the changed
 * fields to send, and that a note of one space becomes the empty text.
 */
import { expect, test } from 'vitest'
import { changedSince } from '@/core/changed-fields'
import type { OrderItem } from '../order'
import { draftOf, lineOf } from './item-draft'

const STORED = { serviceId: 's', staffId: 'a', quantity: 2, unitPrice: '650000', notes: 'چتری' } as OrderItem

test.each([
  [{}, {}],
  [{ price: 600_000 }, { price: 600_000 }],
  [{ notes: ' ' }, { notes: '' }],
  [
    { staffId: 'b', quantity: 1 },
    { staffId: 'b', quantity: 1 },
  ],
])('of a line where %j was changed, %j is sent', (changes, sent) => {
  expect(changedSince(draftOf(STORED))(lineOf({ ...draftOf(STORED), ...changes }))).toEqual(sent)
})
