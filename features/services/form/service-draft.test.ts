/*
 * Pins down the rules around a service draft: which fields report errors, what is left out of the
 * sent values and where a stored choice lands in its list. The table cases lay their changes over
 * one valid draft, so an error can only come from the changed fields.
 */
import { expect, test } from 'vitest'
import { toServiceInput } from '../service-schema'
import { draftErrors, draftOf, type ServiceDraft, withStoredChoice } from './service-draft'

/**
 * A new draft has a blank name and category, and both are errors, so they are filled here.
 */
const valid: ServiceDraft = { ...draftOf(), name: 'بافت مو', megaCategoryId: crypto.randomUUID() }

test.each<[Partial<ServiceDraft>, string[]]>([
  [{}, []],
  [{ name: 'م'.repeat(101) }, ['name']],
  [{ description: 'م'.repeat(1001) }, ['description']],
  [{ estimatedDuration: 0 }, ['estimatedDuration']],
  [{ estimatedDuration: 1441 }, ['estimatedDuration']],
  [{ estimatedPrice: 100_000_000 }, []],
  [{ estimatedPrice: 100_000_001, priceType: 'in_person' }, []],
  [{ estimatedPrice: 100_000_001, name: '', megaCategoryId: '' }, ['estimatedPrice', 'megaCategoryId', 'name']],
])('draft %# breaks the rules of the right fields', (changes, fields) => {
  // Sorted because the expected lists are alphabetical, whatever order the schema reports in.
  expect(Object.keys(draftErrors({ ...valid, ...changes })).sort()).toEqual(fields)
})

test('what is sent has no blank description and no price that is told in person, but keeps hidden overrides', () => {
  const hidden = { onlineBookable: false, minNoticeMinutes: 30 }
  const sent = toServiceInput({ ...valid, ...hidden, description: '  ', priceType: 'in_person', estimatedPrice: 5000 })
  expect(sent).toMatchObject({ ...hidden, estimatedPrice: 0 })
  expect(sent).not.toHaveProperty('description')
  expect(toServiceInput({ ...valid, description: ' با مهره ' }).description).toBe('با مهره')
})

test('a stored value joins the choices in its place', () => {
  expect(withStoredChoice([null, 0, 60, 120], 90)).toEqual([null, 0, 60, 90, 120])
  expect(withStoredChoice([null, 0, 60], null)).toEqual([null, 0, 60])
})
