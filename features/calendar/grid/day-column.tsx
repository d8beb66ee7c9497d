import { type MouseEvent, useDeferredValue } from 'react'
import { formatPersianDateWithContext } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import type { ClosedRange, WorkingHoursBlockEvent } from '@/features/working-hours/availability'
import { rangeMinutes } from '@/features/working-hours/day-ranges'
import type { Appointment } from '../appointment'
import { dateOfDay } from '../loading/week'
import { fitOf, layOutDay, stretchStyle } from './day-layout'
import { EmptySlots } from './empty-slots'
import { GRID_COPY } from './grid-copy'
import { BlockEvent, VisitEvent } from './grid-events'
import { NowLine } from './time-axis'
import type { ColumnSize } from './use-column-size'

const SERVICES_FROM_REM = 4.75

/** What is the same for every column of a grid. */
export interface ColumnOptions {
  appointments: Appointment[]
  highlightedAppointmentId?: string | null
  /** Appointments with a change that has not reached the server yet. */
  pendingSyncIds?: ReadonlySet<string>
  /** The colour of the visit's member; without one the visit takes that of its first service. */
  colorSlotOf?: (appointment: Appointment) => number | null
  showStaff?: boolean
  onEventClick?: (appointment: Appointment) => void
  onBlockClick?: (block: WorkingHoursBlockEvent) => void
  onEmptySlotClick?: (date: Date, time: string) => void
}

interface DayColumnProps extends ColumnOptions {
  day: string
  blocks: WorkingHoursBlockEvent[]
  closedRanges: ClosedRange[]
  showsNow: boolean
  isUnknown?: boolean
  isFirst: boolean
  size: ColumnSize | null
}

export function DayColumn({
  day,
  blocks,
  closedRanges,
  showsNow,
  isUnknown,
  isFirst,
  size,
  ...options
}: DayColumnProps) {
  const title = toPersianDigits(formatPersianDateWithContext(day))
  // The slots cannot be seen, so a new sheet is painted without waiting for them.
  const hasSlots = useDeferredValue(true, false)

  function openSlot({ target }: MouseEvent) {
    if (target instanceof HTMLButtonElement) options.onEmptySlotClick?.(dateOfDay(day), target.value)
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: a day is no group of form fields
    <div role="group" aria-label={title} className="paper-day" data-day={day}>
      {closedRanges.map(({ id, startTime, endTime }) => (
        <div
          key={id}
          className="fc-event-unavailable"
          style={stretchStyle({ start: rangeMinutes(startTime), end: rangeMinutes(endTime) })}
        />
      ))}
      {showsNow && <NowLine />}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: it hears the clicks of its buttons, which Enter makes too */}
      <div role="toolbar" aria-orientation="vertical" aria-label={GRID_COPY.slots(title)} onClick={openSlot}>
        {hasSlots && !isUnknown && <EmptySlots hasTabStop={isFirst} />}
      </div>
      {isUnknown && (
        <div className="paper-unknown">
          <p>{GRID_COPY.unknown}</p>
        </div>
      )}
      <div className="paper-events">
        {size &&
          layOutDay(day, options.appointments, blocks).map(({ visit, block, ...box }) => {
            const fit = fitOf(box, size.widthPx)
            if (block)
              return <BlockEvent key={block.id} {...box} block={block} fit={fit} onClick={options.onBlockClick} />
            return (
              <VisitEvent
                key={visit.id}
                {...box}
                visit={visit}
                fit={fit}
                isTall={(box.end - box.start) * size.remPerMinute >= SERVICES_FROM_REM}
                staffSlot={options.colorSlotOf?.(visit) ?? null}
                showStaff={options.showStaff ?? false}
                isHighlighted={visit.id === options.highlightedAppointmentId}
                isPendingSync={options.pendingSyncIds?.has(visit.id) ?? false}
                onClick={options.onEventClick}
              />
            )
          })}
      </div>
    </div>
  )
}
