/*
 * Draws a wrapping row of toggle buttons from a list of options and marks the one whose value
 * equals the given value. It holds no selection itself: a press goes out through onChange, and the
 * marked chip changes only when the owner passes a new value back.
 */
import type { ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'

export interface FilterOption<Value extends string | number = string> {
  /**
   * Serves as the React key as well as the value, so it must be unique in the list; 1 and '1'
   * would collide as keys.
   */
  value: Value
  label: ReactNode
}

interface FilterChipsProps<Value extends string | number> {
  /** Names the group for screen readers. */
  label: string
  options: readonly FilterOption<Value>[]
  /**
   * Compared with ===, so null, undefined or a value absent from the options leaves no chip
   * pressed.
   */
  value: Value | null | undefined
  /** Also called for the chip that is already chosen. */
  onChange: (value: Value) => void
  className?: string
}

export function FilterChips<Value extends string | number>({
  label,
  options,
  value,
  onChange,
  className,
}: FilterChipsProps<Value>) {
  return (
    <fieldset data-slot="filter-chips" aria-label={label} className={cn('flex min-w-0 flex-wrap gap-2', className)}>
      {options.map((option) => (
        <button
          key={option.value}
          type="button"
          aria-pressed={option.value === value}
          onClick={() => onChange(option.value)}
          className={cn(
            'pressable nums-tabular inline-flex min-h-11 min-w-11 items-center justify-center gap-1.5 rounded-full border px-3.5 font-medium text-body-sm',
            option.value === value
              ? 'border-transparent bg-action text-on-action'
              : 'border-line-strong bg-canvas text-ink hover:bg-sunken active:bg-sunken',
          )}
        >
          {option.label}
        </button>
      ))}
    </fieldset>
  )
}
