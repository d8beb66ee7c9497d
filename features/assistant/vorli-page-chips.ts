import { createSlot } from '@/shell/base/feature-slot'

/** The row of questions for the assistant that fit the page on screen. */
export const VorliPageChips = createSlot<{ className?: string }>()
