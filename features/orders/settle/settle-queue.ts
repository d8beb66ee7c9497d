import { createListeners } from '@/core/listeners'

export const SETTLE_UNDO_MS = 8000

export interface SettleEntry {
  orderId: string
  workspaceId: string
  /** pending: waiting out the undo time. committing: sent, the answer awaited. */
  state: 'pending' | 'committing'
  meta: { customerName: string }
}

export type CommitReason = 'timer' | 'replaced' | 'dismissed' | 'flush'

export type SettleEvent = { entry: SettleEntry } & (
  | { type: 'queued' | 'undone' }
  | { type: 'committing'; reason: CommitReason }
  | { type: 'committed'; answer: unknown }
  | { type: 'failed'; error: unknown }
)

/** Closes that can be taken back for a moment. At most one is pending; several may be on their way at once. */
export class SettleQueue {
  private readonly queued = new Map<string, { entry: SettleEntry; timer?: ReturnType<typeof setTimeout> }>()
  private readonly changes = createListeners()
  private readonly events = createListeners<SettleEvent>()
  private readonly commit: (entry: SettleEntry, keepalive: boolean) => Promise<unknown>

  /** In the order they were queued; a new list after every change. */
  entries: readonly SettleEntry[] = []
  /** The orders whose close succeeded. */
  readonly committedIds = new Set<string>()

  readonly subscribe = this.changes.add
  readonly onEvent = this.events.add

  constructor(commit: SettleQueue['commit']) {
    this.commit = commit
  }

  has(orderId: string) {
    return this.queued.has(orderId)
  }

  enqueue(orderId: string, workspaceId: string, meta: SettleEntry['meta']): boolean {
    if (!orderId || this.has(orderId)) return false
    for (const other of this.entries) this.commitNow(other.orderId, 'replaced')
    const entry: SettleEntry = { orderId, workspaceId, state: 'pending', meta }
    this.queued.set(orderId, { entry, timer: setTimeout(() => this.commitNow(orderId, 'timer'), SETTLE_UNDO_MS) })
    this.announce({ type: 'queued', entry })
    return true
  }

  undo(orderId: string): boolean {
    const entry = this.stopWaiting(orderId)
    if (entry) this.leave({ type: 'undone', entry })
    return entry !== null
  }

  commitNow(orderId: string, reason: CommitReason = 'flush', keepalive = false): boolean {
    const pending = this.stopWaiting(orderId)
    if (!pending) return false
    const entry: SettleEntry = { ...pending, state: 'committing' }
    this.queued.set(orderId, { entry })
    this.announce({ type: 'committing', entry, reason })
    this.commit(entry, keepalive).then(
      (answer) => this.leave({ type: 'committed', entry, answer }),
      (error) => this.leave({ type: 'failed', entry, error }),
    )
    return true
  }

  flush(keepalive = false) {
    for (const { orderId } of this.entries) this.commitNow(orderId, 'flush', keepalive)
  }

  /** Gives up what has not been sent, as failures. */
  abandon() {
    for (const { orderId } of this.entries) {
      const entry = this.stopWaiting(orderId)
      if (entry) this.leave({ type: 'failed', entry, error: null })
    }
  }

  /** The order's entry with its timer stopped, when it is pending. */
  private stopWaiting(orderId: string) {
    const { entry, timer } = this.queued.get(orderId) ?? {}
    clearTimeout(timer)
    return entry?.state === 'pending' ? entry : null
  }

  private leave(event: SettleEvent) {
    if (event.type === 'committed') this.committedIds.add(event.entry.orderId)
    this.queued.delete(event.entry.orderId)
    this.announce(event)
  }

  private announce(event: SettleEvent) {
    this.entries = [...this.queued.values()].map(({ entry }) => entry)
    this.changes.tell()
    this.events.tell(event)
  }
}
