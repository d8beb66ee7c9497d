/*
 * Pins down the import's pure rules with small tables: how raw contacts become candidates, what a
 * search query matches, and which phone a browser's details point to. Browser data is passed in as
 * plain objects, so no real navigator is needed.
 */
import { expect, test } from 'vitest'
import { searchCandidates, toImportCandidates } from './import-candidates'
import { detectPhoneKind } from './phone-kind'

const contact = (firstName: string, lastName: string, phone: string) => ({ firstName, lastName, phone })

// Six contacts go in and three come out. The blank name and the landline make `skipped` 2, while
// the repeated phone is dropped uncounted and its first entry wins. A lone surname moves into
// `firstName`.
test('candidates are cleaned, unique by phone and in Persian order; only the unusable count as skipped', () => {
  expect(
    toImportCandidates([
      contact(' \u0643\u064aم\u064aا ', 'نوری \t زاده', '09120000001'),
      contact('دومی', '', '09120000001'),
      contact('', 'پناهی', '09120000002'),
      contact(`${'ت'.repeat(49)} دنباله`, '', '09120000003'),
      contact(' ', '', '09120000004'),
      contact('دفتر', '', '02188000000'),
    ]),
  ).toEqual({
    candidates: [
      contact('پناهی', '', '09120000002'),
      contact('ت'.repeat(49), '', '09120000003'),
      contact('کیمیا', 'نوری زاده', '09120000001'),
    ],
    skipped: 2,
  })
})

test.each([
  ['  ', ['Sara', 'کیمیا']],
  [' sara K', ['Sara']],
  ['\u0643\u064aم', ['کیمیا']],
  ['۳ ۵', ['کیمیا']],
  ['2', ['کیمیا']],
])('searching for %j finds %j', (query, names) => {
  // Sara's phone contains a 2 as well, yet the query "2" must find only the contact with that last
  // name.
  const candidates = [contact('Sara', 'Karimi', '09120000001'), contact('کیمیا', '2', '09350000001')]
  expect(searchCandidates(candidates, query).map(({ firstName }) => firstName)).toEqual(names)
})

test.each([
  ['iPhone; CPU iPhone OS 17', 5, '', 'iphone'],
  ['Macintosh; Intel', 5, '', 'iphone'],
  ['Macintosh; Intel', 0, '', null],
  ['Linux; Android 10; K', 5, 'SM-A546E', 'samsung'],
  ['Linux; Android 9; SC-02L', 5, null, 'samsung'],
  ['Linux; Android 10; K', 5, 'PRISM-4', 'android'],
])('%s with %i touch points and the model %j is %s', async (userAgent, maxTouchPoints, model, kind) => {
  // A null model stands for a browser that refuses to answer; the SC-02L row must then be
  // recognised from the user agent alone.
  const getHighEntropyValues = async () => (model === null ? Promise.reject(new Error('refused')) : { model })
  expect(await detectPhoneKind({ userAgent, maxTouchPoints, userAgentData: { getHighEntropyValues } })).toBe(kind)
})
