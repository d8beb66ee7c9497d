/*
 * Holds `comparePersian` to the order of the platform's Persian collator.
 */
import { expect, test } from 'vitest'
import { comparePersian } from './persian-order'

test('names are ordered as the platform orders them', () => {
  const names = [
    'سارا سادات',
    'یاس',
    'سارا',
    'هانا',
    'وحید',
    'گلی',
    'Sara',
    'ژاله',
    'کتایون',
    'زهرا',
    'پری\u200cسا',
    'آذر',
    'اکرم',
    '',
  ]
  // 'Sara' is outside `ALPHABET`, so both branches must agree within one sort.
  expect([...names].sort(comparePersian)).toEqual([...names].sort(new Intl.Collator('fa').compare))
})
