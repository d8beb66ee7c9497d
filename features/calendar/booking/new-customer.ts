import { isPhoneLike, normalizeMobile } from '@/core/phone'
import type { Customer } from '@/features/customers/customer'

export type NewCustomer = Pick<Customer, 'phone' | 'firstName' | 'lastName'>

/** What was searched for in vain need not be typed again. */
export function newCustomerOf(query: string): NewCustomer {
  if (isPhoneLike(query)) return { phone: normalizeMobile(query), firstName: '', lastName: '' }
  const [firstName = '', ...rest] = query.trim().split(/\s+/)
  return { phone: '', firstName, lastName: rest.join(' ') }
}
