import { useState } from 'react'
import { useRead } from '@/core/use-read'
import type { Customer } from '@/features/customers/customer'
import { customersApi } from '@/features/customers/customers-api'
import { type NewCustomer, newCustomerOf } from './new-customer'

/** Stands for the customer's id until the typed customer has been created. */
const NEW_CUSTOMER_ID = 'new_customer'

/** With neither of the two, the search is shown. */
interface Choice {
  selectedCustomer?: Customer
  newCustomer?: NewCustomer
}

export interface CustomerDefaults {
  defaultCustomerId?: string
  /** Counts only without `defaultCustomerId`. */
  defaultNewCustomer?: NewCustomer
}

/** Whom the visit is for: a customer of the business, or one who is being typed. */
export function useCustomerChoice(workspaceId: string, defaults: CustomerDefaults) {
  const { defaultCustomerId, defaultNewCustomer } = defaults
  const { data: defaultCustomer } = useRead(customersApi.getCustomerById, workspaceId, defaultCustomerId || null)
  const [customerSearchQuery, setCustomerSearchQuery] = useState('')
  // The defaults hold only until the user chooses, so a slow answer never replaces a choice.
  const [ownChoice, setOwnChoice] = useState<Choice>()
  const defaultChoice: Choice =
    defaultNewCustomer && !defaultCustomerId
      ? { newCustomer: defaultNewCustomer }
      : { selectedCustomer: defaultCustomer }
  const { selectedCustomer, newCustomer } = ownChoice ?? defaultChoice

  function choose(choice: Choice) {
    setOwnChoice(choice)
    setCustomerSearchQuery('')
  }

  const typed = Object.values(newCustomer ?? {}).map((text) => text.trim())
  return {
    selectedCustomer,
    newCustomer,
    customerId: selectedCustomer?.id ?? (newCustomer ? NEW_CUSTOMER_ID : ''),
    isNewCustomerIncomplete: typed.includes(''),
    isCustomerChanged: selectedCustomer ? selectedCustomer.id !== defaultCustomerId : typed.some(Boolean),
    customerSearchQuery,
    setCustomerSearchQuery,
    handleSelectCustomer: (customer: Customer) => choose({ selectedCustomer: customer }),
    handleCreateNewCustomer: () => choose({ newCustomer: newCustomerOf(customerSearchQuery) }),
    setNewCustomer: (next: NewCustomer) => setOwnChoice({ newCustomer: next }),
    clearCustomer: () => choose({}),
  }
}
