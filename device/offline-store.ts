// What screens may know of the offline engine. It loads none of the engine's code, and stays idle outside the phone app.
import { create } from 'zustand'

export type OutboxOp = 'appointment.create' | 'appointment.status' | 'appointment.notes' | 'customer.create'

export interface OutboxError {
  status: number | null
  code: string | null
  message: string
  details?: unknown
  /** How often the server has broken over the item. */
  breaks?: number
}

export interface OutboxItem {
  /** Also the idempotency key of every replay. */
  id: string
  workspaceId: string
  op: OutboxOp
  /** For a create, the temporary id. */
  entityId: string
  /** A create has `body`; the two changes have their field. `record` is what it made of the record, for the screens. */
  payload: {
    body?: Record<string, unknown>
    /** The owner corrected it after a try that may have been stored. */
    isCorrected?: boolean
    status?: string
    options?: object
    notes?: string
    record?: Record<string, unknown>
  }
  status: 'pending' | 'failed' | 'conflict'
  attempts: number
  error: OutboxError | null
  /** ISO instants. */
  createdAt: string
  updatedAt: string
}

interface OfflineState {
  /** The database is open, and the engine started for a workspace. */
  active: boolean
  syncing: boolean
  lastSyncAt: number | null
  /** The outbox of every business, in replay order. All that waits, was refused or is done follows from it. */
  items: OutboxItem[]
}

export const useOfflineStore = create<OfflineState>()(() => ({
  active: false,
  syncing: false,
  lastSyncAt: null,
  items: [],
}))

export const isOfflineActive = () => useOfflineStore.getState().active

export const isPending = ({ status }: OutboxItem) => status === 'pending'

export const pendingEntityIds = (items: OutboxItem[]) =>
  new Set(items.flatMap((item) => (isPending(item) && item.entityId) || []))

const serverIds = new Map<string, string>()

export const noteServerId = (temporaryId: string, serverId: string) => void serverIds.set(temporaryId, serverId)

/** An open form or list still holds a record's temporary id after the server has numbered the record. */
export function serverIdOf(id: string): string {
  const next = serverIds.get(id)
  // A record that was made anew without a network has had two temporary ids.
  return next ? serverIdOf(next) : id
}

/** A write about this record has yet to reach the server. Until a drain ends, the store holds the temporary ids. */
export const waitsInOutbox = (id: string) =>
  useOfflineStore.getState().items.some((item) => isPending(item) && serverIdOf(item.entityId) === id)
