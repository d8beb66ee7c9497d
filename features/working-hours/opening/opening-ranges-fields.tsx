/*
 * Edits the list of a day's opening ranges without holding any state of it. Each change of a time,
 * each removal and each addition builds a new array and hands it to the parent, which passes it
 * back as `ranges`. The errors come from the parent too and are matched to the ranges by index, so
 * both lists have to keep the same order.
 */
import { Plus, Trash2 } from 'lucide-react'
import { useId } from 'react'
import { Button } from '@/kit/actions/button'
import { FieldError } from '@/kit/forms/field'
import { keepFocusNear } from '@/kit/overlays/use-focus-after-removal'
import { TimeField } from '../parts/time-field'
import { HOURS_COPY, OPENING_COPY } from '../working-hours-copy'
import { type EditedRange, rangeAfter } from './day-draft'

interface OpeningRangesFieldsProps {
  ranges: EditedRange[]
  /** By the place of the range. */
  errors: (string | null)[]
  /**
   * Receives the whole new list, never a single range.
   */
  onChange: (ranges: EditedRange[]) => void
  disabled: boolean
}

export function OpeningRangesFields({ ranges, errors, onChange, disabled }: OpeningRangesFieldsProps) {
  // Keeps the error ids apart from those of another instance on the same page; the range's key
  // then tells the rows apart.
  const id = useId()
  return (
    <div className="flex flex-col divide-y rounded-card bg-surface px-4 shadow-card">
      {ranges.map((range, index) => {
        const errorId = `${id}-${range.key}`
        // Spread into both time fields of the row, so start and end are marked invalid together
        // and point to the one message below them. Without an error, or with an empty `errors`,
        // the spread adds nothing.
        const state = { disabled, ...(errors[index] && { 'aria-invalid': true, 'aria-describedby': errorId }) }
        return (
          <div key={range.key} data-slot="opening-range" className="flex flex-col gap-2 py-4">
            <div className="flex items-end gap-3 large-text:flex-col large-text:items-stretch">
              <TimeField
                label={OPENING_COPY.start}
                value={range.startTime}
                onChange={(startTime) => onChange(ranges.with(index, { ...range, startTime }))}
                {...state}
              />
              <TimeField
                label={OPENING_COPY.end}
                value={range.endTime}
                onChange={(endTime) => onChange(ranges.with(index, { ...range, endTime }))}
                {...state}
              />
              {ranges.length > 1 && (
                <Button
                  type="button"
                  variant="text"
                  size="sm"
                  className="-ms-1 -me-2 mb-0.5 h-11 px-2 text-ink-2"
                  onClick={(event) => {
                    // Has to come before the change, while the button is still in the page: its
                    // row goes away with the range, and the focus would go with it.
                    keepFocusNear(event.currentTarget)
                    // Compares by identity, so of two ranges with equal times only the clicked one
                    // goes.
                    onChange(ranges.filter((other) => other !== range))
                  }}
                  disabled={disabled}
                >
                  <Trash2 />
                  {OPENING_COPY.removeRange}
                </Button>
              )}
            </div>
            <FieldError id={errorId}>{errors[index]}</FieldError>
          </div>
        )
      })}
      <div className="py-1.5">
        <Button
          type="button"
          variant="text"
          className="-ms-3 px-3"
          onClick={() => onChange([...ranges, rangeAfter(ranges)])}
          disabled={disabled}
        >
          <Plus />
          {HOURS_COPY.addRange}
        </Button>
      </div>
    </div>
  )
}
