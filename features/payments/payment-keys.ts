import { mutate } from 'swr'

const ORDERS_INVOICES = 'orders-invoices-by-order'

export const ordersInvoicesKey = (workspaceId: string) => [ORDERS_INVOICES, workspaceId] as const

/**
 * After every change of an invoice, a payment or a deposit. The map is dropped before it is read again: an old
 * "paid" or "unpaid" must not stand meanwhile, nor after a failed read.
 */
export async function invalidateOrdersInvoices(workspaceId?: string | null): Promise<void> {
  const isMap = (key: unknown) =>
    Array.isArray(key) && key[0] === ORDERS_INVOICES && (!workspaceId || key[1] === workspaceId)
  await mutate(isMap, undefined, { revalidate: true })
}

export const depositSettingsKey = (workspaceId: string) => ['deposit-settings', workspaceId] as const

/** The clients call this when the policy is saved, and when a payment method is, which decides the eligibility. */
export function invalidateDepositSettings(workspaceId: string) {
  void mutate(depositSettingsKey(workspaceId))
}
