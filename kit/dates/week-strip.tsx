import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { useWeekSwipe } from './use-week-swipe'

const WEEK_STRIP_COPY = { name: 'روزهای هفته' }

export interface WeekStripDay {
  key: string
  /** The button's accessible name. */
  label: string
  weekday: string
  /** Shown instead of `weekday` on wide screens. */
  weekdayLong?: string
  dayNumber: string
  selected: boolean
  today: boolean
  off: boolean
  /** Only "attention" and "booked" are drawn; the owner draws "unknown", which must not look like a free day. */
  mark: 'attention' | 'booked' | 'none' | 'unknown'
}

interface WeekStripProps extends Omit<ComponentProps<'div'>, 'ref' | 'onSelect' | 'children'> {
  /** Keep the list's identity while nothing changes: every new list puts a running swipe back. */
  days: readonly WeekStripDay[]
  previousDays?: readonly WeekStripDay[]
  nextDays?: readonly WeekStripDay[]
  onSelect: (key: string) => void
  /** Answer both with new `days`: until then the strip stays on the neighbouring week and takes no gesture. */
  onPreviousWeek?: () => void
  onNextWeek?: () => void
}

export function WeekStrip({
  days,
  previousDays = days,
  nextDays = days,
  onSelect,
  onPreviousWeek,
  onNextWeek,
  className,
  ...props
}: WeekStripProps) {
  const { stripRef, offset, isAnimated, swipeHandlers } = useWeekSwipe({ days, onPreviousWeek, onNextWeek })
  // At rest the neighbours are out of sight, and would be two thirds of the work of every drawing.
  const isMoving = offset !== 0 || isAnimated
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset does not shrink below its three pages
    <div
      ref={stripRef}
      data-slot="week-strip"
      role="group"
      aria-label={WEEK_STRIP_COPY.name}
      dir="ltr"
      className={cn('touch-pan-y select-none overflow-hidden pb-2', className)}
      {...swipeHandlers}
      {...props}
    >
      <div
        className={cn('flex', isAnimated && 'transition-transform duration-slow')}
        style={{ transform: `translateX(calc(-100% + ${offset}px))` }}
      >
        <WeekPage days={isMoving ? nextDays : []} />
        <WeekPage days={days} onSelect={onSelect} />
        <WeekPage days={isMoving ? previousDays : []} />
      </div>
    </div>
  )
}

/** Without `onSelect` the page is a neighbouring week, there only to be seen during a swipe. */
function WeekPage({ days, onSelect }: { days: readonly WeekStripDay[]; onSelect?: (key: string) => void }) {
  const isNeighbour = !onSelect
  return (
    <div
      dir="rtl"
      inert={isNeighbour}
      aria-hidden={isNeighbour || undefined}
      className="grid w-full shrink-0 grid-cols-7"
    >
      {days.map((day) => (
        <DayButton key={day.key} day={day} onClick={() => onSelect?.(day.key)} />
      ))}
    </div>
  )
}

const MARK_FILLS: Partial<Record<WeekStripDay['mark'], string>> = { attention: 'bg-brand', booked: 'bg-ink' }

function DayButton({ day, onClick }: { day: WeekStripDay; onClick: () => void }) {
  const isDimmed = day.off && !day.selected
  return (
    <button
      type="button"
      aria-pressed={day.selected}
      aria-current={day.today ? 'date' : undefined}
      className="group/day relative flex min-h-14 flex-col items-center justify-center gap-0.5 rounded-lg py-1 focus-inset"
      onClick={onClick}
    >
      <span className="sr-only">{day.label}</span>
      <span aria-hidden className={cn('text-ink-3 text-micro', isDimmed ? 'font-light' : 'font-semibold')}>
        <span className={cn(day.weekdayLong && 'lg:hidden')}>{day.weekday}</span>
        {day.weekdayLong && <span className="hidden lg:inline">{day.weekdayLong}</span>}
      </span>
      <span
        aria-hidden
        className={cn(
          'nums-tabular grid size-9 place-items-center rounded-full font-medium text-body text-ink transition-colors',
          day.selected && 'bg-action font-bold text-on-action',
          !day.selected &&
            (day.today ? 'inset-ring-[1.5px] inset-ring-current font-extrabold' : 'group-hover/day:bg-sunken'),
          // A day off can still be picked, so it is greyed and thinned rather than faded out of legibility.
          isDimmed && 'font-light text-ink-3',
        )}
      >
        {day.dayNumber}
      </span>
      {/* Owners restyle the dot as the button's last child. */}
      <span
        aria-hidden
        data-mark={day.mark}
        className={cn('size-1.5 rounded-full', MARK_FILLS[day.mark], isDimmed && 'opacity-45')}
      />
    </button>
  )
}
