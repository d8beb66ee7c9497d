import { noteChange } from '@/core/api/changes'
import { computedFrom, forgottenAfter } from '@/core/follow-changes'
import { VISITS } from '@/features/orders/visit-sources'

// An old "paid" or "unpaid" must not stand while the map is read again, nor after a failed read.
forgottenAfter(VISITS, 'orders-invoices-by-order')
// A payment method decides the eligibility.
computedFrom(['deposit-settings', 'payment-methods'], 'deposit-settings')

export const ordersInvoicesKey = (workspaceId: string) => ['orders-invoices-by-order', workspaceId] as const

export const depositSettingsKey = (workspaceId: string) => ['deposit-settings', workspaceId] as const

/** For money that moved past the REST client, such as a deposit that a customer paid. */
export const invalidateOrdersInvoices: (workspaceId?: string | null) => void = () => noteChange(['payments'])
