// Where things stand in a day's column. Times are read straight from the wire text: no `Date`, so no time zone.
import type { WorkingHoursBlockEvent } from '@/features/working-hours/availability'
import { DAY_MINUTES, rangeMinutes } from '@/features/working-hours/day-ranges'
import type { Appointment } from '../appointment'
import { placeInLanes, type Stretch } from './lanes'

export const SLOT_MINUTES = 15
export const SLOT_STARTS = Array.from({ length: DAY_MINUTES / SLOT_MINUTES }, (_, slot) => slot * SLOT_MINUTES)
/** Where the grid opens. */
export const MORNING_MINUTE = 8 * 60

/** `offset` and `width` are shares of the column. */
export interface Box extends Stretch {
  offset: number
  width: number
}

type Entry = { visit: Appointment; block?: undefined } | { block: WorkingHoursBlockEvent; visit?: undefined }

export const clockOf = (wire: string) => wire.slice(11, 16)

const minuteOn = (day: string, wire: string) => {
  if (wire.startsWith(day)) return rangeMinutes(clockOf(wire))
  return wire < day ? 0 : DAY_MINUTES
}

/** Nothing is lower than one slot, or it could be neither read nor tapped. */
function atLeastOneSlot(start: number, end: number): Stretch {
  const top = Math.min(start, DAY_MINUTES - SLOT_MINUTES)
  return { start: top, end: Math.max(end, top + SLOT_MINUTES) }
}

/** In time order. A visit over midnight is cut there; a cancelled one leaves at least half of the column free. */
export function layOutDay(day: string, visits: Appointment[], blocks: WorkingHoursBlockEvent[]): (Entry & Box)[] {
  const entries: (Entry & Stretch)[] = blocks.map((block) => ({
    block,
    ...atLeastOneSlot(rangeMinutes(block.startTime), rangeMinutes(block.endTime, true)),
  }))
  for (const visit of visits) {
    const [start, end] = [minuteOn(day, visit.startTime), minuteOn(day, visit.endTime)]
    if (visit.startTime.startsWith(day) || (start === 0 && end > 0))
      entries.push({ visit, ...atLeastOneSlot(start, end) })
  }
  return placeInLanes(entries).map(({ lane, span, lanes, ...entry }) => ({
    ...entry,
    offset: lane / lanes,
    width: Math.min(span / lanes, entry.visit?.status === 'cancelled' ? 0.5 : 1),
  }))
}

const percent = (share: number) => `${share * 100}%`

export const topStyle = (minute: number) => ({ top: percent(minute / DAY_MINUTES) })

export const stretchStyle = ({ start, end }: Stretch) => ({
  ...topStyle(start),
  height: percent((end - start) / DAY_MINUTES),
})

export const boxStyle = (box: Box) => ({
  ...stretchStyle(box),
  insetInlineStart: percent(box.offset),
  width: percent(box.width),
})

/** How much text a box has room for. */
export type Fit = 'sliver' | 'narrow' | 'small' | 'wide'

export function fitOf({ start, end, width }: Box, columnPx: number): Fit {
  const widthPx = width * columnPx
  // From three slots on, a whole name fits along the side, where a line for each word would cut both.
  if (widthPx < (end - start < 3 * SLOT_MINUTES ? 30 : 36)) return 'sliver'
  if (widthPx < 58) return 'narrow'
  return widthPx < 90 ? 'small' : 'wide'
}
