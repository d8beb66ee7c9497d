import { useRead } from '@/core/use-read'
import { customersApi } from '@/features/customers/customers-api'

/** Null while the name is not known, also when it cannot be read. */
export function useCustomerName(workspaceId: string | null, customerId: string | null) {
  return useRead(customersApi.getCustomerById, workspaceId, customerId || null).data?.fullName || null
}
