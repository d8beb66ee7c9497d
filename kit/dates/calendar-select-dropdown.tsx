import type { DropdownProps } from '@daypicker/react'
import type { ChangeEvent } from 'react'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { cn } from '@/kit/foundation/cn'

/** The month or year choice above the month grid. */
export function CalendarSelectDropdown({
  options = [],
  value,
  onChange,
  disabled,
  className,
  ...props
}: DropdownProps) {
  // The grid expects the event of a native select, and reads only the value from it.
  const report = (chosen: string) => onChange?.({ target: { value: chosen } } as ChangeEvent<HTMLSelectElement>)
  return (
    <Select value={String(value)} onValueChange={report} disabled={disabled}>
      <SelectTrigger
        size="sm"
        aria-label={props['aria-label']}
        className={cn('h-(--cell-size) min-h-0 flex-1 rounded-(--cell-radius) font-medium', className)}
      >
        <SelectValue />
      </SelectTrigger>
      <SelectContent className="max-h-[min(18rem,var(--available-height))]">
        {options.map((option) => (
          <SelectItem
            key={option.value}
            value={String(option.value)}
            disabled={option.disabled}
            className="scroll-my-22"
          >
            {option.label}
          </SelectItem>
        ))}
      </SelectContent>
    </Select>
  )
}
