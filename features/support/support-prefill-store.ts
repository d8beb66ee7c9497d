import { create } from 'zustand'
import { onSignOut } from '@/core/session/sign-out'

interface SupportPrefillState {
  body: string | null
  /** The panel path that the text is about. */
  route: string | null
  setPrefill(body: string, route: string | null): void
  takePrefill(): { body: string; route: string | null } | null
}

const EMPTY = { body: null, route: null }

/** Hands a text that the assistant drafted to the new-request page, for one visit. */
export const useSupportPrefillStore = create<SupportPrefillState>()((set, get) => ({
  ...EMPTY,
  setPrefill: (body, route) => set({ body, route }),
  takePrefill() {
    const { body, route } = get()
    if (body === null) return null
    set(EMPTY)
    return { body, route }
  },
}))

onSignOut(() => useSupportPrefillStore.setState(EMPTY))
