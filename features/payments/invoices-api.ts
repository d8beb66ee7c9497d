/*
 * Sends the invoice requests of a workspace and unpacks their answers into an invoice or a page of
 * invoices. Lists share one reader that fills in what an answer leaves out, while single invoices
 * go through required with a failure text of their own. The requests run inside reported. Finding
 * the invoice of an order is the one operation that may take several requests.
 */
import { apiClient } from '@/core/api/api-client'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { readList, required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { INVOICE_STATUSES, type Invoice, type InvoiceCreateBody, type InvoiceFilter, type InvoicePage } from './invoice'

/** The most invoices that one request may ask for. */
export const INVOICE_LIST_MAX = 100

const INVOICE_FAILURE_COPY = { read: 'فاکتور پیدا نشد.', create: 'فاکتور صادر نشد.', void: 'فاکتور باطل نشد.' }

type InvoiceAnswer = { invoice?: Invoice } | null

const invoicesPath = (workspaceId: string) => restPath`/workspace/${workspaceId}/invoices`

/**
 * The answer may be null or lack either part; pagination then becomes null, which callers must
 * expect.
 */
async function readInvoicePage(path: string, params: object): Promise<InvoicePage> {
  const answer = await apiClient.get<Partial<InvoicePage> | null>(path, { params })
  return { invoices: readList(answer?.invoices), pagination: answer?.pagination ?? null }
}

function listWorkspaceInvoices(workspaceId: string, filter: InvoiceFilter = {}) {
  const { page = 1, limit = 20, sortOrder = 'DESC', status, startDate, endDate, issuedFor, kind, search } = filter
  // Empty values are left out of the query: a status of "" and a search of " 12 " send search=12
  // and no status. Page, limit and sort order are always sent.
  const given = Object.entries({ status, startDate, endDate, issuedFor, kind, search: search?.trim() })
  const params = { page, limit, ...Object.fromEntries(given.filter(([, value]) => value)), sortOrder }
  return reported(() => readInvoicePage(invoicesPath(workspaceId), params))
}

const voidInvoice = (workspaceId: string, invoiceId: string, body: { reason: string }) =>
  reported(async () => {
    const path = restPath`/workspace/${workspaceId}/invoices/${invoiceId}/void`
    return required((await apiClient.post<InvoiceAnswer>(path, body))?.invoice, INVOICE_FAILURE_COPY.void)
  })

export const invoicesApi = {
  createInvoice: (
    workspaceId: string,
    body: InvoiceCreateBody,
    options: { idempotencyKey: string; silent?: boolean },
  ) =>
    reported(async () => {
      // The key comes from the caller, so that a repeated attempt can carry the same one.
      const config = withIdempotencyKey({ _silent: options.silent }, options.idempotencyKey)
      const answer = await apiClient.post<InvoiceAnswer>(invoicesPath(workspaceId), body, config)
      return required(answer?.invoice, INVOICE_FAILURE_COPY.create)
    }),

  async getInvoice(workspaceId: string, invoiceId: string) {
    const path = restPath`/workspace/${workspaceId}/invoices/${invoiceId}`
    // Only the request runs inside reported here; the check for a missing invoice comes after it,
    // unlike in create and void.
    const answer = await reported(() => apiClient.get<InvoiceAnswer>(path))
    return required(answer?.invoice, INVOICE_FAILURE_COPY.read)
  },

  listWorkspaceInvoices,

  listCustomerInvoices: (workspaceId: string, customerId: string, page = 1, limit = 20) =>
    reported(() =>
      readInvoicePage(restPath`/workspace/${workspaceId}/customers/${customerId}/invoices`, { page, limit }),
    ),

  voidInvoice,

  cancelInvoice: voidInvoice,

  /** The order's newest invoice, which may be a voided one; null when it has none. */
  getInvoiceForOrder: (workspaceId: string, orderId: string) =>
    reported(async () => {
      // Compares the order id itself instead of relying on the filter, so another order's invoice
      // is never returned.
      const ofOrder = ({ invoices }: InvoicePage) => invoices.find((invoice) => invoice.orderId === orderId) ?? null
      // Calls the reader directly because InvoiceFilter has no orderId, and listWorkspaceInvoices
      // would drop it.
      const filtered = await readInvoicePage(invoicesPath(workspaceId), { page: 1, limit: 10, orderId })
      // An empty page is taken as the answer that the order has no invoice, and a match ends the
      // search. Only a page without a match goes on.
      if (filtered.invoices.length === 0 || ofOrder(filtered)) return ofOrder(filtered)

      // Only other orders' invoices: this server ignores the filter.
      for (const status of INVOICE_STATUSES) {
        // Statuses are asked one after another in the order of INVOICE_STATUSES. VOID is last, so
        // a voided invoice is returned only when the lists before it showed none for this order.
        const found = ofOrder(await listWorkspaceInvoices(workspaceId, { status, limit: INVOICE_LIST_MAX }))
        if (found) return found
      }
      return null
    }),
}
