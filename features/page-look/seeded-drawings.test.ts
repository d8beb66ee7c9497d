/*
 * Pins the drawings made from a name to exact values. Most expectations start from a text such as
 * "abc", whose draws are fixed, so adding, dropping or reordering one draw shifts the values that
 * come after it. The poster cases also check how words are joined and placed.
 */
import { expect, test } from 'vitest'
import { mirrorMosaic } from './mirror-mosaic'
import { posterPlan } from './poster-plan'
import { makeStamps, stampMotifsOf } from './stamps'

const wordsOf = (name: string, mode?: string) => posterPlan(name, mode).words.map(({ text }) => text)

// Without half-spaces, "گلها" and "و" make 5 letters and "و" and "ماهور" make 6, so the first pair
// joins. Counting the four half-spaces would make it 9 against 6 and join the other pair.
test('a poster joins the shortest neighbours of a long name, and half-spaces do not count', () => {
  expect(wordsOf(' سالن  زیبایی گل\u200c\u200c\u200c\u200cها و ماهور ')).toEqual([
    'سالن',
    'زیبایی',
    'گل\u200c\u200c\u200c\u200cها و',
    'ماهور',
  ])
})

test('a poster of one word centres it, or turns it and leaves the column empty', () => {
  expect(posterPlan('ماهور', 'steps')).toMatchObject({ spread: 'center', turned: undefined })
  expect(posterPlan('ماهور', 'vertical')).toMatchObject({ turned: { text: 'ماهور' }, words: [] })
})

test('the drawings follow the draws of their seed in order', () => {
  // "abc" draws 0.0627, 0.7207, 0.1006, 0.6152, 0.4739, 0.4783.
  const { disc, words } = posterPlan('abc', 'stack')
  expect(disc).toEqual({ insetInlineStart: '12cqw', bottom: '6%', width: '72.2cqmin' })
  expect(words[0]?.style).toMatchObject({ alignSelf: 'flex-end', marginInlineEnd: '-5.7cqw' })

  const pieces = mirrorMosaic('abc', 3, 3)
  expect([pieces.length, pieces[1]?.points]).toEqual([18, '33.3,0.0 26.3,37.5 0.0,33.3'])

  // An unknown option falls back to boteh, and 0.0627 * 3 floors to 0, the first of the other
  // three motifs.
  expect(stampMotifsOf('abc', 'unknown')).toEqual(['boteh', 'flower'])
  // Each stamp takes two draws, the turn before the slip: (0.0627 - 0.5) * 10 rounds to -4, and
  // 0.8 + 0.8 * 0.7207 to 1.4. The third turn rounds to -0 and is not listed.
  expect(makeStamps('abc', 3, 'star', 'flower')).toMatchObject([
    { kind: 'star', rotate: -4, offset: 1.4, ink: 'var(--pt-ink-a)' },
    { kind: 'flower', rotate: -4, offset: 1.3, ink: 'var(--pt-ink-a)' },
    { kind: 'star', offset: 1.2, ink: 'var(--pt-ink-b)' },
  ])
})
