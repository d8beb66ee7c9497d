import { readInstant } from '@/core/dates/tehran'
import { toEnglishDigits } from '@/core/digits'
import type { Customer } from '@/features/customers/customer'
import { customersApi } from '@/features/customers/customers-api'
import type { Order } from '@/features/orders/order'
import { ordersApi } from '@/features/orders/orders-api'

/** A number without its country code or its leading zero. */
const NUMBER_LENGTH = 10

export interface KnownCaller {
  customer: Customer
  /** Absent when they cannot be read: she may have some. */
  visits?: { next?: Order; last?: Order }
}

const digitsOf = (text: string | null | undefined) => toEnglishDigits(text ?? '').replace(/\D/g, '')

async function findCustomer(workspaceId: string, number: string) {
  const ending = digitsOf(number).slice(-NUMBER_LENGTH)
  // A withheld number or an extension is the ending of somebody's phone, but not of the caller's.
  if (ending.length < NUMBER_LENGTH) return undefined
  const found = await customersApi.searchCustomers(workspaceId, number, 'phone', 5)
  return found.find(({ phone }) => digitsOf(phone).endsWith(ending))
}

async function findVisitsAroundNow(workspaceId: string, customerId: string) {
  const { orders } = await ordersApi.getOrders({ workspaceId, customerId, page: 1, limit: 10 })
  const now = Date.now()
  const visits = orders
    .flatMap((order) => {
      const start = readInstant(order.appointment?.startTime)
      return start === null || order.appointment?.status === 'cancelled' ? [] : { order, start }
    })
    .sort((a, b) => a.start - b.start)
  return {
    next: visits.find(({ start }) => start >= now)?.order,
    last: visits.findLast(({ start }) => start < now)?.order,
  }
}

/** Null for a number that is no customer's. */
export async function findCaller(workspaceId: string, number: string): Promise<KnownCaller | null> {
  const customer = await findCustomer(workspaceId, number)
  if (!customer) return null
  return { customer, visits: await findVisitsAroundNow(workspaceId, customer.id).catch(() => undefined) }
}
