import { normalizeMobile } from '@/core/phone'
import type { Customer } from '@/features/customers/customer'
import type { CustomerSearchField } from '@/features/customers/customers-api'

export type NewCustomer = Pick<Customer, 'phone' | 'firstName' | 'lastName'>

const MIN_LENGTHS = { phone: 3, firstName: 2, lastName: 2 } satisfies Record<CustomerSearchField, number>

const isPhoneLike = (query: string) => /^[\d+\s-]+$/.test(query.trim())

const wordsOf = (query: string) => query.trim().split(/\s+/)

/** The server searches one field at a time, so the look of the text picks it. Null while too little is typed. */
export function searchOf(query: string): { field: CustomerSearchField; value: string } | null {
  const words = wordsOf(query)
  const field = isPhoneLike(query) ? 'phone' : words.length > 1 ? 'lastName' : 'firstName'
  const value = field === 'phone' ? query.replace(/[\s-]/g, '') : (words.at(-1) ?? '')
  return value.length >= MIN_LENGTHS[field] ? { field, value } : null
}

/** What was searched for in vain need not be typed again. */
export function newCustomerOf(query: string): NewCustomer {
  if (isPhoneLike(query)) return { phone: normalizeMobile(query), firstName: '', lastName: '' }
  const [firstName = '', ...rest] = wordsOf(query)
  return { phone: '', firstName, lastName: rest.join(' ') }
}
