import { toEnglishDigits } from '@/core/digits'
import { matchesSearch } from '@/features/customers/customer-match'
import type { Store } from '../platform/store'
import { customers } from '../records/customers'

/**
 * For records that have a number and may name a customer. Deleted customers count: their orders and invoices stay. An empty
 * text finds all.
 */
export function numberOrCustomerMatcher(store: Store, workspaceId: string, typed = '') {
  const digits = toEnglishDigits(typed).trim()
  if (!digits) return () => true
  const found = store.list(customers, { workspaceId }, { withDeleted: true }).filter(matchesSearch(typed))
  const customerIds = new Set<string | null>(found.map(({ id }) => id))
  return (number: string, customerId: string | null) => number.includes(digits) || customerIds.has(customerId)
}
