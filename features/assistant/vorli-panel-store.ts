import { create } from 'zustand'
import { onSignOut } from '@/core/session/sign-out'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'

export interface Point {
  x: number
  y: number
}

interface OpenPanelOptions {
  sessionId?: string | null
  draft?: string
  /** Sent as soon as the chat is ready: in a new chat, unless `sessionId` names one. */
  send?: string
  origin?: Point | null
}

interface VorliPanelState {
  open: boolean
  /** Rises with every request to open. */
  openNonce: number
  /** Null is a new chat. */
  sessionId: string | null
  /** A text for the composer. */
  draft: string | null
  /** Rises with every draft, so that the same text can be handed over twice. */
  draftNonce: number
  pendingSend: string | null
  /** Where on the screen the panel opens from. */
  origin: Point | null
  /** The last path shown outside the assistant's page. */
  lastPagePath: string | null
  openPanel(options?: OpenPanelOptions): void
  closePanel(): void
  togglePanel(origin?: Point | null): void
  setSessionId(id: string | null): void
  takeDraft(): string | null
  takePendingSend(): string | null
  setLastPagePath(path: string): void
}

/** The one door through which any screen opens the assistant. */
export const useVorliPanelStore = create<VorliPanelState>()((set, get) => {
  function change<Field extends keyof VorliPanelState>(field: Field, value: VorliPanelState[Field]) {
    if (get()[field] !== value) set({ [field]: value })
  }

  function take(field: 'draft' | 'pendingSend') {
    const text = get()[field]
    change(field, null)
    return text
  }

  return {
    open: false,
    openNonce: 0,
    sessionId: null,
    draft: null,
    draftNonce: 0,
    pendingSend: null,
    origin: null,
    lastPagePath: null,
    openPanel: ({ draft, send, sessionId = send === undefined ? get().sessionId : null, origin } = {}) =>
      set((panel) => ({
        open: true,
        openNonce: panel.openNonce + 1,
        sessionId,
        pendingSend: send ?? panel.pendingSend,
        origin: origin ?? panel.origin,
        ...(draft !== undefined && { draft, draftNonce: panel.draftNonce + 1 }),
      })),
    closePanel: () => change('open', false),
    togglePanel: (origin) =>
      set((panel) => ({
        open: !panel.open,
        openNonce: panel.open ? panel.openNonce : panel.openNonce + 1,
        origin: origin ?? panel.origin,
      })),
    setSessionId: (id) => change('sessionId', id),
    takeDraft: () => take('draft'),
    takePendingSend: () => take('pendingSend'),
    setLastPagePath: (path) => change('lastPagePath', path),
  }
})

onSignOut(() => useVorliPanelStore.setState(useVorliPanelStore.getInitialState()))

// A conversation and its texts belong to one business. The panel itself may stay open.
useWorkspaceStore.subscribe(({ selectedWorkspace }, before) => {
  if (selectedWorkspace?.id === before.selectedWorkspace?.id) return
  useVorliPanelStore.setState({ sessionId: null, draft: null, pendingSend: null })
})

export function originOf(element?: Element | null): Point | null {
  const box = element?.getBoundingClientRect()
  return box ? { x: box.left + box.width / 2, y: box.top + box.height / 2 } : null
}
