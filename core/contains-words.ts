import { toEnglishDigits } from './digits'

const LOOK_ALIKES: Record<string, string> = { ي: 'ی', ى: 'ی', ك: 'ک', ة: 'ه' }

/** One spelling for all the ways a name is typed: Arabic keyboards, hamzas, accents, a space or half-space or neither. */
function plainSpelling(text: string) {
  // Taken apart, a letter loses its hamza or accent together with the vowel marks.
  return toEnglishDigits(text)
    .normalize('NFD')
    .toLowerCase()
    .replace(/[يىكة]/g, (letter) => LOOK_ALIKES[letter] ?? letter)
    .replace(/[\s\u0640\p{Cf}\p{Mn}]/gu, '')
}

/** Every word is somewhere in the text, in any order. */
export function containsWords(typed: string) {
  const words = typed.split(/[\s\u200c]+/).map(plainSpelling)
  return (text: string) => {
    const plain = plainSpelling(text)
    return words.every((word) => plain.includes(word))
  }
}
