import { mutate } from 'swr'
import { forgottenAfter } from '@/core/follow-changes'
import { VISITS } from '@/features/orders/visit-sources'

export const CREDITS = [...VISITS, 'credits']

// While they are read again the profile shows a placeholder, and not the credits as they were.
forgottenAfter(CREDITS, 'customer-credits')

export const customerCreditsKey = (workspaceId: string, customerId: string) =>
  ['customer-credits', workspaceId, customerId] as const

export const reloadCustomerCredits = (workspaceId: string, customerId: string) =>
  mutate(customerCreditsKey(workspaceId, customerId), undefined, { revalidate: true })
