import { useState } from 'react'
import useSWR from 'swr'
import { takeFailure } from '@/core/api/handle-api-error'
import { useIntent } from '@/core/api/intent'
import { isSameDay } from '@/core/dates/days'
import { formatJalaliDate } from '@/core/dates/wire'
import { isUnanswered } from '@/core/lost-answers'
import { readAgainWhenShown } from '@/core/read-again'
import { type ClosureGroup, groupUpcomingClosures, toClosureEntries } from '../closures'
import { hasTimesOf } from '../day-ranges'
import type { DayRange, WorkingHoursRange } from '../working-hours'
import { workingHoursApi } from '../working-hours-api'

export interface Outcome {
  /** How many rows were written or removed. */
  done: number
  /** The first one; null when all went through. */
  failure: unknown
}

type CreateBlock = (block: DayRange & { date: string }, idempotencyKey: string) => Promise<WorkingHoursRange>

/** Whoever shows the outcome tells of it. The general toast would not wait until the list has been read again. */
function taken(failure: unknown) {
  takeFailure(failure)
  return failure
}

/** The upcoming days off of a workspace, or the leave of a member, with the two writes that both know. */
export function useClosures(key: readonly string[], readRows: () => Promise<WorkingHoursRange[]>) {
  const { data: rows, error, mutate } = useSWR(key, readRows, readAgainWhenShown(2000))
  const [hiddenIds, setHiddenIds] = useState<string[]>([])
  const creation = useIntent({ ofMany: true })
  const entries = toClosureEntries(rows ?? []).filter(({ id }) => !hiddenIds.includes(id))

  /** What went through is noted first: the read that follows often fails for the same reason as a write did. */
  async function reread(change: (known: WorkingHoursRange[]) => WorkingHoursRange[]) {
    await mutate((known) => known && change(known), { revalidate: false })
    return mutate()
  }

  /** One day after the other, and none after a failure. */
  async function record(days: Date[], times: DayRange, create: CreateBlock): Promise<Outcome> {
    const created: WorkingHoursRange[] = []
    const show = () =>
      reread((known) => [...known.filter(({ id }) => !created.some((row) => row.id === id)), ...created])
    async function write(day: Date): Promise<unknown> {
      const block = { date: formatJalaliDate(day), ...times }
      try {
        // A repeated answer also tells of a row that a colleague has removed since.
        const read = async ({ id }: WorkingHoursRange) => (await readRows()).find((row) => row.id === id)
        created.push(await creation.send(block, (key) => create(block, key), { read }))
        return null
      } catch (failure) {
        return taken(failure)
      }
    }

    for (const day of days) {
      let failure = await write(day)
      const stored = failure ? toClosureEntries((await show()) ?? []) : []
      const isStored = stored.some((entry) => isSameDay(entry.day, day) && hasTimesOf(times)(entry))
      // Only the answer was lost: the same key brings it once more.
      if (isUnanswered(failure) && isStored) failure = await write(day)
      if (failure) return { done: created.length, failure }
    }
    await show()
    return { done: created.length, failure: null }
  }

  async function remove({ ids }: ClosureGroup): Promise<Outcome> {
    // The row of a lost answer may be among these; its key would bring back that answer and store nothing.
    creation.renew()
    setHiddenIds((hidden) => [...hidden, ...ids])
    const failures = await Promise.all(ids.map((id) => workingHoursApi.deleteWorkingHours(id).then(() => null, taken)))
    const removed = ids.filter((_, index) => !failures[index])
    const stored = await reread((known) => known.filter(({ id }) => !removed.includes(id)))
    setHiddenIds((hidden) => hidden.filter((id) => !ids.includes(id)))
    // A row whose answer was lost has gone all the same, if the list no longer has it.
    const left = ids.filter((id) => !stored || stored.some((row) => row.id === id))
    const failure = failures.find(Boolean) ?? null
    return { done: ids.length - left.length, failure: left.length > 0 ? failure : null }
  }

  return { entries, groups: rows && groupUpcomingClosures(entries), error, refresh: () => mutate(), record, remove }
}

export type Closures = ReturnType<typeof useClosures>
