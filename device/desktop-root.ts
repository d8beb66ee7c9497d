import { createSlot } from '@/shell/base/feature-slot'

/** What runs in the background when the desktop shell hosts the panel. */
export const DesktopRoot = createSlot()
