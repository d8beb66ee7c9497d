import type { CSSProperties } from 'react'
import { seededRandom } from './seeded-random'

const MOST_WORDS = 4
/** The first ink shows at the edge of the second, as in a slipped print: yellow alone vanishes on a red disc. */
const INKS: CSSProperties[] = [
  { color: 'var(--pt-first-text)' },
  { color: 'var(--pt-second)', textShadow: '0.035em 0.035em 0 var(--pt-first-text)' },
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

/** Where a name's words and the disc stand, in container units. The order of the draws is part of the picture. */
export function posterPlan(name: string, option: unknown) {
  const mode = option === 'steps' || option === 'vertical' ? option : 'stack'
  const draw = seededRandom(name.trim())
  const all = wordsOf(name)
  const flip = draw() < 0.6
  const disc: CSSProperties = {
    ...DISC_PLACES[Math.floor(draw() * 4) % 4],
    width: `${(70 + 22 * draw()).toFixed(1)}cqmin`,
  }

  const turnedText = mode === 'vertical' ? all[0] : undefined
  const turned = turnedText && {
    text: turnedText,
    size: `min(${clamp(210 / letterCount(turnedText), 14, 60).toFixed(1)}cqh, 34cqw)`,
  }
  const column = turned ? all.slice(1) : all
  const step = column.length > 1 ? Math.min(16, 50 / (column.length - 1)) : 0

  const words = column.map((text, position) => {
    const size = clamp(250 / letterCount(text), 14, 62) * (mode === 'vertical' ? 0.66 : 1)
    const overhang = 2 + 6 * draw()
    const isAtStart = mode === 'steps' || (position % 2 === 0) !== flip
    const margin = mode === 'steps' && position > 0 ? position * step + 4 * draw() : -overhang
    const style: CSSProperties = {
      fontSize: `min(${size.toFixed(1)}cqw, ${(80 / column.length).toFixed(1)}cqh)`,
      alignSelf: isAtStart ? 'flex-start' : 'flex-end',
      [isAtStart ? 'marginInlineStart' : 'marginInlineEnd']: `${margin.toFixed(1)}cqw`,
      ...INKS[(position + (turned ? 1 : 0)) % 2],
    }
    return { text, position, style }
  })

  return { disc, turned, words, spread: all.length <= 1 ? 'center' : SPREADS[mode] }
}
