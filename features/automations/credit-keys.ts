import { mutate } from 'swr'

export const customerCreditsKey = (workspaceId: string, customerId: string) =>
  ['customer-credits', workspaceId, customerId] as const

/** Drops what is held, so that the profile shows a placeholder and not the credits as they were. */
export async function invalidateCustomerCredits(workspaceId: string, customerId: string) {
  await mutate(customerCreditsKey(workspaceId, customerId), undefined, { revalidate: true })
}
