/*
 * Lets a first and last day be picked for filtering, and passes a range on only when it is not
 * reversed. The fields work on a local draft, which may therefore differ from the caller's range
 * for a while. When the caller's range changes, the draft is replaced by it.
 */
import { useId, useState } from 'react'
import { formatPersianDate } from '@/core/dates/display'
import { Button } from '@/kit/actions/button'
import { DATE_PICKER_TOUCH_CLASS, DatePicker } from '@/kit/dates/date-picker'
import { FieldError } from '@/kit/forms/field'
import { LabelledField } from '@/kit/forms/labelled-field'
import { isReversedDayRange } from '../rules/order-dates'
import { HISTORY_FILTER_COPY as COPY } from './list-copy'
import { type DayRange, hasDayRange } from './orders-list-params'

interface DayRangePanelProps {
  id: string
  range: DayRange
  /** Never gets a reversed range: that one stays in the fields until it is put right. */
  onChange: (range: DayRange) => void
}

export function DayRangePanel({ id, range, onChange }: DayRangePanelProps) {
  const errorId = useId()
  const [draft, setDraft] = useState(range)
  const [followed, setFollowed] = useState(range)
  // Setting state while rendering makes React render again at once, and updating followed ends the
  // loop. The days are Date objects compared by identity, so the caller should hand back the same
  // ones while nothing has changed; otherwise a reversed draft would be overwritten.
  if (range.from !== followed.from || range.to !== followed.to) {
    setFollowed(range)
    setDraft(range)
  }
  const isReversed = isReversedDayRange(draft.from, draft.to)

  // From the 10th to the 5th stays in the draft with an error. Moving the end to the 12th then
  // reports both days together.
  function pick(next: DayRange) {
    setDraft(next)
    if (!isReversedDayRange(next.from, next.to)) onChange(next)
  }

  // Only the last day gets a minDate; a first day picked later can still pass it, hence the check
  // in pick.
  const field = (end: keyof DayRange, minDate?: Date) => (
    <LabelledField label={COPY[end]}>
      {(link) => (
        <DatePicker
          id={link.id}
          aria-invalid={isReversed || undefined}
          aria-describedby={isReversed ? errorId : undefined}
          clearable
          className={DATE_PICKER_TOUCH_CLASS}
          placeholder={COPY[end]}
          format={(day) => formatPersianDate(day, 'yyyy/MM/dd')}
          minDate={minDate}
          value={draft[end]}
          onChange={(day) => pick({ ...draft, [end]: day })}
        />
      )}
    </LabelledField>
  )

  return (
    <div id={id} className="flex flex-col gap-2 rounded-card bg-surface p-4 shadow-card">
      <div className="grid grid-cols-2 gap-3 large-text:grid-cols-1">
        {field('from')}
        {field('to', draft.from)}
      </div>
      <FieldError id={errorId}>{isReversed && COPY.reversed}</FieldError>
      <div className="flex min-h-9 flex-wrap items-center justify-between gap-x-3">
        <p className="text-caption text-ink-2">{COPY.rangeHint}</p>
        {hasDayRange(draft) && (
          <Button type="button" variant="text" size="sm" className="-me-2 px-2" onClick={() => pick({})}>
            {COPY.clearRange}
          </Button>
        )}
      </div>
    </div>
  )
}
