/*
 * Sends the customer requests of a workspace and turns the answers into a customer, a page or
 * counts, throwing or filling in defaults where something is missing. The calls run inside
 * `reported`, except `createCustomer`, which treats its errors itself because it may stay silent,
 * leave a conflict to the caller or put the write in the offline queue. Deleting and importing
 * share `importIntent`: a deletion renews it, so the next import does not reuse an old key.
 */
import { apiClient } from '@/core/api/api-client'
import { deleteRecord } from '@/core/api/delete-record'
import { handleApiError } from '@/core/api/handle-api-error'
import { createIdempotencyKey, withIdempotencyKey } from '@/core/api/idempotency'
import { createIntent, type Try } from '@/core/api/intent'
import { readList, readPage, required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { serverIdOf } from '@/device/offline-store'
import { sendOrQueue, sendWaitingWrites } from '@/device/offline-writes'
import {
  type Customer,
  type CustomerCreateBody,
  type CustomerPage,
  type CustomerUpdateBody,
  customerConflictOf,
} from './customer'

/** How many customers a caller puts into one import request. */
export const IMPORT_CHUNK = 100

/** The server takes no more phones in one request. */
const IMPORT_CHECK_CHUNK = 2000

/**
 * Error messages for an answer that arrives without its customer.
 */
const CUSTOMERS_API_COPY = {
  notFound: 'مشتری پیدا نشد.',
  notCreated: 'مشتری ثبت نشد.',
  notSaved: 'مشتری ذخیره نشد.',
}

export type CustomerSearchField = 'phone' | 'firstName' | 'lastName'

/**
 * `Try` adds the optional `idempotencyKey` and `isCorrected`. A form that repeats a create passes
 * its own key again; without one, each call counts as a new create.
 */
export interface CreateCustomerOptions extends Partial<Try> {
  /** No failure toasts; the caller shows its own text. */
  silent?: boolean
  /** A taken phone number does not toast; the caller reads it with `customerConflictOf`. */
  quietConflict?: boolean
}

/** The phones that a customer, or a deleted customer, already holds. */
export interface ImportCheck {
  existing: string[]
  deleted: string[]
}

export interface ImportCounts {
  created: number
  existing: number
  deleted: number
  invalid: number
}

/**
 * An answer can lack the customer or have no body at all, so it is read through `readCustomer`,
 * which throws in both cases.
 */
type CustomerAnswer = { customer?: Customer } | undefined

const listPath = (workspaceId: string) => restPath`/customers/workspaces/${workspaceId}`
/**
 * The id goes through `serverIdOf` because a customer created offline carries a temporary one.
 * Inserted values are encoded as one segment: `../w2?x` becomes `..%2Fw2%3Fx`. Callers build the
 * path inside `reported`, so an id that is refused here rejects their promise.
 */
const recordPath = (workspaceId: string, id: string) => listPath(workspaceId) + restPath`/${serverIdOf(id)}`

function readCustomer(answer: CustomerAnswer, whenMissing: string): Customer {
  return required(answer?.customer, whenMissing)
}

function readCustomerPage(answer: Partial<CustomerPage> | undefined): CustomerPage {
  // A missing or malformed list is read as an empty page with 0 total pages, not as a failure.
  const { items, pagination } = readPage<Customer>(answer?.customers, answer?.pagination, { limit: 10 })
  // Rows without their paging say nothing about how many customers there are; a total of 0 would.
  return { customers: items, pagination: items.length > 0 && !answer?.pagination ? null : pagination }
}

/** A batch whose answer was lost would be counted as "all were in the list" when it is sent again. */
const importIntent = createIntent({ ofMany: true })

export const customersApi = {
  getCustomers: (workspaceId: string, page = 1, limit = 10, search = '') =>
    reported(async () => {
      const params = { workspaceId, page, limit, search: search || undefined }
      return readCustomerPage(await apiClient.get(listPath(workspaceId), { params }))
    }),

  getCustomerById: (workspaceId: string, id: string) =>
    reported(async () => {
      const answer = await apiClient.get<CustomerAnswer>(recordPath(workspaceId, id), { params: { workspaceId } })
      return readCustomer(answer, CUSTOMERS_API_COPY.notFound)
    }),

  async createCustomer(workspaceId: string, body: CustomerCreateBody, options: CreateCustomerOptions = {}) {
    // The key is made once per call and goes both with the direct request and into the queued
    // write. If they had different keys, a create whose answer was lost could be carried out a
    // second time from the queue.
    const { silent, quietConflict, isCorrected, idempotencyKey = createIdempotencyKey() } = options
    const config = withIdempotencyKey(
      { params: { workspaceId }, _silent: silent, _silentStatuses: quietConflict ? [409] : undefined },
      idempotencyKey,
    )
    const post = () => apiClient.post<CustomerAnswer>(listPath(workspaceId), body, config)
    try {
      return await sendOrQueue({
        op: 'customer.create',
        // The answer is read inside `send`, so one without a customer fails the create instead of
        // returning undefined.
        send: async () => readCustomer(await post(), CUSTOMERS_API_COPY.notCreated),
        queue: ({ queueCustomerCreate }) => queueCustomerCreate(workspaceId, body, { idempotencyKey, isCorrected }),
      })
    } catch (error) {
      // The error is thrown on in any case; this only decides whether `handleApiError` sees it
      // first. `quietConflict` holds back just what `customerConflictOf` recognises:
      // CUSTOMER_PHONE_EXISTS under 409 is skipped, the same code under 400 is handled and toasts.
      if (!silent && !(quietConflict && customerConflictOf(error))) await handleApiError(error)
      throw error
    }
  },

  updateCustomer: (workspaceId: string, id: string, body: CustomerUpdateBody) =>
    reported(async () => {
      const answer = await apiClient.put<CustomerAnswer>(recordPath(workspaceId, id), body, { params: { workspaceId } })
      return readCustomer(answer, CUSTOMERS_API_COPY.notSaved)
    }),

  deleteCustomer: (workspaceId: string, id: string) =>
    reported(async () => {
      // Must come before `recordPath` is evaluated: a customer created offline has no id of the
      // server's until the waiting create has been sent.
      await sendWaitingWrites(id)
      await deleteRecord(recordPath(workspaceId, id), 'CUSTOMER_NOT_FOUND', { params: { workspaceId } })
      // A key kept from a lost answer would bring that answer back: "created", about somebody who is now deleted.
      importIntent.renew()
    }),

  searchCustomers: (workspaceId: string, value: string, field: CustomerSearchField, limit = 10) =>
    reported(async () => {
      // The field's name becomes the query key: 'phone' with '0912' sends `phone=0912`. The paging
      // of the answer is dropped.
      const params = { workspaceId, [field]: value, limit }
      return readCustomerPage(await apiClient.get(`${listPath(workspaceId)}/search`, { params })).customers
    }),

  checkImport: (workspaceId: string, phones: string[]) =>
    reported(async () => {
      const taken: ImportCheck = { existing: [], deleted: [] }
      // Slices go out one after another, so the joined lists keep the order of `phones`: 2001
      // phones make requests of 2000 and 1. An empty list sends nothing and gives two empty lists.
      // If one slice fails, the whole check rejects and the earlier answers are lost.
      for (let start = 0; start < phones.length; start += IMPORT_CHECK_CHUNK) {
        const body = { phones: phones.slice(start, start + IMPORT_CHECK_CHUNK) }
        const config = { _changesNothing: true }
        const answer = await apiClient.post<Partial<ImportCheck> | undefined>(
          `${listPath(workspaceId)}/import/check`,
          body,
          config,
        )
        taken.existing.push(...readList(answer?.existing))
        taken.deleted.push(...readList(answer?.deleted))
      }
      return taken
    }),

  importCustomers: (workspaceId: string, customers: Pick<Customer, 'firstName' | 'lastName' | 'phone'>[]) =>
    reported(async (): Promise<ImportCounts> => {
      const path = `${listPath(workspaceId)}/import`
      // The workspace and the rows identify the import, so sending the same ones again after a
      // lost answer can reuse the key. Changing what goes into this array changes what counts as
      // the same import.
      const counts = await importIntent.send([workspaceId, customers], (key) =>
        apiClient.post<Partial<ImportCounts> | undefined>(path, { customers }, withIdempotencyKey({}, key)),
      )
      // A count the answer leaves out is 0; even an empty answer gives four zeros and no error.
      return {
        created: counts?.created ?? 0,
        existing: counts?.existing ?? 0,
        deleted: counts?.deleted ?? 0,
        invalid: counts?.invalid ?? 0,
      }
    }),

  customerConflictOf,
}
