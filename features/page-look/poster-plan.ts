import type { CSSProperties } from 'react'
import { seededRandom } from './seeded-random'

const MOST_WORDS = 4
/** What a whole name leaves free at either side, in cqw. */
const EDGE = 5
/** The second ink covers, with the first at its edge as in a slipped print: mixed with a red disc, yellow vanishes. */
const INKS: CSSProperties[] = [
  { color: 'var(--pt-first-text)' },
  { color: 'var(--pt-second)', mixBlendMode: 'normal', textShadow: '0.035em 0.035em 0 var(--pt-first-text)' },
]

const DISC_PLACES: CSSProperties[] = [
  { insetInlineStart: '-18cqw', top: '20%' },
  { insetInlineEnd: '-16cqw', top: '6%' },
  { insetInlineStart: '12cqw', bottom: '6%' },
  { insetInlineEnd: '-8cqw', bottom: '14%' },
]

const SPREADS = { stack: 'space-between', steps: 'space-evenly', vertical: 'flex-end' }

const clamp = (value: number, least: number, most: number) => Math.min(Math.max(value, least), most)

/** Half-spaces and blanks take no room worth counting. */
export const letterCount = (text: string) => Math.max(1, [...text.replace(/[\u200c ]/g, '')].length)

/** In em, in the poster's heavy type, erring on the wide side. */
const LETTER_WIDTHS: [RegExp, number][] = [
  [/[MWm]/, 0.9],
  [/[A-Zw&سشصض]/, 0.74],
  [/[ilI.اآلرزژ ]/, 0.32],
  [/[!-~طظکگ]/, 0.58],
]

const widthOf = (text: string) =>
  [...text].reduce((sum, letter) => sum + (LETTER_WIDTHS.find(([kind]) => kind.test(letter))?.[1] ?? 0.48), 0.3)

/** A long name's shortest neighbours share a line. */
function wordsOf(name: string) {
  const words = name.split(/\s+/).filter(Boolean)
  while (words.length > MOST_WORDS) {
    const sums = words.slice(1).map((word, index) => letterCount(words[index] ?? '') + letterCount(word))
    const at = sums.indexOf(Math.min(...sums))
    words.splice(at, 2, words.slice(at, at + 2).join(' '))
  }
  return words
}

/** The word along the right edge: its size, how far its middle is from the edge, and the room it takes. */
function turnedWord(text: string, whole: boolean) {
  const size = whole
    ? `min(${(92 / widthOf(text)).toFixed(1)}cqh, 26cqw)`
    : `min(${clamp(210 / letterCount(text), 14, 60).toFixed(1)}cqh, 34cqw)`
  return { text, size, inset: whole ? '0.7em' : '0.33em', room: `calc(${whole ? 1.2 : 0.8} * ${size})` }
}

/**
 * Where a name's words and the disc stand, in container units. The order of the draws is part of the picture.
 * The words run off the edges, unless the name is to be read `whole`.
 */
export function posterPlan(name: string, option: unknown, whole = false) {
  const mode = option === 'steps' || option === 'vertical' ? option : 'stack'
  const draw = seededRandom(name.trim())
  const all = wordsOf(name)
  const flip = draw() < 0.6
  const disc: CSSProperties = {
    ...DISC_PLACES[Math.floor(draw() * 4) % 4],
    width: `${(70 + 22 * draw()).toFixed(1)}cqmin`,
  }

  const turned = mode === 'vertical' && all[0] ? turnedWord(all[0], whole) : undefined
  const column = turned ? all.slice(1) : all
  const step = column.length > 1 ? Math.min(16, 50 / (column.length - 1)) : 0

  const words = column.map((text, position) => {
    const size = clamp(250 / letterCount(text), 14, 62) * (mode === 'vertical' ? 0.66 : 1)
    const overhang = 2 + 6 * draw()
    const isAtStart = mode === 'steps' || (position % 2 === 0) !== flip
    const indent = mode === 'steps' && position > 0 ? position * step + 4 * draw() : -overhang
    const margin = whole ? EDGE + Math.max(0, indent / 2) : indent
    const limits = [`${size.toFixed(1)}cqw`, `${(80 / column.length).toFixed(1)}cqh`]
    const room = `${(100 - margin - EDGE).toFixed(1)}cqw - ${turned?.room ?? '0px'}`
    if (whole) limits.push(`(${room}) / ${widthOf(text).toFixed(2)}`)
    const style: CSSProperties = {
      fontSize: `min(${limits.join(', ')})`,
      alignSelf: isAtStart ? 'flex-start' : 'flex-end',
      [isAtStart ? 'marginInlineStart' : 'marginInlineEnd']: `${margin.toFixed(1)}cqw`,
      ...INKS[(position + (turned ? 1 : 0)) % 2],
    }
    return { text, position, style }
  })

  return { disc, turned, words, spread: all.length <= 1 ? 'center' : SPREADS[mode] }
}
