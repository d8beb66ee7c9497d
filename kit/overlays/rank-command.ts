import { toEnglishDigits } from '@/core/digits'

/** Arabic keyboards type other letters for ی and ک, and few people type half-spaces. */
const wordsOf = (text: string) =>
  toEnglishDigits(text)
    .toLowerCase()
    .replaceAll('\u064a', 'ی')
    .replaceAll('\u0643', 'ک')
    .replaceAll('\u200c', '')
    .split(/\s+/)
    .filter(Boolean)

/** How well an item answers the typed text: 0 is best, null is no match. */
export function rankCommand(text: string, search: string) {
  const words = wordsOf(text)
  const typed = wordsOf(search)
  const whole = words.join(' ')
  if (whole.startsWith(typed.join(' '))) return 0
  if (typed.every((part) => words.some((word) => word.startsWith(part)))) return 1
  return typed.every((part) => whole.includes(part)) ? 2 : null
}
