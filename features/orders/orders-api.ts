/*
 * Reads and writes orders and their lines over HTTP and turns the answers into records or
 * rejections. Requests take one of two roads: apiClient for the ordinary ones, and sendAlone for
 * the order list and for a completion sent while the page is being left. sendAlone hands back the
 * bare status and body, so its two callers check the envelope and build their errors themselves.
 * Most methods run inside `reported`, while getUnclosed and quickComplete stay outside it and pass
 * SILENT to the client. `required` and `saved` reject an empty answer with the words of
 * ORDER_FAILURE_COPY.
 */
import { apiClient, SILENT } from '@/core/api/api-client'
import { authorizedFetch } from '@/core/api/authorized-fetch'
import { noteWrite } from '@/core/api/changes'
import { deleteRecord } from '@/core/api/delete-record'
import type { ApiEnvelope } from '@/core/api/envelope'
import { formatError } from '@/core/api/format-error'
import { type HttpAnswer, REQUEST_TIMEOUT_MS } from '@/core/api/http'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { readFields, readPage, required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { AppError, isAppError } from '@/core/errors/app-error'
import { ERROR_COPY } from '@/core/errors/error-copy'
import { parseJson } from '@/core/local-store'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import type { AppointmentStatus } from '@/features/calendar/appointment-status'
import type { ActionRequiredSummary } from './action-required'
import type { Order, OrderItem, OrderListPage, OrderSummary } from './order'
import { ORDER_FAILURE_COPY } from './orders-copy'

/**
 * The property names go into the query string of the list as they are, so renaming one changes the
 * request.
 */
export interface OrderFilter {
  workspaceId?: string
  customerId?: string
  orderNumber?: string
  status?: AppointmentStatus
  search?: string
  startDate?: string
  endDate?: string
  isOpen?: boolean
  stage?: 'completed' | 'cancelled' | 'no_show'
  q?: string
  /** Jalali days that bound the appointment's start. */
  appointmentFrom?: string
  appointmentTo?: string
  sortBy?: 'appointmentStart' | 'createdAt'
  sortOrder?: 'asc' | 'desc'
  /** Leaves out the open orders whose time has ended: they belong to the settle list. */
  excludeUnclosed?: boolean
  page?: number
  limit?: number
  /** Details that each order is to carry, such as "invoice". */
  include?: string
}

/**
 * A line without a staff member has to say so with null; only the notes may be left out.
 */
export interface NewOrderLine {
  serviceId: string
  staffId: string | null
  quantity: number
  price: number
  notes?: string
}

/** What is left out stays as it is stored. */
export type ChangedOrderLine = Partial<Omit<NewOrderLine, 'serviceId'>>

/** A sale without an appointment. */
export interface OrderCreateBody {
  workspaceId: string
  customerId?: string | null
  items: NewOrderLine[]
  notes?: string
}

/**
 * Sent as the default limit by getUnclosed, but for getOrders it is no more than the fallback when
 * the answer names no limit.
 */
const PAGE_SIZE = 20

/**
 * The page and limit given here fill in what the answer leaves out: a list without paging reads as
 * page 1, limit 20, total 0.
 */
function readOrderPage(list: unknown, paging: unknown, page = 1, limit = PAGE_SIZE): OrderListPage {
  const { items, pagination } = readPage<Order>(list, paging, { page, limit })
  return { orders: items, pagination }
}

/**
 * An empty id becomes undefined, so it counts as no workspace given.
 */
const inWorkspace = (workspaceId?: string) => ({ params: { workspaceId: workspaceId || undefined } })

/** The screens that change a line word its refusals themselves; the global handler knows none of their codes. */
const forLine = (workspaceId?: string) => ({ ...inWorkspace(workspaceId), ...SILENT })

/** A write counts only when its answer names the record. */
const saved = <Saved extends { id: string }>(record: Saved | null | undefined, failure: string) =>
  required(record?.id ? record : null, failure)

/** A request beside the shared client: it leaves no offline copy and does not touch the connection state. */
async function sendAlone(...[path, init]: Parameters<typeof authorizedFetch>): Promise<HttpAnswer | null> {
  // Null stands for "no answer", and the callers turn it into a NETWORK_ERROR. An HTTP refusal is
  // not null: it comes back with ok false and its body.
  try {
    const response = await authorizedFetch(path, { ...init, headers: { 'Content-Type': 'application/json' } })
    const { ok, status, headers } = response
    // The body is read inside the try as well, so a connection that drops halfway through it also
    // ends as null.
    return { ok, status, headers, body: parseJson(await response.text()) }
  } catch (error) {
    // A failed renewal of the token says more than "no answer".
    if (isAppError(error)) throw error
    return null
  }
}

/**
 * The fields are all optional because the body may be anything; callers compare `success` with
 * true instead of trusting the type.
 */
const envelopeOf = ({ body }: HttpAnswer) => readFields(body) as Partial<ApiEnvelope>

async function readOrderList(filter: OrderFilter): Promise<OrderListPage> {
  const request = { method: 'get', url: '/orders' } as const
  // The selected workspace is noted beside the request because it can differ from the workspaceId
  // in the filter.
  const context = { ...request, selectedWorkspaceId: selectedWorkspaceId() }
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(filter)) {
    // Falsy values are left out, except that isOpen false is a filter of its own. For example, {
    // isOpen: false, excludeUnclosed: false, q: '' } sends isOpen=false alone; a page of 0 would
    // be dropped too.
    if (value || (name === 'isOpen' && value === false)) query.set(name, String(value))
  }

  const answer = await sendAlone(`${request.url}?${query}`)
  if (!answer) throw new AppError(ORDER_FAILURE_COPY.list, { code: 'NETWORK_ERROR', isNetworkError: true, context })
  if (!answer.ok) throw formatError(request, answer, { context, silent: false })

  const { success, data, pagination } = envelopeOf(answer)
  // Without an explicit success the data are withheld from the reader, even when the status was
  // fine.
  return readOrderPage(success === true ? data : null, pagination)
}

