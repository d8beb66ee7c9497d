import { matchesSearch } from '@/features/customers/customer-match'
import type { Store } from '../platform/store'
import { customers } from '../records/customers'

/** For searching records that name a customer. Deleted customers count: their orders and invoices stay. */
export function searchedCustomerIds(store: Store, workspaceId: string, typed: string): Set<string | null> {
  const found = store.list(customers, { workspaceId }, { withDeleted: true }).filter(matchesSearch(typed))
  return new Set(found.map(({ id }) => id))
}
