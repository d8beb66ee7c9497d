import { lazyPart } from '@/core/lazy-part'

/** The row of questions for the assistant that fit the page on screen. A page does well without it. */
export const VorliPageChips = lazyPart(() => import('./chips/page-chip-row').then((row) => row.PageChipRow), {
  Failed: () => null,
})
