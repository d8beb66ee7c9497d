import { containsWords } from '@/core/contains-words'
import { toEnglishDigits } from '@/core/digits'
import { isMobileNumber } from '@/core/phone'
import { formatCustomerName } from '../customer'
import type { VCardContact } from '../vcard'

/** A contact that the server can take: it has a first name and a mobile number that no other candidate has. */
export interface ImportCandidate {
  firstName: string
  lastName: string
  phone: string
}

const LONGEST_NAME = 50

/** Many phones have an Arabic keyboard, whose yeh and kaf look the same and are other letters. */
const inPersianLetters = (text: string) => text.replaceAll('\u064a', '\u06cc').replaceAll('\u0643', '\u06a9')

const cleanName = (name: string) => inPersianLetters(name).replace(/\s+/g, ' ').trim().slice(0, LONGEST_NAME).trim()

export const candidateName = ({ firstName, lastName }: ImportCandidate) => formatCustomerName(firstName, lastName)

/** `skipped` counts the contacts without a name or a mobile number, not the repeats of a number. */
export function toImportCandidates(contacts: VCardContact[]): { candidates: ImportCandidate[]; skipped: number } {
  const byPhone = new Map<string, ImportCandidate>()
  let skipped = 0
  for (const { phone, ...names } of contacts) {
    const [firstName, lastName = ''] = [cleanName(names.firstName), cleanName(names.lastName)].filter(Boolean)
    if (!firstName || !isMobileNumber(phone)) skipped++
    else if (!byPhone.has(phone)) byPhone.set(phone, { firstName, lastName, phone })
  }
  const { compare } = new Intl.Collator('fa')
  return { candidates: [...byPhone.values()].sort((a, b) => compare(candidateName(a), candidateName(b))), skipped }
}

export function searchCandidates(candidates: ImportCandidate[], query: string): ImportCandidate[] {
  const matchesName = containsWords(query)
  const digits = toEnglishDigits(query).replace(/\D/g, '')
  // A single digit is in nearly every number.
  return candidates.filter(
    (candidate) => matchesName(candidateName(candidate)) || (digits.length >= 2 && candidate.phone.includes(digits)),
  )
}
