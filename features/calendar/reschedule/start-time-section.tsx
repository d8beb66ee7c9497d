/*
 * Offers the starts of one day, as chips grouped by part of the day and as a picker for an exact
 * time. Both show the same `value` and report through `choose`, so a time picked off the half
 * hours simply leaves no chip selected. The section holds no state: the parent owns the choice and
 * answers whether a start is taken. A closed day shows a note in place of the chips and keeps the
 * picker.
 */
import { toPersianDigits } from '@/core/digits'
import type { DayRange } from '@/features/working-hours/working-hours'
import { TimePicker } from '@/kit/dates/time-picker'
import { Spinner } from '@/kit/feedback/spinner'
import { ToggleGroup } from '@/kit/forms/toggle-group'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SectionHeader } from '@/kit/lists/section-header'
import { MoveChip } from './move-chip'
import { RESCHEDULE_COPY as COPY } from './reschedule-copy'
import { buildDayPartSlots } from './start-times'

/**
 * Ties the row's label to the picker. As a fixed id it allows one such section on a page.
 */
const EXACT_TIME_ID = 'reschedule-exact-time'

interface StartTimeSectionProps {
  duration: number
  openRanges: DayRange[]
  value: string
  onChange: (time: string) => void
  /** The visit's own start, on its own day. */
  oldTime?: string
  /** Today, the time on the clock: earlier starts cannot be chosen. */
  earliest?: string
  /**
   * Only shows the note in the header; the chips can be used meanwhile.
   */
  isChecking: boolean
  /**
   * Asked once for each chip at each render, so it should stay cheap.
   */
  isBusy: (time: string) => boolean
  disabled: boolean
}

export function StartTimeSection(props: StartTimeSectionProps) {
  // Without `earliest` the empty text takes its place, and no time sorts before that, so no chip
  // is disabled. With `10:10`, the chip `10:00` is disabled and `10:30` is not; comparing texts
  // works because hours and minutes have two digits.
  const { duration, openRanges, value, oldTime, earliest = '', isChecking, isBusy, disabled } = props
  // An empty value is ignored, so a choice can be replaced but not cleared.
  const choose = (time: string) => time && props.onChange(time)

  // A taken start is marked and stays selectable. The spoken label adds what sighted users see as
  // a dot or a dashed border; parts that do not apply are `false` and filtered out before joining.
  function chipOf(time: string) {
    const [text, isCurrent, isTaken] = [toPersianDigits(time), time === oldTime, isBusy(time)]
    return (
      <MoveChip
        key={time}
        value={time}
        aria-label={[text, isCurrent && COPY.current, isTaken && COPY.busy].filter(Boolean).join('، ')}
        isCurrent={isCurrent}
        isDoubtful={isTaken}
        disabled={time < earliest}
        className="text-body"
      >
        {text}
      </MoveChip>
    )
  }

  return (
    <section className="flex flex-col gap-3">
      <SectionHeader
        title={COPY.time}
        className="-mb-2"
        action={
          isChecking && (
            <span role="status" className="flex items-center gap-1.5 font-normal text-ink-2">
              <Spinner size="sm" aria-hidden />
              {COPY.checking}
            </span>
          )
        }
      />
      {openRanges.length === 0 && <p className="text-body-sm text-ink-2">{COPY.closedDay}</p>}
      {buildDayPartSlots(duration, openRanges).map(({ label, times }) => (
        <div key={label} className="flex flex-col gap-1.5">
          <p aria-hidden className="text-caption text-ink-3">
            {label}
          </p>
          <ToggleGroup
            aria-label={label}
            spacing={2}
            value={value}
            disabled={disabled}
            onValueChange={choose}
            className="grid w-full grid-cols-4 large-text:grid-cols-3"
          >
            {times.map(chipOf)}
          </ToggleGroup>
        </div>
      ))}
      <ListGroup className="mt-2">
        <ListRow
          title={<label htmlFor={EXACT_TIME_ID}>{COPY.otherTime}</label>}
          description={COPY.otherTimeHint}
          trailing={
            <TimePicker id={EXACT_TIME_ID} className="w-30" value={value} disabled={disabled} onChange={choose} />
          }
        />
      </ListGroup>
    </section>
  )
}
