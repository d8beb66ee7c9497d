import { useEffect, useState } from 'react'
import { customersApi } from '@/features/customers/customers-api'

/** Null while the name is not known, also when it cannot be read. */
export function useCustomerName(workspaceId: string | undefined, customerId: string | null) {
  const [name, setName] = useState<string | null>(null)

  useEffect(() => {
    if (!workspaceId || !customerId) return
    let wanted = true
    customersApi.getCustomerById(workspaceId, customerId).then(
      ({ fullName }) => wanted && setName(fullName || null),
      () => {},
    )
    return () => {
      wanted = false
      setName(null)
    }
  }, [workspaceId, customerId])

  return name
}
