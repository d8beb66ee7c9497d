/*
 * Pins the colour helpers, the logo palettes and the dominant colours of an image to exact
 * results, mostly hex strings. A changed constant, rounding or step size therefore shows up here
 * even when the colour looks the same to the eye.
 */
import { expect, test } from 'vitest'
import {
  contrastRatio,
  ensureContrast,
  fromOklch,
  isDark,
  isHexColor,
  mix,
  normalizeHex,
  readableOn,
  toOklch,
} from './color-math'
import { dominantColors } from './extract-image-colors'
import { buildLogoPalette } from './logo-palette'

test('a colour is three or six hex digits behind a #', () => {
  // Accepted strings come back untouched, spaces included; tidying them is left to `normalizeHex`.
  expect([' #ABC ', '#abcdef', 'abc', '#abcd', '#abcde', '#abg', 255, null].filter(isHexColor)).toEqual([
    ' #ABC ',
    '#abcdef',
  ])
  expect(normalizeHex(' #ABC ')).toBe('#aabbcc')
})

test.each([
  [{ l: 0.7, c: 0.4, h: 30 }, '#ff6551'],
  [{ l: 1.2, c: 0, h: 0 }, '#ffffff'],
  [{ l: -1, c: 0, h: 0 }, '#000000'],
])('%o is brought into the gamut as %s', (color, hex) => expect(fromOklch(color)).toBe(hex))

test('mixing runs from the first colour to the second in OKLab', () => {
  expect([0, 1].map((weight) => mix('#2d4a9a', '#e2452c', weight))).toEqual(['#2d4a9a', '#e2452c'])
  // The halfway grey is rounded to whole channels, so its lightness is only close to 0.5. Its hue
  // is exactly 0 because so small a chroma counts as grey.
  expect(toOklch(mix('#ffffff', '#000000', 0.5))).toMatchObject({ l: expect.closeTo(0.5, 2), h: 0 })
})

test.each([
  ['#edf0f8', '#14161b'],
  ['#1f2023', '#f8fafe'],
  ['#ffffff', '#161616'],
  ['#000000', '#fafafa'],
  ['#777777', '#000000'],
])('text on %s is %s', (background, text) => expect(readableOn(background)).toBe(text))

test('a colour moves only as far as its contrast needs', () => {
  expect(contrastRatio('#000000', '#ffffff')).toBeCloseTo(21)
  expect(ensureContrast('#e9b23a', '#ffffff')).toBe('#936b00')
  // A colour that already reaches the ratio is returned as it was written, capitals included.
  expect(ensureContrast('#2D4A9A', '#edf0f8', 3)).toBe('#2D4A9A')
  expect(isDark(ensureContrast('#2d4a9a', '#1f2023', 7))).toBe(false)
  // No colour reaches 20 on this grey, so the search runs out and the fallback answers.
  expect(ensureContrast('#2d4a9a', '#777777', 20)).toBe('#000000')
})

test.each([
  ['compose', ['#2d4a9a'], { background: '#eef4ff', accent: '#3958a9' }],
  ['poster', ['#e2452c', '#161616', '#2a39a8'], { first: '#3a3a3a', second: '#dd4027', third: '#a5bbff' }],
  ['compose', [], null],
  ['classic', ['#2d4a9a'], null],
])('the %s palette of a logo in %j', (key, colors, palette) => expect(buildLogoPalette(key, colors)).toEqual(palette))

const pixels = (count: number, red: number, green: number, blue: number, alpha = 255) =>
  Array.from({ length: count }, () => [red, green, blue, alpha]).flat()

// At most two colours are asked for. The mean is weighted by pixels: (3 × 200 + 1 × 220) / 4 =
// 205, which is cd in hex.
test.each([
  ['faint pixels count for nothing', [pixels(9, 255, 0, 0, 127), pixels(1, 0, 0, 255, 128)], ['#0000ff']],
  ['equal areas keep their order', [pixels(4, 0, 0, 255), pixels(4, 255, 0, 0)], ['#0000ff', '#ff0000']],
  ['near colours become their mean', [pixels(3, 200, 200, 200), pixels(1, 220, 220, 220)], ['#cdcdcd']],
  ['a speck is left out', [pixels(200, 255, 0, 0), pixels(2, 0, 255, 0)], ['#ff0000']],
  ['the largest stay', [pixels(2, 0, 0, 0), pixels(3, 255, 0, 0), pixels(4, 0, 255, 0)], ['#00ff00', '#ff0000']],
])('of a logo, %s', (_, areas, colors) => expect(dominantColors(areas.flat(), 2)).toEqual(colors))
