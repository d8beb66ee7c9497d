import { getWeekdayIndex } from '@/core/dates/days'
import { instantToWireDay, tehranNow, wireToInstant } from '@/core/dates/tehran'
import { addDaysToJalaliString } from '@/core/dates/wire'
import type { Store } from '../platform/store'

const FRIDAY = 6
const SATURDAY = 0

/** Seeds are written around one moment, so the sample looks alive on whatever day it is made. */
export function seedContext(store: Store, now: number, { manyCustomers = false, largeSample = false }) {
  const today = instantToWireDay(now)
  const todaysWeekday = getWeekdayIndex(tehranNow(now))
  const closedWeekday = todaysWeekday === FRIDAY ? SATURDAY : FRIDAY

  const day = (daysAhead: number) => addDaysToJalaliString(today, daysAhead)
  const weekday = (daysAhead: number) => (((todaysWeekday + daysAhead) % 7) + 7) % 7
  const at = (daysAhead: number, time: string) => `${day(daysAhead)}T${time}:00`

  return {
    store,
    now,
    manyCustomers: manyCustomers || largeSample,
    largeSample,
    /** Friday, unless today is one: today is always a working day. */
    closedWeekday,
    /** 0 is Saturday. */
    weekday,
    /** `day(-3)` is the Jalali day three days ago. */
    day,
    /** `at(-3, '16:00')` is a wire date-time. */
    at,
    /** The same in epoch milliseconds. */
    instant: (daysAhead: number, time: string) => wireToInstant(at(daysAhead, time)) ?? now,
    /** How many days ahead the nth working day from today is: 1 is the next one, -1 the last one. */
    workingDay(nth: number) {
      let daysAhead = 0
      for (let left = Math.abs(nth); left > 0; ) {
        daysAhead += Math.sign(nth)
        if (weekday(daysAhead) !== closedWeekday) left--
      }
      return daysAhead
    },
  }
}

export type SeedContext = ReturnType<typeof seedContext>
export type Seed = (context: SeedContext) => void

/** Picks from lists in a way that looks random and is the same in every run. */
export function seededPicker(start: number) {
  let state = start
  return <T>(choices: readonly T[]) => {
    state = (state * 48_271) % 2_147_483_647
    return choices[state % choices.length] as T
  }
}
