// Customers from the phone's own records. Without them every search would fail, and a regular be typed in as new.
import { readList } from '@/core/api/read-answer'
import type { Customer } from '@/features/customers/customer'
import { matchesFields, matchesSearch } from '@/features/customers/customer-match'
import { readEntities, readEntity } from './entities'
import type { Answerer, OfflineRead } from './offline-read'

const newestFirst = async ({ db, workspaceId }: OfflineRead) =>
  (await readEntities<Customer>(db, workspaceId, 'customer')).reverse()

/** The phone's own come first; the kept ones may have been added since the last sync. */
const withKept = (own: Customer[], { kept }: OfflineRead) => [
  ...own,
  ...readList<Customer>(kept?.data.customers).filter(({ id }) => !own.some((customer) => customer.id === id)),
]

export const answerCustomerList: Answerer = async (read) => {
  const { query, kept, isSynced } = read
  const [page, limit] = [Number(query.page ?? 1), Number(query.limit ?? 10)]
  const found = (await newestFirst(read)).filter(matchesSearch(query.search ?? ''))
  if (kept) {
    const queued = found.filter(({ _pending }) => _pending && page === 1)
    return { ...kept.data, customers: withKept(queued, read) }
  }
  if (!isSynced) return
  const pagination = { page, limit, total: found.length, totalPages: Math.ceil(found.length / limit) }
  return { customers: found.slice((page - 1) * limit, page * limit), pagination }
}

export const answerCustomerSearch: Answerer = async (read) => {
  if (!read.kept && !read.isSynced) return
  const found = (await newestFirst(read)).filter(matchesFields(read.query))
  return { customers: withKept(found, read).slice(0, Number(read.query.limit ?? 10)) }
}

export const answerCustomer: Answerer = async ({ db, workspaceId, id, kept }) => {
  const customer = kept ? null : await readEntity(db, 'customer', id)
  return customer?.workspaceId === workspaceId ? { customer } : undefined
}
