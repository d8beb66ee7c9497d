import { create } from 'zustand'
import type { Pagination } from '@/core/api/envelope'
import { readAhead } from '@/core/api/read-ahead'
import { latest } from '@/core/latest'
import { selectedWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'
import type { Customer } from './customer'
import { customersApi } from './customers-api'

const CUSTOMERS_STORE_COPY = { loadFailed: 'فهرست مشتری‌ها دریافت نشد. دوباره امتحان کنید.' }

interface CustomersState {
  /** The page on screen. */
  customers: Customer[]
  isLoading: boolean
  error: string | null
  /** Filters `getFilteredCustomers` only; the list screen searches on the server. */
  searchQuery: string
  pagination: Pagination | null
  /** What the page on screen is the answer to. A load that fails leaves it as it is. */
  answered: { page: number; query: string } | null
  setCustomers(customers: Customer[]): void
  addCustomer(customer: Customer): void
  updateCustomer(id: string, patch: Partial<Customer>): void
  deleteCustomer(id: string): void
  setLoading(isLoading: boolean): void
  setError(error: string | null): void
  setSearchQuery(searchQuery: string): void
  setPagination(pagination: Pagination | null): void
  clearCustomers(): void
  /** Never rejects: a failure lands in `error` and leaves the page on screen. */
  fetchCustomers(workspaceId: string, page?: number, size?: number, query?: string): Promise<void>
  getFilteredCustomers(): Customer[]
}

const NOTHING_LOADED = {
  customers: [],
  isLoading: false,
  error: null,
  searchQuery: '',
  pagination: null,
  answered: null,
}

/** The page with other rows, and a total that has gained or lost as many. */
function withRows({ customers: held, pagination }: CustomersState, customers: Customer[]) {
  const total = (pagination?.total ?? 0) + customers.length - held.length
  return { customers, pagination: pagination && { ...pagination, total }, error: null }
}

const loads = latest()
/** Only the newest load can be shared: the answer to any other is dropped. */
let inFlight: { key: string; handled: Promise<void> } | null = null

/** A page that deletions have left beyond the end gives way to the last one. */
async function readExistingPage(workspaceId: string, page: number, size: number, query: string) {
  const answer = await customersApi.getCustomers(workspaceId, page, size, query)
  const lastPage = Math.ceil((answer.pagination?.total ?? 0) / size)
  const isBeyondTheEnd = answer.customers.length === 0 && lastPage > 0 && lastPage < page
  return isBeyondTheEnd ? customersApi.getCustomers(workspaceId, lastPage, size, query) : answer
}

export const pageReader = readAhead(readExistingPage)

export const useCustomersStore = create<CustomersState>()((set, get) => ({
  ...NOTHING_LOADED,

  setCustomers: (customers) => set({ customers, error: null }),
  addCustomer(customer) {
    // A slow create can be answered after the user has moved on, to another business or to a list that has it already.
    const shownWorkspaceId = selectedWorkspaceId()
    if (shownWorkspaceId && shownWorkspaceId !== customer.workspaceId) return
    set(withRows(get(), [customer, ...get().customers.filter(({ id }) => id !== customer.id)]))
  },
  updateCustomer: (id, patch) =>
    set({ customers: get().customers.map((held) => (held.id === id ? { ...held, ...patch } : held)), error: null }),
  deleteCustomer(id) {
    const others = get().customers.filter((held) => held.id !== id)
    set(withRows(get(), others))
  },
  setLoading: (isLoading) => set({ isLoading }),
  setError: (error) => set({ error }),
  setSearchQuery: (searchQuery) => set({ searchQuery }),
  setPagination: (pagination) => set({ pagination }),

  clearCustomers() {
    loads.cancel()
    inFlight = null
    set(NOTHING_LOADED)
  },

  fetchCustomers(workspaceId, page = 1, size = 10, query = '') {
    const key = [workspaceId, page, size, query].join('|')
    if (inFlight?.key === key) return inFlight.handled

    const isLatest = loads.begin()
    const finish = (outcome: Partial<CustomersState>) => {
      if (!isLatest()) return
      inFlight = null
      set({ isLoading: false, error: null, ...outcome })
    }
    const handled = pageReader.read(workspaceId, page, size, query).then(
      (answer) => finish({ ...answer, answered: { page, query } }),
      (error) => finish({ error: error instanceof Error ? error.message : CUSTOMERS_STORE_COPY.loadFailed }),
    )
    inFlight = { key, handled }
    set({ isLoading: true, error: null })
    return handled
  },

  getFilteredCustomers() {
    const wanted = get().searchQuery.toLowerCase()
    return get().customers.filter(({ fullName, phone, email }) =>
      [fullName, phone, email ?? ''].some((text) => text.toLowerCase().includes(wanted)),
    )
  },
}))

// One business's people never stand under another's name, also when the next load fails. Signing out deselects too.
useWorkspaceStore.subscribe(({ selectedWorkspace }, before) => {
  if (selectedWorkspace?.id !== before.selectedWorkspace?.id) useCustomersStore.getState().clearCustomers()
})
