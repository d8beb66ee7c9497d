/*
 * Offers the quarter hours of a day in a select. Values keep the form minutesToTime gives them,
 * and Persian digits are applied only to the item text, so onChange reports the plain value.
 */
import { Clock } from 'lucide-react'
import type { ComponentProps } from 'react'
import { minutesToTime } from '@/core/dates/time-of-day'
import { toPersianDigits } from '@/core/digits'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'

const TIME_PICKER_COPY = { placeholder: 'انتخاب زمان' }

/**
 * 96 quarters of 15 minutes make 1440, a whole day; the last index, 95, gives minute 1425, which
 * is 23:45.
 */
const quarterHours = () => Array.from({ length: 96 }, (_, quarter) => minutesToTime(quarter * 15))

/**
 * Other props land on the trigger, while value, onChange and disabled drive the Select around it.
 */
interface TimePickerProps extends Omit<ComponentProps<typeof SelectTrigger>, 'value' | 'onChange' | 'children'> {
  /** "HH:MM" in ASCII digits. A time between the quarter hours is shown and kept until another is chosen. */
  value?: string
  onChange?: (time: string) => void
  placeholder?: string
}

export function TimePicker({
  value,
  onChange,
  disabled = false,
  placeholder = TIME_PICKER_COPY.placeholder,
  ...props
}: TimePickerProps) {
  return (
    <Select value={value} onValueChange={(time) => onChange?.(time)} disabled={disabled}>
      <SelectTrigger icon={<Clock className="size-5" />} {...props}>
        <SelectValue placeholder={placeholder} />
      </SelectTrigger>
      <SelectContent className="max-h-[min(200px,var(--available-height))]">
        {quarterHours().map((time) => (
          <SelectItem key={time} value={time}>
            {toPersianDigits(time)}
          </SelectItem>
        ))}
      </SelectContent>
    </Select>
  )
}
