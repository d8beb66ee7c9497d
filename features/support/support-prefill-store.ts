import { create } from 'zustand'
import { onSignOut } from '@/core/session/sign-out'
import type { ImageAttachment } from './image-attachment'

interface SupportPrefillState {
  body: string | null
  images: ImageAttachment[]
  /** The panel path that the text is about. */
  route: string | null
  setPrefill(body: string, route: string | null, images?: ImageAttachment[]): void
  takePrefill(): { body: string; route: string | null } | null
}

const EMPTY = { body: null, route: null, images: [] }

/** Hands what the assistant has drafted, or the user has begun elsewhere, to the new-request page, for one visit. */
export const useSupportPrefillStore = create<SupportPrefillState>()((set, get) => ({
  ...EMPTY,
  setPrefill: (body, route, images = []) => set({ body, route, images }),
  takePrefill() {
    const { body, route } = get()
    if (body === null) return null
    set(EMPTY)
    return { body, route }
  },
}))

onSignOut(() => useSupportPrefillStore.setState(EMPTY))
