import type { Intent } from '@/core/api/intent'
import { waitsInOutbox } from '@/device/offline-store'
import type { Customer, CustomerCreateBody } from './customer'
import { type CreateCustomerOptions, customersApi } from './customers-api'

/** What a form holds of a customer. */
export const formValuesOf = (known: Partial<Customer> = {}) => ({
  firstName: known.firstName ?? '',
  lastName: known.lastName ?? '',
  phone: known.phone ?? '',
  email: known.email ?? '',
  birthDate: known.birthDate ?? '',
  notes: known.notes ?? '',
  isActive: known.isActive,
})

/** Adds a customer once, however often it is tried, with whatever was corrected between two tries. */
export const addCustomer = (
  workspaceId: string,
  values: CustomerCreateBody,
  intent: Intent,
  options: CreateCustomerOptions,
) =>
  intent.send(
    values,
    (idempotencyKey, isCorrected) =>
      customersApi.createCustomer(workspaceId, values, { ...options, idempotencyKey, isCorrected }),
    {
      // The server knows nothing yet of one who waits in the outbox.
      read: async (added) => (waitsInOutbox(added.id) ? added : customersApi.getCustomerById(workspaceId, added.id)),
      valuesOf: formValuesOf,
      update: ({ id }, missing) => customersApi.updateCustomer(workspaceId, id, missing),
    },
  )
