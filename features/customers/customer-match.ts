// How customers are searched: by the local server, and by the phone app when it has no network.
import { containsWords } from '@/core/contains-words'
import { toEnglishDigits } from '@/core/digits'
import type { Customer } from './customer'

type Matcher = (customer: Pick<Customer, 'firstName' | 'lastName' | 'phone' | 'email'>) => boolean

/** Any part of a number, with or without the country code. Text that is no number matches nobody. */
function matchesPhone(typed: string): Matcher {
  const number = toEnglishDigits(typed).replace(/[\s\p{Cf}().-]/gu, '')
  if (!/^\+?\d+$/.test(number)) return () => false
  const local = number.replace(/^(?:\+|00)?98/, '0')
  // A bare "98…" is a country code only where a mobile number follows; it may as well be the middle of a number.
  const hasCountryCode = /^(?:\+98|0098|989)/.test(number)
  return ({ phone }) => phone.includes(number) || (hasCountryCode && phone.startsWith(local))
}

/** Every field that is given must fit. */
export function matchesFields(typed: { phone?: string; firstName?: string; lastName?: string }): Matcher {
  const byPhone = typed.phone ? matchesPhone(typed.phone) : () => true
  const [byFirstName, byLastName] = [containsWords(typed.firstName ?? ''), containsWords(typed.lastName ?? '')]
  return (customer) => byPhone(customer) && byFirstName(customer.firstName) && byLastName(customer.lastName)
}

/** The list's search box: name, phone or e-mail. */
export function matchesSearch(typed: string): Matcher {
  const byPhone = matchesPhone(typed)
  const byWords = containsWords(typed)
  return (customer) =>
    byPhone(customer) || byWords(`${customer.firstName} ${customer.lastName}|${customer.email ?? ''}`)
}
