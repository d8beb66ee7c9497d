import { createHash, randomInt, randomUUID } from 'node:crypto'

export const newId = (): string => randomUUID()

/** Twelve digits, as a bank gives them to a transfer. */
export const newReferenceNumber = () => String(randomInt(100_000_000_000, 1_000_000_000_000))

/** The id of a seeded record: a well-formed version-4 UUID that is the same in every run. */
export function seedId(name: string) {
  const hex = createHash('sha256').update(name).digest('hex')
  return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-4${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20, 32)}`
}
