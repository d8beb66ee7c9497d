const ALPHABET = ' آابپتثجچحخدذرزژسشصضطظعغفقکگلمنوهی'

let collator: Intl.Collator | undefined

/**
 * Sorts as a Persian dictionary does. Names in its letters alone are compared here, because a phone spends 50 ms and
 * more on its first collator.
 */
export function comparePersian(one: string, other: string): number {
  const [ranks, otherRanks] = [one, other].map((text) => Array.from(text, (letter) => ALPHABET.indexOf(letter)))
  if (!ranks || !otherRanks || ranks.includes(-1) || otherRanks.includes(-1)) {
    collator ??= new Intl.Collator('fa')
    return collator.compare(one, other)
  }
  const place = ranks.findIndex((rank, index) => rank !== otherRanks[index])
  return place < 0 ? ranks.length - otherRanks.length : (ranks[place] ?? 0) - (otherRanks[place] ?? -1)
}
