/*
 * Fixes what a seeded draw of compose choices yields and how a page's look is spelled as a
 * fingerprint. The draws are compared as one string, the palette first and then the axes in the
 * order of `COMPOSE_AXES`, so a change in the order of draws or options fails here.
 */
import { expect, test } from 'vitest'
import { type ComposeChoices, composeFingerprint, pageThemeFingerprint } from './compose-choices'
import type { PageThemeConfig } from './page-theme-config'
import { randomComposeChoices } from './random-compose-choices'
import { seededRandom } from './seeded-random'

const spelled = (choices: ComposeChoices) => Object.values(choices).join(' ')
/**
 * Each call starts the seed afresh, so `drawn()` without rules is the same look every time; a
 * `random` among the rules replaces the seeded one.
 */
const drawn = (rules: Parameters<typeof randomComposeChoices>[0] = {}) =>
  randomComposeChoices({ random: seededRandom('abc'), ...rules })

const FIRST = 'lapis album plain scallop round dots natural rows'
const SECOND = 'lapis bio warm circle round grain natural menu'

test('a seed always gives the same numbers; of an emoji only the first half counts', () => {
  expect(Array.from({ length: 8 }, seededRandom('abc'))).toEqual([
    0.0627, 0.7207, 0.1006, 0.6152, 0.4739, 0.4783, 0.2065, 0.7384,
  ])
  // Both emoji share their first UTF-16 unit and differ in the second.
  expect(seededRandom('💇')()).toBe(seededRandom('💅')())
})

// Three photos rule out the album layout and four allow it. The last `has` claims that every look
// is taken, and the draw must still end with one.
test.each([
  ['without rules', {}, FIRST],
  ['for a page without photos', { content: { galleryCount: 3, hasCover: false } }, FIRST.replace('album', 'sign')],
  ['with just enough photos', { content: { galleryCount: 4, hasCover: true } }, FIRST],
  ['unlike the present one', { previous: drawn() }, SECOND],
  ["unlike a neighbour's", { avoid: new Set([composeFingerprint(drawn())]) }, SECOND],
  ['when every look is taken', { avoid: Object.assign(new Set<string>(), { has: () => true }) }, FIRST],
])('a new combination %s', (_, rules, look) => expect(spelled(drawn(rules))).toBe(look))

test.each([
  [[0.8, 0, 0.7, 0.9, 0, 0.9], 'night showcase loud plain soft grain natural cards'],
  [[0, 0, 0.5, 0, 0.9, 0.5], 'lapis showcase fine plain sharp none natural cards'],
])('choices that clash are mended: %j', (numbers, look) => {
  // Once the listed numbers are used up every further draw is 0, which keeps the result fixed.
  expect(spelled(drawn({ random: () => numbers.shift() ?? 0 }))).toBe(look)
})

// A custom palette adds its accent for compose only; poster gives the bare id. Without settings,
// the theme's default palette is named.
test.each<[PageThemeConfig, string]>([
  [{ key: 'compose', settings: {} }, 'compose:showcase:lapis:plain:plain'],
  [
    { key: 'compose', settings: { compose: { palette: 'custom', colors: { accent: '#123abc' } } } },
    'compose:showcase:custom-#123abc:plain:plain',
  ],
  [{ key: 'howz', settings: {} }, 'howz:turquoise'],
  [{ key: 'poster', settings: { poster: { palette: 'custom' } } }, 'poster:custom'],
])('the fingerprint of %j', (config, fingerprint) => expect(pageThemeFingerprint(config)).toBe(fingerprint))
