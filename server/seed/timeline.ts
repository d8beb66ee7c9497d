import type { Act } from '../books/act'
import type { Store } from '../platform/store'
import type { Actor } from '../records/order-histories'
import { SAMPLE } from './sample'

/** Something that somebody did at a moment; the owner, unless another is named. */
export type Step = [at: number, run: (act: Act) => unknown, actor?: Actor]

export const BY = {
  owner: { kind: 'owner', name: SAMPLE.owner.fullName },
  desk: { kind: 'staff', name: SAMPLE.admin.fullName },
  customer: { kind: 'customer' },
  time: { kind: 'system' },
} satisfies Record<string, Actor>

/** Runs what has happened by now in the order of time, so that numbers and histories come out as they would have. */
export function replay(store: Store, now: number, steps: Step[]) {
  for (const [at, run, actor = BY.owner] of steps.filter(([at]) => at <= now).sort(([a], [b]) => a - b)) {
    run({ store, now: at, actor, isQuiet: true })
  }
}
