/*
 * Checks the choice of season at fixed instants, the contrast of every season's colours with its
 * ink, and the fallback when Intl offers no Hijri calendar.
 */
import { expect, test, vi } from 'vitest'
import { contrastRatio } from './color-math'
import { getActivePageSeason, getNextPageSeason, PAGE_SEASONS } from './page-seasons'

test.each([
  ['2025-03-08T20:29Z', undefined],
  ['2025-03-08T20:30Z', 'nowruz'],
  ['2025-04-02T12:00Z', 'nowruz'],
  ['2025-04-03T12:00Z', undefined],
  ['2025-04-24T12:00Z', 'ordibeheshtgan'],
  ['2025-04-27T12:00Z', undefined],
  // In 2024 women's day fell on 21 December, the day after Yalda.
  ['2024-12-20T12:00Z', 'yalda'],
  ['2024-12-21T12:00Z', 'womensDay'],
])('at %s the season is %s', (now, key) => expect(getActivePageSeason(new Date(now))?.key).toBe(key))

test('the next season is the first whose window is still shut', () => {
  // Nowruz is skipped because its window is open; the next date is 39 days off and its window
  // opens 7 days earlier, so 39 - 7 = 32.
  expect(getNextPageSeason(new Date('2025-03-15T12:00Z'))).toMatchObject({
    season: { key: 'ordibeheshtgan' },
    daysUntilStart: 32,
  })
})

test('the greeting can be read on each colour of its season', () => {
  const ratios = PAGE_SEASONS.flatMap(({ colors, ink }) => colors.map((color) => contrastRatio(color, ink)))
  expect(Math.min(...ratios)).toBeGreaterThanOrEqual(4.5)
})

test('without the Hijri calendar its festival never comes', async () => {
  // The calendar format is cached in the module, so a fresh copy is needed for the stub to be
  // seen.
  vi.resetModules()
  const seasons = await import('./page-seasons')
  vi.stubGlobal('Intl', {})
  expect(seasons.getActivePageSeason(new Date('2024-12-21T12:00Z'))?.key).toBe('yalda')
})