/**
 * Throws for every outcome but a confirmed order. A missing answer has no status; a refusal
 * carries the server's code and status.
 */
async function quickCompleteWhileLeaving(path: string, workspaceId: string) {
  // The query is written by hand here, so the id must be encoded: 'w&1' would otherwise end at the
  // ampersand and start a second parameter.
  const answer = await sendAlone(`${path}?workspaceId=${encodeURIComponent(workspaceId)}`, {
    method: 'POST',
    keepalive: true,
    stepTimeout: REQUEST_TIMEOUT_MS,
  })
  if (!answer) throw new AppError(ERROR_COPY.noConnection, { code: 'NETWORK_ERROR', isNetworkError: true })

  const { success, data, error } = envelopeOf(answer)
  // A good status is not enough: the envelope must confirm success and carry the order.
  if (answer.ok && success === true && data) return data as Order
  // Also reached by a 2xx answer without success or data, so statusCode may be 200 here. An empty
  // server message gives way to the copy, because || skips it.
  throw new AppError(error?.message || ORDER_FAILURE_COPY.quickComplete, {
    code: error?.code,
    statusCode: answer.status,
    apiError: error && { success: false, error },
  })
}

/**
 * A free function that needs no `this`, so it can be handed to a hook as a bare reference and
 * called by getOrderDetails.
 */
function getOrderById(orderId: string, workspaceId?: string, { include }: { include?: string } = {}) {
  return reported(async () => {
    const params = { workspaceId: workspaceId || undefined, include: include || undefined }
    return required(await apiClient.get<Order>(restPath`/orders/${orderId}`, { params }), ORDER_FAILURE_COPY.read)
  })
}

