/*
 * Builds the cache keys for a customer, the customer's report and pages of orders, and registers
 * on import which sources each is computed from. The first part of a key must match the name
 * registered here.
 */
import { mutate } from 'swr'
import { computedFrom } from '@/core/follow-changes'
import { VISITS } from '@/features/orders/visit-sources'

computedFrom(['customers'], 'customer')
computedFrom(VISITS, 'customer-report', 'customer-orders')

export const customerKey = (workspaceId: string, customerId: string) => ['customer', workspaceId, customerId] as const

export const customerReportKey = (workspaceId: string, customerId: string) =>
  ['customer-report', workspaceId, customerId] as const

/**
 * Page and limit belong to the key, so each page is cached apart.
 */
export const customerOrdersKey = (workspaceId: string, customerId: string, page: number, limit: number) =>
  ['customer-orders', workspaceId, customerId, page, limit] as const

/** For a deleted customer, who would else be shown once more. */
export const forgetCustomer = (workspaceId: string, customerId: string) =>
  mutate(customerKey(workspaceId, customerId), undefined)
