import { create } from 'zustand'

/** What lists and badges need to know of the settle queue. */
export interface SettleView {
  /** The orders that are being closed or were closed here, although a list may still carry them. */
  hiddenIds: ReadonlySet<string>
  /** How many closes are waiting or sent, by workspace id. */
  inFlight: ReadonlyMap<string, number>
}

const EMPTY_VIEW: SettleView = { hiddenIds: new Set(), inFlight: new Map() }

// Apart from the queue, so that the frame's badge loads neither the queue nor its toasts.
const useViewStore = create(() => EMPTY_VIEW)

export const useSettleView = () => useViewStore()

export function publishSettleView(
  entries: readonly { orderId: string; workspaceId: string }[],
  committedIds: ReadonlySet<string>,
) {
  const hiddenIds = new Set([...committedIds, ...entries.map(({ orderId }) => orderId)])
  const inFlight = new Map<string, number>()
  for (const { workspaceId } of entries) inFlight.set(workspaceId, (inFlight.get(workspaceId) ?? 0) + 1)
  useViewStore.setState(hiddenIds.size > 0 ? { hiddenIds, inFlight } : EMPTY_VIEW, true)
}
