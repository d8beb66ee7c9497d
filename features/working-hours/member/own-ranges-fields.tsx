/*
 * Edits the ranges that a member works on one weekday, without holding any state. Each change
 * builds a new array and passes it to onChange, and the parent sends it back as ranges. A range
 * can be added while there are fewer than two and removed while there is more than one, so a list
 * that starts with one or two stays within that. Reaching outside the salon's hours brings a
 * warning but doesn't block the change.
 */
import { Plus, Trash2, TriangleAlert } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import { FieldDescription } from '@/kit/forms/field'
import { keepFocusNear } from '@/kit/overlays/use-focus-after-removal'
import { nextRange, reachesOutsideSalon } from '../day-ranges'
import { TimeField } from '../parts/time-field'
import type { DayRange } from '../working-hours'
import { HOURS_COPY, MEMBER_WEEK_COPY } from '../working-hours-copy'

interface OwnRangesFieldsProps {
  /**
   * Times may carry seconds: 09:00:00 is shown as 09:00. An edit replaces just the end that was
   * changed, so the two ends of a range can differ in format.
   */
  ranges: DayRange[]
  salonRanges: DayRange[]
  /**
   * Receives the whole list, not one range. The array passed in is not mutated.
   */
  onChange: (ranges: DayRange[]) => void
  disabled: boolean
}

export function OwnRangesFields({ ranges, salonRanges, onChange, disabled }: OwnRangesFieldsProps) {
  return (
    <div className="flex flex-col gap-3">
      {ranges.map((range, index) => (
        <div key={index} className="flex items-end gap-3 large-text:flex-col large-text:items-stretch">
          <TimeField
            label={MEMBER_WEEK_COPY.from}
            value={range.startTime.slice(0, 5)}
            onChange={(startTime) => onChange(ranges.with(index, { ...range, startTime }))}
            disabled={disabled}
          />
          <TimeField
            label={MEMBER_WEEK_COPY.to}
            value={range.endTime.slice(0, 5)}
            onChange={(endTime) => onChange(ranges.with(index, { ...range, endTime }))}
            disabled={disabled}
          />
          {ranges.length > 1 && (
            <Button
              type="button"
              variant="ghost"
              size="icon"
              className="-ms-1 mb-0.5 text-ink-2"
              aria-label={MEMBER_WEEK_COPY.removeRange(index + 1)}
              onClick={(event) => {
                // Must run before onChange, while the pressed button is still in the page; the
                // removal takes it away.
                keepFocusNear(event.currentTarget)
                // Filters by position, since ranges have no id and two could be equal.
                onChange(ranges.filter((_, other) => other !== index))
              }}
              disabled={disabled}
            >
              <Trash2 />
            </Button>
          )}
        </div>
      ))}
      {ranges.length < 2 && (
        <Button
          type="button"
          variant="text"
          className="-ms-3 self-start px-3"
          onClick={() => onChange([...ranges, nextRange(ranges)])}
          disabled={disabled}
        >
          <Plus />
          {HOURS_COPY.addRange}
        </Button>
      )}
      {ranges.length === 2 && <FieldDescription>{MEMBER_WEEK_COPY.twoRanges}</FieldDescription>}
      {reachesOutsideSalon(ranges, salonRanges) && (
        <p role="status" className="flex gap-1.5 text-caption text-warning">
          <TriangleAlert aria-hidden className="mt-0.75 size-4 shrink-0" />
          {MEMBER_WEEK_COPY.outsideSalon}
        </p>
      )}
    </div>
  )
}
