/*
 * Keeps what the user asks of the invoice list and reads the matching page. The typed text is held
 * apart from the search that is sent, which follows after a pause in typing. Chip, search and page
 * together make the filter of the read.
 */
import { useEffect, useState } from 'react'
import { toEnglishDigits } from '@/core/digits'
import { useLiveRead, useRefreshOnReturn } from '@/core/use-changes'
import { VISITS } from '@/features/orders/visit-sources'
import type { InvoiceFilter } from '../invoice'
import { invoicesApi } from '../invoices-api'
import type { CHIP_LABELS } from './list-copy'

const PAGE_SIZE = 20
const SEARCH_DELAY_MS = 350

export type InvoiceChip = keyof typeof CHIP_LABELS

const CHIP_FILTERS = {
  all: {},
  unpaid: { status: 'ISSUED' },
  paid: { status: 'PAID' },
  deposit: { issuedFor: 'deposit' },
} satisfies Record<InvoiceChip, InvoiceFilter>

export function useInvoiceList(workspaceId: string | null) {
  const [searchText, setSearchText] = useState('')
  // One state for all three, so that a new chip or search returns to page 1 in the same update,
  // without a request for the old page in between.
  const [{ chip, search, page }, setAsked] = useState({ chip: 'all' as InvoiceChip, search: '', page: 1 })

  useEffect(() => {
    // The panel shows numbers in Persian digits, so that is how a copied one arrives.
    const typed = toEnglishDigits(searchText.trim())
    // An unchanged search returns the same object, so React keeps the state and the page is not
    // reset, for instance after typing only a space.
    const timer = setTimeout(
      () => setAsked((asked) => (asked.search === typed ? asked : { ...asked, search: typed, page: 1 })),
      SEARCH_DELAY_MS,
    )
    // Each keystroke cancels the timer before it, so only the last text is sent.
    return () => clearTimeout(timer)
  }, [searchText])

  const filter = { ...CHIP_FILTERS[chip], search, page, limit: PAGE_SIZE }
  const read = useLiveRead(VISITS, invoicesApi.listWorkspaceInvoices, workspaceId, filter)
  const { status, data, reload } = read
  useRefreshOnReturn(read)

  return {
    isLoading: workspaceId !== null && status === 'loading',
    hasFailed: status === 'failed',
    invoices: data?.invoices ?? [],
    pagination: data?.pagination,
    reload,
    searchText,
    setSearchText,
    chip,
    chooseChip: (next: InvoiceChip) => setAsked((asked) => ({ ...asked, chip: next, page: 1 })),
    turnTo: (next: number) => setAsked((asked) => ({ ...asked, page: next })),
  }
}
