export function initialsFa(name: string | null | undefined): string {
  const [first = '', ...rest] = (name ?? '')
    .trim()
    .split(/\s+/)
    .map(([letter]) => letter)
  // The non-joiner keeps two Persian letters from running together into a word.
  return rest.length > 0 ? `${first}\u200c${rest.at(-1)}` : first
}
