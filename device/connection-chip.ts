import { createSlot } from '@/shell/base/feature-slot'

/** The floating chip that tells of a lost connection and of writes that wait for it. */
export const ConnectionChip = createSlot()
