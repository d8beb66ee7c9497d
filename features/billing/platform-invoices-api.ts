/*
 * Makes the requests for a workspace's platform invoices and their payments, and reads each answer
 * into a shape the callers can rely on. A call builds its path from the ids, goes through
 * apiClient, and hands the answer to a reader that fills gaps or insists on what must be there.
 * Requests run inside reported, except for a silent cancellation. Paying takes several calls in
 * order: createPayment needs a payment method's id, and startPayment needs the id of an existing
 * payment.
 */
import { apiClient } from '@/core/api/api-client'
import { readList, required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { readPaymentMethods } from '@/features/payments/payment-method'
import {
  type PaymentStart,
  readPayment,
  readPaymentStart,
  type WorkspacePayment,
} from '@/features/payments/workspace-payment'
import type {
  PlatformInvoice,
  PlatformInvoiceItemType,
  PlatformInvoiceList,
  PlatformInvoiceStatus,
} from './platform-invoice'

const INVOICE_MISSING = 'فاکتور پیدا نشد.'

interface ListParams {
  page?: number
  limit?: number
  status?: PlatformInvoiceStatus
  itemType?: PlatformInvoiceItemType
}

/**
 * Every part is optional here because the reader fills the gaps. The number of pages may come as
 * pages or as totalPages.
 */
type ListAnswer = {
  invoices?: PlatformInvoice[]
  pagination?: Partial<PlatformInvoiceList['pagination'] & { totalPages: number }> | null
} | null

/** The invoice with its payments beside it, or the invoice itself. */
type InvoiceAnswer = (PlatformInvoice & { invoice?: PlatformInvoice; payments?: WorkspacePayment[] }) | null

/**
 * Each longer path is built on the shorter one, so a change here moves the invoice and payment
 * requests along with the list.
 */
const listPath = (workspaceId: string) => restPath`/workspace/${workspaceId}/platform-invoices`
const invoicePath = (workspaceId: string, invoiceId: string) => listPath(workspaceId) + restPath`/${invoiceId}`
const paymentPath = (workspaceId: string, invoiceId: string, paymentId: string) =>
  invoicePath(workspaceId, invoiceId) + restPath`/payments/${paymentId}`

/**
 * Without pagination in the answer the result holds null, not an invented single page, so a caller
 * can tell the two apart.
 */
function readInvoiceList(answer: ListAnswer, asked: ListParams): PlatformInvoiceList {
  const invoices = readList(answer?.invoices)
  const sent = answer?.pagination
  if (!sent) return { invoices, pagination: null }
  // What the server sent comes first, then what was asked for, then a default. If page 2 was asked
  // for and the answer holds only totalPages 3, then page is 2, pages is 3, and both hasNext and
  // hasPrev are true.
  const page = sent.page ?? asked.page ?? 1
  const pages = sent.pages ?? sent.totalPages ?? 1
  return {
    invoices,
    pagination: {
      page,
      pages,
      limit: sent.limit ?? asked.limit ?? invoices.length,
      total: sent.total ?? invoices.length,
      hasNext: sent.hasNext ?? page < pages,
      hasPrev: sent.hasPrev ?? page > 1,
    },
  }
}

/**
 * A nested invoice is preferred, and otherwise the answer itself is taken as the invoice. Payments
 * are read from the outer object in both cases. An empty answer reaches required as null, together
 * with the message for a missing invoice.
 */
const readInvoice = (answer: InvoiceAnswer) => ({
  invoice: required<PlatformInvoice>(answer?.invoice || answer, INVOICE_MISSING),
  payments: readList(answer?.payments),
})

export const platformInvoicesApi = {
  // The params serve twice: they go out as the query, and they fill in the page and limit that the
  // answer leaves out.
  list: (workspaceId: string, params: ListParams = {}) =>
    reported(async () => readInvoiceList(await apiClient.get(listPath(workspaceId), { params }), params)),

  // Only the request runs inside reported. The answer is read after it, so an error raised by
  // readInvoice does not pass through reported, unlike one raised while reading a list.
  getInvoice: async (workspaceId: string, invoiceId: string) =>
    readInvoice(await reported(() => apiClient.get(invoicePath(workspaceId, invoiceId)))),

  getCheckoutPaymentMethods: (workspaceId: string, invoiceId: string) =>
    reported(async () =>
      readPaymentMethods(await apiClient.get(`${invoicePath(workspaceId, invoiceId)}/checkout/payment-methods`)),
    ),

  createPayment: (workspaceId: string, invoiceId: string, body: { paymentMethodId: string }) =>
    reported(async () => readPayment(await apiClient.post(`${invoicePath(workspaceId, invoiceId)}/payments`, body))),

  startPayment: (workspaceId: string, invoiceId: string, paymentId: string, body: { returnUrl: string }) =>
    reported(async () => {
      const path = `${paymentPath(workspaceId, invoiceId, paymentId)}/start`
      return readPaymentStart(await apiClient.post<PaymentStart | null>(path, body))
    }),

  getPayment: async (workspaceId: string, invoiceId: string, paymentId: string) =>
    readPayment(await reported(() => apiClient.get(paymentPath(workspaceId, invoiceId, paymentId)))),

  /** `silent` is for clearing away a stale invoice, of whose failure the user need not hear. */
  cancelInvoice(workspaceId: string, invoiceId: string, { silent = false } = {}) {
    // The request is kept in a function so that it can be run either bare or through reported.
    // Nothing is sent until one of the two calls it.
    const cancel = async () => {
      const path = `${invoicePath(workspaceId, invoiceId)}/cancel`
      return readInvoice(await apiClient.post(path, {}, { _silent: silent })).invoice
    }
    // Silence takes two steps: the _silent option on the request, and leaving out reported here.
    // The promise still rejects on failure, so a silent caller has to handle that itself.
    return silent ? cancel() : reported(cancel)
  },
}
