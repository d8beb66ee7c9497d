import { lazyPart } from '@/core/lazy-part'

// A page does well without them.
const Failed = () => null

/** The row of questions for the assistant that fit the page on screen. */
export const VorliPageChips = lazyPart(() => import('./chips/page-chip-row').then((row) => row.PageChipRow), { Failed })

/** The same under the list of customers, which is opened too often to bring the questions of all pages. */
export const VorliCustomersChips = lazyPart(
  () => import('./chips/customers-chip-row').then((row) => row.CustomersChipRow),
  { Failed },
)
