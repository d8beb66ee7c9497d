import { toEnglishDigits } from '@/core/digits'
import type { Store } from '../platform/store'
import { fullNameOf } from '../records/accounts'
import { type Customer, customers } from '../records/customers'

type Matcher = (customer: Customer) => boolean

const LOOK_ALIKES: Record<string, string> = { ي: 'ی', ى: 'ی', ئ: 'ی', ك: 'ک', آ: 'ا', أ: 'ا', إ: 'ا', ة: 'ه' }

/** One spelling for all the ways a name is typed: Arabic keyboards, vowel marks, a space or half-space or neither. */
function plainSpelling(text: string) {
  return toEnglishDigits(text)
    .toLowerCase()
    .replace(/[يىئكآأإة]/g, (letter) => LOOK_ALIKES[letter] ?? letter)
    .replace(/[\s\p{Cf}\p{Mn}]/gu, '')
}

/** Every word is somewhere in the text, in any order. */
function containsWords(typed: string) {
  const words = typed.split(/[\s\u200c]+/).map(plainSpelling)
  return (text: string) => {
    const plain = plainSpelling(text)
    return words.every((word) => plain.includes(word))
  }
}

/** Any part of a number, with or without the country code. Text that is no number matches nobody. */
export function matchesPhone(typed: string): Matcher {
  const number = toEnglishDigits(typed).replace(/[\s\p{Cf}().-]/gu, '')
  if (!/^\+?\d+$/.test(number)) return () => false
  const local = number.replace(/^(?:\+|00)?98/, '0')
  // A bare "98…" is a country code only where a mobile number follows; it may as well be the middle of a number.
  const hasCountryCode = /^(?:\+98|0098|989)/.test(number)
  return ({ phone }) => phone.includes(number) || (hasCountryCode && phone.startsWith(local))
}

export function matchesName(field: 'firstName' | 'lastName', typed: string): Matcher {
  const matches = containsWords(typed)
  return (customer) => matches(customer[field])
}

/** The list's search box: name, phone or e-mail. */
export function matchesSearch(typed: string): Matcher {
  const byPhone = matchesPhone(typed)
  const byWords = containsWords(typed)
  return (customer) => byPhone(customer) || byWords(`${fullNameOf(customer)}|${customer.email}`)
}

/** For searching records that name a customer. Deleted customers count: their orders and invoices stay. */
export function searchedCustomerIds(store: Store, workspaceId: string, typed: string): Set<string | null> {
  const found = store.list(customers, { workspaceId }, { withDeleted: true }).filter(matchesSearch(typed))
  return new Set(found.map(({ id }) => id))
}