export const ordersApi = {
  // The filter goes out as given: without one, no page or limit is sent and the server picks its
  // own.
  getOrders: (filter: OrderFilter = {}) => reported(() => readOrderList(filter)),

  getActionRequired(workspaceId: string, { silent = false } = {}) {
    const read = async (): Promise<ActionRequiredSummary> => {
      // A silent read needs both halves: this flag for the client, and below the skipped
      // `reported`.
      const config = { ...inWorkspace(workspaceId), _silent: silent }
      const summary = await apiClient.get<ActionRequiredSummary | null>('/orders/action-required', config)
      // No summary means nothing to do, so callers can read the totals and items without a null
      // check.
      return summary ?? { pending: { total: 0, items: [] }, unclosed: { total: 0, items: [] } }
    }
    return silent ? read() : reported(read)
  },

  // Page and limit serve twice, as the request's parameters and as the fallback when the answer
  // does not repeat them. Failures reject without passing through `reported`.
  async getUnclosed(workspaceId: string, page = 1, limit = PAGE_SIZE): Promise<OrderListPage> {
    const config = { params: { workspaceId, page, limit }, ...SILENT }
    const { data, pagination } = await apiClient.getPaginated('/orders/unclosed', config)
    return readOrderPage(data, pagination, page, limit)
  },

  /** Completes the visit and closes its order. With `keepalive` the request outlives the page. Never toasts. */
  async quickComplete(orderId: string, workspaceId: string, { keepalive = false } = {}): Promise<Order> {
    const path = restPath`/orders/${orderId}/quick-complete`
    // This road goes around apiClient, so the write is noted here under the same path.
    if (keepalive) return noteWrite(path, () => quickCompleteWhileLeaving(path, workspaceId))
    // The second argument is the body, and there is none; the workspace travels in the query on
    // both roads.
    const result = await apiClient.post<Order | null>(path, undefined, { ...inWorkspace(workspaceId), ...SILENT })
    // An empty answer cannot confirm that the visit was completed, so it rejects instead of
    // returning null as an Order.
    if (!result) throw new AppError(ORDER_FAILURE_COPY.unreadableAnswer, { code: 'INVALID_RESPONSE' })
    return result
  },

  getOrderById,

  // The include list is one comma-separated string, sent as a single parameter.
  getOrderDetails: (orderId: string, workspaceId?: string) =>
    getOrderById(orderId, workspaceId, { include: 'invoice,payments,activity,deposit' }),

  updateOrder: (orderId: string, body: Pick<Order, 'notes'>, workspaceId?: string) =>
    reported(async () => {
      const path = restPath`/orders/${orderId}`
      // The note is shown by its own order alone, which keeps what is typed.
      const config = { ...inWorkspace(workspaceId), _changesNothing: true }
      const answer = await apiClient.put<(Order & { data?: Order }) | null>(path, body, config)
      // The order may come bare or wrapped once more in `data`: { data: { id: 'o1' } } and { id:
      // 'o1' } both give { id: 'o1' }. Without an id the save counts as failed.
      return saved<Order>(answer?.data ?? answer, ORDER_FAILURE_COPY.update)
    }),

  closeOrder: (orderId: string, workspaceId?: string, { silent = false } = {}) =>
    reported(async () => {
      // Silence is only a flag for the client here; the call still runs inside `reported`, so a
      // failure rejects either way.
      const config = { ...inWorkspace(workspaceId), _silent: silent }
      const answer = await apiClient.patch(restPath`/orders/${orderId}/close`, undefined, config)
      return required(answer, ORDER_FAILURE_COPY.close)
    }),

  addOrderItem: (orderId: string, line: NewOrderLine, workspaceId: string, options: { idempotencyKey: string }) =>
    reported(async () => {
      const path = restPath`/orders/${orderId}/items`
      // The caller owns the key. A retry of the same line has to bring the same key, and a new
      // line a new one, or the server cannot tell a repeat from a second sale.
      const config = withIdempotencyKey(forLine(workspaceId), options.idempotencyKey)
      return saved(await apiClient.post<OrderItem>(path, line, config), ORDER_FAILURE_COPY.addItem)
    }),

  // The service of a line is fixed: the type of the change leaves serviceId out, so another
  // service takes another line.
  updateOrderItem: (orderId: string, itemId: string, line: ChangedOrderLine, workspaceId?: string) =>
    reported(async () => {
      const path = restPath`/orders/${orderId}/items/${itemId}`
      return saved(await apiClient.put<OrderItem>(path, line, forLine(workspaceId)), ORDER_FAILURE_COPY.updateItem)
    }),

  deleteOrderItem: (orderId: string, itemId: string, workspaceId?: string) =>
    reported(() => {
      const path = restPath`/orders/${orderId}/items/${itemId}`
      // Takes the plain workspace config, without the SILENT that adding and updating a line use.
      return deleteRecord(path, 'ORDER_ITEM_NOT_FOUND', inWorkspace(workspaceId))
    }),

  createOrder: (body: OrderCreateBody, { idempotencyKey }: { idempotencyKey: string }) =>
    reported(async () => {
      // The workspace is part of the body, so the config holds nothing but the key.
      const config = withIdempotencyKey({}, idempotencyKey)
      const answer = await apiClient.post<{ data?: Order } | null>('/orders', body, config)
      return required(answer?.data, ORDER_FAILURE_COPY.create)
    }),

  deleteOrder: (orderId: string, body?: object, workspaceId?: string) =>
    reported(async () => {
      // The answer is not looked at: the promise resolves with nothing, and only a rejection tells
      // of failure. The optional body rides in the config.
      await apiClient.delete(restPath`/orders/${orderId}`, { ...inWorkspace(workspaceId), body })
    }),

  getOrderSummary: ({ workspaceId, startDate, endDate }: Pick<OrderFilter, 'workspaceId' | 'startDate' | 'endDate'>) =>
    reported(async () => {
      // Cleared date fields arrive as empty strings and are turned into undefined, so they do not
      // count as bounds.
      const params = { workspaceId, startDate: startDate || undefined, endDate: endDate || undefined }
      const answer = await apiClient.get<{ data?: OrderSummary } | null>('/orders/summary', { params })
      return required(answer?.data, ORDER_FAILURE_COPY.summary)
    }),
}
