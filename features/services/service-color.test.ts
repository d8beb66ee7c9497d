import { expect, test } from 'vitest'
import { serviceColorVar } from './service-color'

test.each([
  ['', null],
  ['a', 'var(--color-svc-2)'],
  ['abc', 'var(--color-svc-7)'],
  // Its hash is the lowest 32-bit value, whose magnitude does not fit 32 bits.
  ['polygenelubricants', 'var(--color-svc-9)'],
])('the service "%s" is painted %s', (id, color) => expect(serviceColorVar(id)).toBe(color))
