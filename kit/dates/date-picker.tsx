import { type ComponentProps, type KeyboardEvent, type MouseEvent, type ReactElement, useState } from 'react'
import { formatPersianDateWithContext } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { Slot } from '@/kit/foundation/slot'
import { Popover, PopoverContent, PopoverTrigger } from '@/kit/overlays/popover'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogStep,
  ResponsiveDialogTitle,
  useSheetHost,
} from '@/kit/overlays/responsive-dialog'
import { type DateFieldLook, DateFieldTrigger } from './date-field-trigger'
import { LazyPersianCalendar } from './lazy-persian-calendar'
import type { PersianCalendarProps } from './persian-calendar'

const DATE_PICKER_COPY = { title: 'انتخاب تاریخ', placeholder: 'انتخاب تاریخ' }

/** For a pair of day fields that stand among buttons: as high as those, the height of a finger. */
export const DATE_PICKER_TOUCH_CLASS = '*:data-[slot=input-group]:h-11'

interface DatePickerProps
  extends Omit<ComponentProps<'button'>, 'value' | 'onChange' | 'children'>,
    Pick<PersianCalendarProps, 'minDate' | 'maxDate' | 'clearable'>,
    DateFieldLook {
  value?: Date | null
  /** Gets the start of the picked day; nothing only when a `clearable` field's day is picked again. */
  onChange?: (date: Date | undefined) => void
  placeholder?: string
  /** How the field writes its day. The default leaves out the year, which suits days near today. */
  format?: (date: Date) => string
  disabledDates?: PersianCalendarProps['disabled']
  /** Drawn instead of the field; it must hand the properties it is given to its element. */
  trigger?: ReactElement
}

export function DatePicker({
  value,
  onChange,
  placeholder = DATE_PICKER_COPY.placeholder,
  format = formatPersianDateWithContext,
  minDate,
  maxDate,
  disabledDates,
  clearable,
  trigger: ownTrigger,
  ...fieldProps
}: DatePickerProps) {
  const [open, setOpen] = useState(false)
  const isWide = useMinBreakpoint('medium')
  const sheetHost = useSheetHost()

  function openByPress(event: MouseEvent) {
    // A caller's button may lack a type, and would submit the form around it.
    event.preventDefault()
    setOpen(true)
  }

  function openByKey(event: KeyboardEvent) {
    // A button does this by itself.
    if (event.currentTarget instanceof HTMLButtonElement || (event.key !== 'Enter' && event.key !== ' ')) return
    event.preventDefault()
    setOpen(true)
  }

  const trigger = ownTrigger ?? (
    <DateFieldTrigger
      data-slot="date-picker"
      text={value ? toPersianDigits(format(value)) : placeholder}
      isEmpty={!value}
      {...fieldProps}
    />
  )

  const calendar = (
    <LazyPersianCalendar
      selected={value ?? undefined}
      minDate={minDate}
      maxDate={maxDate}
      disabled={disabledDates}
      clearable={clearable}
      autoFocus={isWide}
      className={isWide ? undefined : 'w-full bg-transparent p-0 [--cell-size:2.75rem]'}
      onSelect={(date) => {
        onChange?.(date)
        setOpen(false)
      }}
    />
  )

  if (isWide) {
    return (
      <Popover open={open} onOpenChange={setOpen}>
        <PopoverTrigger asChild onKeyDown={openByKey}>
          {trigger}
        </PopoverTrigger>
        <PopoverContent
          aria-label={DATE_PICKER_COPY.title}
          align="start"
          className="max-h-(--available-height) w-auto overflow-y-auto p-0"
        >
          {calendar}
        </PopoverContent>
      </Popover>
    )
  }

  return (
    <>
      <Slot aria-haspopup="dialog" aria-expanded={open} onClick={openByPress} onKeyDown={openByKey}>
        {trigger}
      </Slot>
      {sheetHost ? (
        <ResponsiveDialogStep open={open} title={DATE_PICKER_COPY.title} onBack={() => setOpen(false)}>
          {calendar}
        </ResponsiveDialogStep>
      ) : (
        <ResponsiveDialog open={open} onOpenChange={setOpen}>
          <ResponsiveDialogContent>
            <ResponsiveDialogHeader>
              <ResponsiveDialogTitle>{DATE_PICKER_COPY.title}</ResponsiveDialogTitle>
            </ResponsiveDialogHeader>
            {calendar}
          </ResponsiveDialogContent>
        </ResponsiveDialog>
      )}
    </>
  )
}
