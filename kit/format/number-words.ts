/*
 * Spells whole numbers in Persian by cutting them into groups of three digits, from billions down.
 * Each group is worded by itself and followed by its scale word, then the groups are joined with
 * "and".
 */
import { SCALE_WORDS } from './numbers'

const ZERO = 'صفر'
const AND = ' و '
/**
 * The empty entry at 0 keeps digit and index equal, and is filtered out before joining.
 */
const ONES = ['', 'یک', 'دو', 'سه', 'چهار', 'پنج', 'شش', 'هفت', 'هشت', 'نه']
const TEENS = ['ده', 'یازده', 'دوازده', 'سیزده', 'چهارده', 'پانزده', 'شانزده', 'هفده', 'هجده', 'نوزده']
const TENS = ['', '', 'بیست', 'سی', 'چهل', 'پنجاه', 'شصت', 'هفتاد', 'هشتاد', 'نود']
const HUNDREDS = ['', 'صد', 'دویست', 'سیصد', 'چهارصد', 'پانصد', 'ششصد', 'هفتصد', 'هشتصد', 'نهصد']
const SCALES = [
  [1e9, SCALE_WORDS.billion],
  [1e6, SCALE_WORDS.million],
  [1e3, SCALE_WORDS.thousand],
  [1, ''],
] as const

function belowThousand(group: number) {
  const tens = Math.floor(group / 10) % 10
  const ones = group % 10
  // 10 to 19 have words of their own, picked by the ones digit: 115 gives tens 1 and ones 5.
  const rest = tens === 1 ? [TEENS[ones]] : [TENS[tens], ONES[ones]]
  return [HUNDREDS[Math.floor(group / 100)], ...rest].filter(Boolean).join(AND)
}

/** Whole numbers from 0 to 999,999,999,999 in words; the empty text for any other. */
export function numberToPersianWords(value: number): string {
  if (!Number.isInteger(value) || value < 0 || value >= 1e12) return ''
  if (value === 0) return ZERO
  return SCALES.flatMap(([scale, word]) => {
    const group = Math.floor(value / scale) % 1000
    // An empty group must not leave its scale word behind: 1,001,000 has the groups 0, 1, 1, 0 and
    // names two.
    if (group === 0) return []
    return group === 1 && scale === 1e3 ? word : `${belowThousand(group)} ${word}`.trim()
  }).join(AND)
}
