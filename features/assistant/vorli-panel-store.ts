import { create } from 'zustand'
import { onSignOut } from '@/core/session/sign-out'

export interface Point {
  x: number
  y: number
}

interface VorliPanelState {
  open: boolean
  /** Rises with every request to open. */
  openNonce: number
  /** Null is a new chat. */
  sessionId: string | null
  /** Where on the screen the panel opens from. */
  origin: Point | null
  openPanel(options?: { sessionId?: string | null; origin?: Point | null }): void
  closePanel(): void
  togglePanel(origin?: Point | null): void
}

/** The one door through which any screen opens the assistant. */
export const useVorliPanelStore = create<VorliPanelState>()((set, get) => ({
  open: false,
  openNonce: 0,
  sessionId: null,
  origin: null,
  openPanel: ({ sessionId = get().sessionId, origin } = {}) =>
    set((panel) => ({ open: true, openNonce: panel.openNonce + 1, sessionId, origin: origin ?? panel.origin })),
  closePanel: () => set({ open: false }),
  togglePanel: (origin) =>
    set((panel) => ({
      open: !panel.open,
      openNonce: panel.open ? panel.openNonce : panel.openNonce + 1,
      origin: origin ?? panel.origin,
    })),
}))

onSignOut(() => useVorliPanelStore.setState({ open: false, sessionId: null, origin: null }))

export function originOf(element?: Element | null): Point | null {
  const box = element?.getBoundingClientRect()
  return box ? { x: box.left + box.width / 2, y: box.top + box.height / 2 } : null
}
