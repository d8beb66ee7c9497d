/*
 * Fixes the visible results of small helpers: Persian number formats, warning lines before a
 * review is hidden, the check of map links, and page titles and addresses. Most cases sit on an
 * edge, such as rounding, zero or malformed input.
 */
import { expect, test } from 'vitest'
import { SURVEY_PAGE_TITLES, surveyQuestionPath } from '../survey-paths'
import { readHideWarning } from './review'
import { faNumber, faPercent, formatRatingFa, formatScoreX100Fa } from './survey-numbers'
import { hideWarningLines, isValidMapLink } from './survey-vocabulary'

// -0.2 rounds to negative zero, which is written without a sign. 4.25 becomes 42.5 tenths, rounds
// to 43 and reads 4.3.
test.each([
  [faNumber(999.5), '۱٬۰۰۰'],
  [faNumber(-1234567.4), '-۱٬۲۳۴٬۵۶۷'],
  [faNumber(-0.2), '۰'],
  [faPercent(0.456), '۴۶٪'],
  [faPercent(1.3), '۱۰۰٪'],
  [formatRatingFa(4), '۴٫۰'],
  [formatRatingFa(4.25), '۴٫۳'],
  [formatScoreX100Fa(435), '۴٫۴'],
])('%s is written %s', (written, expected) => expect(written).toBe(expected))

test('a hide warning says only what its details hold', () => {
  const linesOf = (details: unknown) => hideWarningLines(readHideWarning('SURVEY_HIDE_WARNING', details)!)
  expect(readHideWarning('NOT_FOUND', { lowCount: 2 })).toBeNull()
  // A share given as text and a null count are not taken as numbers, which leaves the closing line
  // alone.
  expect(linesOf({ transparency: '1', lowCount: null })).toHaveLength(1)
  expect(linesOf({ transparency: 0, lowCount: 3, shownLowCount: 1 }).slice(0, 2)).toEqual([
    'از ۳ نظر کم، ۱ نظر روی صفحه است.',
    'الان ۰٪ نظرها روی صفحه است.',
  ])
})

test('a map link is empty or https', () => {
  // The last one has no scheme and does not parse as a URL; the two before it parse but are not
  // https.
  const links = ['  ', ' https://example.com/p ', 'http://example.com', 'javascript:1', 'example.com']
  expect(links.map(isValidMapLink)).toEqual([true, true, false, false, false])
})

test('every page has its title from the header, and ids are escaped in its address', () => {
  expect(Object.values(SURVEY_PAGE_TITLES)).not.toContain('')
  expect(surveyQuestionPath('s 1', 'new')).toBe('/tools/surveys/question?survey=s%201&q=new')
})
