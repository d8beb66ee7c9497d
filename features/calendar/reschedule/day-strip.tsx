/*
 * Lets the user choose the new day of an appointment from a scrolling row of chips or from a date
 * picker. The parent holds the chosen day; this component keeps only the day the row starts on. A
 * picked day outside the row moves that start, which redraws the chips and scrolls the chosen one
 * into view. Closed days are marked but can still be chosen.
 */
import { useEffect, useId, useRef, useState } from 'react'
import { getPersianMonth, getPersianWeekday } from '@/core/dates/display'
import { addDaysToJalaliString, formatJalaliDate, readJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import { DatePicker } from '@/kit/dates/date-picker'
import { ToggleGroup } from '@/kit/forms/toggle-group'
import { scrollBehavior } from '@/kit/foundation/breakpoints'
import { SectionHeader } from '@/kit/lists/section-header'
import { dayText } from './move-appointment'
import { MoveChip } from './move-chip'
import { RESCHEDULE_COPY as COPY } from './reschedule-copy'

const STRIP_DAYS = 14

interface DayStripProps {
  today: string
  oldDay: string
  value: string
  onChange: (day: string) => void
  isClosed: (day: string) => boolean
  disabled: boolean
}

/** Two weeks of days to tap, and a date picker for any other. */
export function DayStrip({ today, oldDay, value, onChange, isClosed, disabled }: DayStripProps) {
  const [anchor, setAnchor] = useState<string>()
  // Until a day outside the row is picked, the row starts at the earlier of today and the old day.
  // With today 1403-05-10 and an old day of 1403-05-08 it runs from 08 to 21. Year-first,
  // zero-padded days compare correctly as text.
  const firstDay = anchor ?? (oldDay < today ? oldDay : today)
  const days = Array.from({ length: STRIP_DAYS }, (_, offset) => addDaysToJalaliString(firstDay, offset))
  const nearNames = { [today]: COPY.today, [addDaysToJalaliString(today, 1)]: COPY.tomorrow }
  const headingId = useId()

  const strip = useRef<HTMLDivElement>(null)
  // Centres the checked chip whenever the choice or the row's start changes. A value outside the
  // row has no checked chip, and nothing scrolls.
  useEffect(() => {
    const chip = strip.current?.querySelector('[aria-checked=true]')
    chip?.scrollIntoView({ inline: 'center', block: 'nearest', behavior: scrollBehavior() })
  }, [value, firstDay])

  function pick(date: Date | undefined) {
    const day = formatJalaliDate(date)
    // A cleared date gives no day, and the former choice stays.
    if (!day) return
    // The picked day becomes the first chip. A day already in the row leaves the row where it is,
    // so the chips do not jump.
    if (!days.includes(day)) setAnchor(day)
    onChange(day)
  }

  // An empty value from the toggle group is ignored, so a day stays chosen. On each chip, slice(8)
  // takes the day of the month, and Number drops its leading zero: 1403-05-09 shows 9.
  return (
    <section className="flex flex-col gap-1">
      <SectionHeader
        title={COPY.day}
        headingId={headingId}
        action={
          <DatePicker
            appearance="button"
            buttonVariant="ghost"
            textAlign="center"
            placeholder={COPY.otherDay}
            className="-me-3 h-11 w-auto font-semibold text-caption large-text:max-w-none"
            // It names the day only when no chip does.
            value={days.includes(value) ? null : readJalaliDateTime(value)}
            disabled={disabled}
            onChange={pick}
          />
        }
      />
      <ToggleGroup
        ref={strip}
        aria-labelledby={headingId}
        spacing={2}
        loop={false}
        value={value}
        disabled={disabled}
        onValueChange={(day: string) => day && onChange(day)}
        className="no-scrollbar -mx-4 w-auto snap-x overflow-x-auto rounded-none px-4 py-1"
      >
        {days.map((day) => (
          <MoveChip
            key={day}
            value={day}
            aria-label={[dayText(day), isClosed(day) && COPY.closed].filter(Boolean).join('، ')}
            isDoubtful={isClosed(day)}
            isCurrent={day === oldDay}
            className="h-21 w-17 snap-center flex-col gap-0 text-micro large-text:h-auto large-text:w-auto large-text:min-w-17 large-text:px-2"
          >
            <span>{nearNames[day] ?? getPersianWeekday(day)}</span>
            <span className="text-headline">{toPersianDigits(Number(day.slice(8)))}</span>
            <span>{isClosed(day) ? COPY.closed : getPersianMonth(day)}</span>
          </MoveChip>
        ))}
      </ToggleGroup>
    </section>
  )
}
