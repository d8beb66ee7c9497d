import type { WorkingHoursRange } from '@/features/working-hours/working-hours'

/** The workspace's opening rows of a weekday. */
export const allowKey = (weekday: number) => `allow:${weekday}`
/** The member's closed hours on a Jalali day. */
export const blocksKey = (day: string) => `blocks:${day}`

/**
 * Working-hours answers for one workspace and one member. It sends nothing itself: for each key the owner asks
 * `needsFetch`, calls `begin`, sends the request and ends it with `settle` or `fail`.
 */
export class CalendarHoursCache<Value = WorkingHoursRange[]> {
  private seq = 0
  private invalidatedAt = 0
  private readonly entries = new Map<string, { value: Value; fetchedAt: number; seq: number }>()
  private readonly inflight = new Map<string, number>()

  constructor(
    readonly workspaceId: string,
    readonly userId: string | null,
    readonly ttlMs = 60_000,
  ) {}

  isFor(workspaceId: string, userId: string | null): boolean {
    return this.workspaceId === workspaceId && this.userId === userId
  }

  /** The last answer, however old. */
  get(key: string): Value | undefined {
    return this.entries.get(key)?.value
  }

  needsFetch(key: string, now: number): boolean {
    if (this.inflight.has(key)) return false
    const entry = this.entries.get(key)
    return !entry || now - entry.fetchedAt >= this.ttlMs
  }

  /** Returns the request's number, for `settle` or `fail`. */
  begin(key: string): number {
    this.inflight.set(key, ++this.seq)
    return this.seq
  }

  /** False when the answer was dropped: it began before an invalidation, or a newer one is already stored. */
  settle(key: string, seq: number, value: Value, fetchedAt: number): boolean {
    this.endRequest(key, seq)
    if (seq <= this.invalidatedAt || seq < (this.entries.get(key)?.seq ?? 0)) return false
    this.entries.set(key, { value, fetchedAt, seq })
    return true
  }

  fail(key: string, seq: number) {
    this.endRequest(key, seq)
  }

  /** Makes every key due and disowns the requests under way. With `keepValues` the old answers can still be drawn. */
  invalidate({ keepValues = false } = {}) {
    this.invalidatedAt = this.seq
    this.inflight.clear()
    if (!keepValues) this.entries.clear()
    for (const entry of this.entries.values()) entry.fetchedAt = Number.NEGATIVE_INFINITY
  }

  private endRequest(key: string, seq: number) {
    if (this.inflight.get(key) === seq) this.inflight.delete(key)
  }
}
