/*
 * Renders samples of the date and time pickers in their various states. DateField and TimeField
 * pair a picker with a label and keep the picked value in their own state, so changing one sample
 * leaves the others alone. The dialog sample reuses both wrappers, while the last sample drives
 * DatePicker directly and supplies its own trigger button.
 */
import { ChevronDown } from 'lucide-react'
import { type ComponentProps, useId, useState } from 'react'
import { getWeekdayIndex } from '@/core/dates/days'
import { toGregorian } from '@/core/dates/jalali'
import { Button } from '@/kit/actions/button'
import { DatePicker } from '@/kit/dates/date-picker'
import { TimePicker } from '@/kit/dates/time-picker'
import { Field, FieldError, FieldLabel } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { Sample } from '../sample'

const VISIT_DAY = toGregorian(1404, 9, 25)
const FIRST_OPEN_DAY = toGregorian(1404, 9, 5)
/**
 * Index 6 is Friday here because the week is counted from Saturday as 0; Date.getDay would give 5
 * for the same day.
 */
const isFriday = (date: Date) => getWeekdayIndex(date) === 6

function DateField({ label, value, ...props }: ComponentProps<typeof DatePicker> & { label: string }) {
  const id = useId()
  // The value prop is just the starting date: useState reads it on the first render and ignores
  // later changes to it.
  const [date, setDate] = useState(value)
  // The aria-invalid prop works as "a date is required": the error shows while the field is empty
  // and goes once a day is picked. The computed flag is passed after the spread props so that it
  // replaces the raw one.
  const isMissing = props['aria-invalid'] && !date
  return (
    <Field data-invalid={isMissing}>
      <FieldLabel htmlFor={id}>{label}</FieldLabel>
      <DatePicker {...props} id={id} value={date} onChange={setDate} aria-invalid={isMissing} />
      {isMissing && <FieldError>روز را انتخاب کنید.</FieldError>}
    </Field>
  )
}

function TimeField({ label, value, ...props }: ComponentProps<typeof TimePicker> & { label: string }) {
  const id = useId()
  // Holds a 24-hour string such as "14:30", or undefined when the sample starts empty.
  const [time, setTime] = useState(value)
  return (
    <Field>
      <FieldLabel htmlFor={id}>{label}</FieldLabel>
      <TimePicker {...props} id={id} value={time} onChange={setTime} />
    </Field>
  )
}

function RescheduleSheet() {
  // Shared by the button, which opens the dialog, and onOpenChange, through which the dialog can
  // close itself.
  const [open, setOpen] = useState(false)
  return (
    <>
      <Button onClick={() => setOpen(true)}>تغییر زمان نوبت</Button>
      <ResponsiveDialog open={open} onOpenChange={setOpen}>
        <ResponsiveDialogContent>
          <ResponsiveDialogHeader>
            <ResponsiveDialogTitle>تغییر زمان</ResponsiveDialogTitle>
          </ResponsiveDialogHeader>
          <div className="flex flex-col gap-5">
            <DateField label="روز تازه" value={VISIT_DAY} />
            <TimeField label="ساعت تازه" value="11:00" />
            <Input aria-label="یادداشت" placeholder="یادداشت" />
          </div>
        </ResponsiveDialogContent>
      </ResponsiveDialog>
    </>
  )
}

/**
 * The report sample's 30 Esfand 1403 exists because 1403 is a leap year; in a common year that
 * month ends on the 29th.
 */
export default function DateSamples() {
  const [day, setDay] = useState<Date | undefined>(VISIT_DAY)
  return (
    <>
      <Sample title="تاریخ" className="grid items-start gap-5 md:grid-cols-3">
        <DateField label="روز نوبت" value={VISIT_DAY} minDate={FIRST_OPEN_DAY} disabledDates={isFriday} />
        <DateField label="تاریخ تولد" clearable />
        <DateField label="شروع مرخصی" aria-invalid placeholder="از چه روزی؟" />
        <DateField label="روز ثبت" value={FIRST_OPEN_DAY} disabled />
        <DateField label="روز گزارش" value={toGregorian(1403, 12, 30)} appearance="button" />
        <DateField label="پایان اعتبار" appearance="button" buttonVariant="outline" textAlign="center" />
      </Sample>

      <Sample title="ساعت" className="grid grid-cols-2 gap-5 md:grid-cols-4">
        <TimeField label="ساعت شروع" value="14:30" />
        <TimeField label="ساعت پایان" />
        <TimeField label="ساعت ورود" value="09:10" />
        <TimeField label="ساعت ثبت" value="08:00" disabled />
      </Sample>

      <Sample title="در برگه، و با دکمهٔ دلخواه">
        <RescheduleSheet />
        <DatePicker
          value={day}
          onChange={setDay}
          trigger={
            <Button variant="text">
              رفتن به روز
              <ChevronDown data-icon="inline-end" />
            </Button>
          }
        />
      </Sample>
    </>
  )
}
