import { type KeyboardEvent, memo } from 'react'
import { minutesToTime } from '@/core/dates/time-of-day'
import { toPersianDigits } from '@/core/digits'
import { MORNING_MINUTE, SLOT_STARTS } from './day-layout'
import { GRID_COPY } from './grid-copy'

const SLOTS = SLOT_STARTS.map((minute) => {
  const time = minutesToTime(minute)
  return { minute, time, clock: toPersianDigits(time) }
})

/** A button for each quarter of an hour, with its time as its value. They know no date, so they are drawn only once. */
export const EmptySlots = memo(function EmptySlots({ hasTabStop }: { hasTabStop: boolean }) {
  return SLOTS.map(({ minute, time, clock }) => (
    <button
      key={time}
      type="button"
      className="paper-slot"
      value={time}
      tabIndex={hasTabStop && minute === MORNING_MINUTE ? 0 : -1}
      aria-label={GRID_COPY.bookAt(clock)}
      data-clock={clock}
    />
  ))
})

/** The next day lies to the left. */
const KEY_STEPS: Record<string, [days: number, slots: number]> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  PageUp: [0, -4],
  PageDown: [0, 4],
  ArrowLeft: [1, 0],
  ArrowRight: [-1, 0],
}

export interface PageTurns {
  /** An arrow key led past the first or the last column. */
  onPreviousPage?: () => void
  onNextPage?: () => void
}

/** All slots of the sheet share one tab stop, which the arrow keys carry along. */
export function moveAmongSlots(event: KeyboardEvent<HTMLElement>, { onPreviousPage, onNextPage }: PageTurns) {
  const step = KEY_STEPS[event.key]
  if (!step || event.altKey || event.ctrlKey || event.metaKey) return
  const slots = [...event.currentTarget.querySelectorAll<HTMLElement>('.paper-slot')]
  const from = slots.indexOf(event.target as HTMLElement)
  if (from < 0) return
  event.preventDefault()

  const columns = slots.length / SLOTS.length
  const column = Math.floor(from / SLOTS.length) + step[0]
  const row = Math.min(Math.max((from % SLOTS.length) + step[1], 0), SLOTS.length - 1)
  if (column < 0) onPreviousPage?.()
  if (column >= columns) onNextPage?.()

  const next = slots[((column + columns) % columns) * SLOTS.length + row]
  for (const slot of slots) if (slot.tabIndex === 0) slot.tabIndex = -1
  next?.setAttribute('tabindex', '0')
  next?.focus({ preventScroll: true })
  next?.scrollIntoView({ block: 'nearest' })
}
