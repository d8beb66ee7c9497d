/*
 * Gives tests short helpers for booking, changing status, invoicing and paying in sample business
 * A. They are built around the platform that a test passes in, and the ids and paths come from the
 * sample data. A typical run books a visit, reads its order, asks for an invoice and pays it.
 * `book` takes fields that override its defaults, for a test that needs another time, customer or
 * price.
 */
import type { Order } from '@/features/orders/order'
import { CUSTOMERS, PAYMENT_METHODS, SAMPLE, SERVICES } from '../seed/sample'
import type { testPlatform } from '../testing'

export const workspaceId = SAMPLE.businessA.id
export const IN_A = `/workspace/${workspaceId}`

type Person = { phone: string }

/** The usual requests about business A's books, sent by its owner unless somebody else is named. */
export function booksClient(platform: ReturnType<typeof testPlatform>) {
  const owner = () => platform.as(SAMPLE.owner)

  // Only creates the payment; `start` is a second request, so that a test can look at the state
  // between the two.
  const createPayment = (invoiceId: string, amount: number, method = PAYMENT_METHODS.cash, by: Person = SAMPLE.owner) =>
    platform.as(by).post(`${IN_A}/payments`, { invoiceWorkspaceId: invoiceId, paymentMethodId: method.id, amount })

  const start = (paymentId: string, body = {}) => owner().post(`${IN_A}/payments/${paymentId}/start`, body)

  return {
    owner,
    createPayment,
    start,
    /** A haircut of 600,000 tomorrow evening, for the customer without visits. */
    book: (fields = {}, headers?: Record<string, string>) =>
      owner().post(
        '/appointments',
        {
          workspaceId,
          customerId: CUSTOMERS.withoutVisits.id,
          startTime: '1405-08-19T19:00',
          endTime: '1405-08-19T19:45',
          services: [{ serviceId: SERVICES.haircut.id, price: 600_000 }],
          ...fields,
        },
        headers,
      ),
    setStatus: (appointmentId: string, status: string, more = {}) =>
      owner().patch(`/appointments/${appointmentId}/status`, { status, ...more }),
    // The parts named in `include` are the optional ones the test wants filled, which is what the
    // `Required` type counts on.
    order: async ({ orderId }: { orderId: string }): Promise<Required<Order>> =>
      (await owner().get(`/orders/${orderId}`, { include: 'invoice,payments,activity,deposit' })).data,
    invoice: ({ orderId }: { orderId: string }) => owner().post(`${IN_A}/invoices`, { orderId }),
    readInvoice: async (invoiceId: string) => (await owner().get(`${IN_A}/invoices/${invoiceId}`)).data.invoice,
    // Creates and starts a cash payment as the owner. If creation fails, its answer is returned as
    // it is, since there is no payment id to start.
    async pay(invoiceId: string, amount: number) {
      const created = await createPayment(invoiceId, amount)
      return created.error ? created : start(created.data.payment.id)
    },
  }
}
