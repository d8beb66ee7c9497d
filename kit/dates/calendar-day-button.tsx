/*
 * Draws one day of the month grid as a kit button and turns the day picker's modifiers into
 * classes and data attributes. The cell around it, styled in calendar.tsx, reads
 * `data-range-start` from here.
 */
import type { DayButtonProps } from '@daypicker/react'
import { useEffect, useRef } from 'react'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'

type CalendarDayButtonProps = DayButtonProps & { locale?: { code?: string } }

/**
 * `day`, `modifiers` and `locale` are taken out so that they do not reach the button element; the
 * rest brings the picker's label, handlers and content.
 */
export function CalendarDayButton({ day, modifiers, locale, className, ...props }: CalendarDayButtonProps) {
  const buttonRef = useRef<HTMLButtonElement>(null)
  // The picker moves its focus by modifier only, so arrow keys would not move the browser's focus
  // without this effect.
  useEffect(() => {
    if (modifiers.focused) buttonRef.current?.focus()
  }, [modifiers.focused])

  // The ends of a range are filled like a single day; the days between leave the colour to their
  // cell.
  const isInRange = modifiers.range_start || modifiers.range_middle || modifiers.range_end
  return (
    <Button
      ref={buttonRef}
      variant="ghost"
      size="icon"
      data-day={day.date.toLocaleDateString(locale?.code)}
      data-selected-single={Boolean(modifiers.selected && !isInRange)}
      data-range-start={modifiers.range_start}
      data-range-middle={modifiers.range_middle}
      data-range-end={modifiers.range_end}
      className={cn(
        'relative max-w-full flex-col rounded-(--cell-radius) border-0 font-normal focus-visible:z-10 disabled:opacity-50 aria-disabled:opacity-50 [&>span]:text-xs [&>span]:opacity-70',
        (modifiers.outside || modifiers.disabled) && 'text-ink-2',
        modifiers.outside && 'font-light',
        modifiers.today && 'bg-sunken font-bold text-ink',
        modifiers.selected && !modifiers.range_middle && 'bg-ink font-bold text-on-ink hover:bg-ink',
        className,
      )}
      {...props}
    />
  )
}
