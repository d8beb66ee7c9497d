/*
 * Puts the kit's look and parts on a DayPicker-compatible month grid. Calendar chooses the grid
 * component, which may be one for another calendar system, and hands it class names, formatters
 * and components, each with the caller's entries laid over the kit's. KIT_PARTS replaces the
 * library's elements, and partClassNames adds kit classes to the library's default ones. Two CSS
 * variables set on the root, `--cell-size` and `--cell-radius`, are shared by the parts, so a
 * caller can resize them through className.
 */
import {
  type ClassNames,
  type CustomComponents,
  DayPicker,
  type DayPickerLocale,
  type DayPickerProps,
  getDefaultClassNames,
  useDayPicker,
} from '@daypicker/react'
import { ChevronDown, ChevronLeft, ChevronRight, ChevronUp } from 'lucide-react'
import type { ComponentType } from 'react'
import { PRESSED_IN_A_ROW } from '@/core/second-press'
import { type ButtonProps, buttonVariants } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { CalendarDayButton } from './calendar-day-button'
import { CalendarSelectDropdown } from './calendar-select-dropdown'

const CHEVRONS = { left: ChevronLeft, right: ChevronRight, up: ChevronUp, down: ChevronDown }

// Defined once: parts made anew while drawing would be mounted anew, and lose the focus.
const KIT_PARTS: Partial<CustomComponents> = {
  Root: ({ rootRef, ...props }) => <div ref={rootRef} data-slot="calendar" {...props} />,
  // Left and right are mirrored in right-to-left text; for up and down the flip changes nothing,
  // as those icons are symmetric.
  Chevron: ({ orientation = 'down', className }) => {
    const Icon = CHEVRONS[orientation]
    return <Icon className={cn('size-4 rtl:-scale-x-100', className)} />
  },
  // The hook reads the props of the surrounding picker, so this part works only inside one. It
  // gives each day the locale that its `data-day` is written in.
  DayButton: function DayButton(props) {
    return <CalendarDayButton locale={useDayPicker().dayPickerProps.locale} {...props} />
  },
  Dropdown: CalendarSelectDropdown,
  // The library's props come last, so they win over PRESSED_IN_A_ROW where both set the same name.
  PreviousMonthButton: (props) => <button type="button" {...PRESSED_IN_A_ROW} {...props} />,
  NextMonthButton: (props) => <button type="button" {...PRESSED_IN_A_ROW} {...props} />,
  // `week` is an object and must not land on the td as an attribute. The inner box is as high as a
  // day cell, which keeps the number level with its week.
  WeekNumber: ({ week: _, children, ...props }) => (
    <td {...props}>
      <div className="grid h-11 w-(--cell-size) place-items-center">{children}</div>
    </td>
  ),
}

function partClassNames(buttonVariant: ButtonProps['variant']): ClassNames {
  // The nav lies across the caption and ignores the pointer, so that the dropdowns beneath can be
  // used; the two buttons must switch the pointer on again.
  const monthButton = cn(
    buttonVariants({ variant: buttonVariant }),
    'pointer-events-auto size-(--cell-size) p-0 aria-disabled:opacity-50',
  )
  // Half a cell of band joins a range's end to its middle. For days 3 to 6, day 3 fills its end
  // half, 4 and 5 are filled whole, and 6 fills its start half. In a one-day range the cell is
  // both ends, and the band is hidden.
  const rangeEdge = 'relative before:absolute before:inset-y-0 before:w-1/2 before:bg-sunken'
  const kitClasses: Partial<ClassNames> = {
    months: 'relative flex flex-col gap-4 md:flex-row',
    // Seven days of 44 px, narrower only where the screen is.
    month: 'flex w-77 min-w-0 max-w-full grow flex-col gap-4 max-md:min-w-full',
    nav: 'pointer-events-none absolute inset-x-0 top-0 flex items-center justify-between',
    button_previous: monthButton,
    button_next: monthButton,
    month_caption: 'flex h-(--cell-size) items-center justify-center px-(--cell-size)',
    dropdowns: 'flex h-(--cell-size) w-full items-center justify-center gap-1.5 font-medium text-sm',
    caption_label: 'select-none font-medium text-sm',
    month_grid: 'w-full table-fixed border-collapse',
    weekdays: 'flex',
    weekday: 'flex-1 select-none p-0 font-normal text-[0.8rem] text-ink-2',
    week: 'mt-2 flex w-full',
    week_number_header: 'w-(--cell-size) select-none',
    week_number: 'select-none p-0 text-[0.8rem] text-ink-2',
    day: 'flex h-11 min-w-0 flex-1 select-none items-center justify-center p-0',
    range_start: `${rangeEdge} before:end-0`,
    range_end: `${rangeEdge} before:start-0 has-data-[range-start=true]:before:hidden`,
    range_middle: 'bg-sunken first:rounded-s-(--cell-radius) last:rounded-e-(--cell-radius)',
    hidden: 'invisible',
  }
  const classNames = getDefaultClassNames()
  // Parts without a kit class keep the library's default name alone.
  for (const part of Object.keys(kitClasses) as (keyof ClassNames)[]) {
    classNames[part] = cn(classNames[part], kitClasses[part])
  }
  return classNames
}

export type CalendarProps = DayPickerProps & {
  /** The month grid of another calendar system; Gregorian when left out. */
  grid?: ComponentType<DayPickerProps & { locale?: DayPickerLocale }>
  locale?: DayPickerLocale
  buttonVariant?: ButtonProps['variant']
}

export function Calendar({
  grid: Grid = DayPicker,
  buttonVariant = 'ghost',
  showOutsideDays = true,
  captionLayout = 'label',
  className,
  classNames,
  formatters,
  components,
  ...props
}: CalendarProps) {
  // A caller's entry in `classNames` replaces the whole string of that part, library default
  // included, while `className` is added to the root's classes.
  return (
    <Grid
      showOutsideDays={showOutsideDays}
      captionLayout={captionLayout}
      className={cn(
        'w-fit max-w-full bg-canvas p-3 [--cell-radius:9999px] [--cell-size:2rem]',
        'in-data-[slot=card-content]:bg-transparent in-data-[slot=popover-content]:bg-transparent',
        className,
      )}
      classNames={{ ...partClassNames(buttonVariant), ...classNames }}
      formatters={{
        // Months are shortened in the calendar's locale: a date in March gives "Mar" for "en-US".
        // Without a locale the runtime's own applies.
        formatMonthDropdown: (month) => month.toLocaleString(props.locale?.code, { month: 'short' }),
        ...formatters,
      }}
      components={{ ...KIT_PARTS, ...components }}
      {...props}
    />
  )
}
