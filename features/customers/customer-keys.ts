import { mutate } from 'swr'

export const customerKey = (workspaceId: string, customerId: string) => ['customer', workspaceId, customerId] as const

export const customerReportKey = (workspaceId: string, customerId: string) =>
  ['customer-report', workspaceId, customerId] as const

export const customerOrdersKey = (workspaceId: string, customerId: string, page: number, limit: number) =>
  ['customer-orders', workspaceId, customerId, page, limit] as const

const PROFILE_RESOURCES: unknown[] = ['customer', 'customer-report', 'customer-orders']

/** Drops all that is held about one customer, so that the profile has to ask the server again. */
export async function invalidateCustomer(workspaceId: string, customerId: string) {
  const isOfCustomer = (key: unknown) =>
    Array.isArray(key) && PROFILE_RESOURCES.includes(key[0]) && key[1] === workspaceId && key[2] === customerId
  await mutate(isOfCustomer, undefined, { revalidate: true })
}
