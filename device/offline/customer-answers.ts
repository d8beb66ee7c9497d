// Customers from the phone's own records. Without them every search would fail, and a regular be typed in as new.
import { readList } from '@/core/api/read-answer'
import type { Customer } from '@/features/customers/customer'
import { matchesFields, matchesSearch } from '@/features/customers/customer-match'
import { readEntities, readEntity } from './entities'
import type { Answerer, OfflineRead } from './offline-read'
import { waitingRecords } from './waiting'

const waitingCustomers = ({ items }: OfflineRead) => waitingRecords<Customer>(items, 'customer.create').reverse()

/** Newest first. */
const ownCustomers = async (read: OfflineRead) => [
  ...waitingCustomers(read),
  ...(await readEntities<Customer>(read.db, read.workspaceId, 'customer')).reverse(),
]

/** The phone's own come first; the kept ones may have been added since the last sync. */
const withKept = (own: Customer[], { kept }: OfflineRead) => [
  ...own,
  ...readList<Customer>(kept?.data.customers).filter(({ id }) => !own.some((customer) => customer.id === id)),
]

export const answerCustomerList: Answerer = async (read) => {
  const { query, kept, isSynced } = read
  const [page, limit] = [Number(query.page ?? 1), Number(query.limit ?? 10)]
  const isFound = matchesSearch(query.search ?? '')
  // A kept page is already an answer to this query, so only waiting customers are searched and
  // added, and only on page 1, or they would repeat on each later page.
  if (kept) return { ...kept.data, customers: withKept(page === 1 ? waitingCustomers(read).filter(isFound) : [], read) }
  // An empty list would claim that nobody matches, though the phone has no records to judge by.
  if (!isSynced) return
  const found = (await ownCustomers(read)).filter(isFound)
  // With 23 found and a limit of 10 there are 3 pages, and page 3 slices from 20 to 30, which
  // gives the last 3.
  const pagination = { page, limit, total: found.length, totalPages: Math.ceil(found.length / limit) }
  return { customers: found.slice((page - 1) * limit, page * limit), pagination }
}

export const answerCustomerSearch: Answerer = async (read) => {
  if (!read.kept && !read.isSynced) return
  const found = (await ownCustomers(read)).filter(matchesFields(read.query))
  // The phone's own matches stand first, so the limit cuts kept ones before them.
  return { customers: withKept(found, read).slice(0, Number(read.query.limit ?? 10)) }
}

export const answerCustomer: Answerer = async (read) => {
  const { db, workspaceId, id, kept } = read
  if (kept) return
  const customer =
    waitingCustomers(read).find((one) => one.id === id) ?? (await readEntity<Customer>(db, 'customer', id))
  // `readEntity` looks up by kind and id alone, so a record of another business is turned away
  // here. An unknown id also ends as undefined.
  return customer?.workspaceId === workspaceId ? { customer } : undefined
}
