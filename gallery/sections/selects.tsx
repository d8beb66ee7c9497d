/*
 * Shows dropdown selects and searchable comboboxes in their usual states: empty, preselected,
 * invalid, disabled and placed inside a dialog. Small field components pair a label with a control
 * through an id and are reused across the groups, fed by constant lists at the top. Only the
 * duration fields and the dialog keep state here; the other controls are uncontrolled and hold
 * their own selection.
 */
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { formatDuration } from '@/kit/format/duration'
import {
  Combobox,
  ComboboxChip,
  ComboboxChips,
  ComboboxChipsInput,
  ComboboxCollection,
  ComboboxContent,
  ComboboxEmpty,
  ComboboxGroup,
  ComboboxInput,
  ComboboxItem,
  ComboboxLabel,
  ComboboxList,
  ComboboxSeparator,
  ComboboxValue,
  useComboboxAnchor,
} from '@/kit/forms/combobox'
import { Field, FieldError, FieldGroup, FieldLabel } from '@/kit/forms/field'
import {
  Select,
  SelectContent,
  SelectGroup,
  SelectItem,
  SelectLabel,
  SelectSeparator,
  SelectTrigger,
  SelectValue,
} from '@/kit/forms/select'
import {
  ResponsiveDialog,
  ResponsiveDialogBody,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { Sample } from '../sample'

const GRID = 'grid items-start gap-5 md:grid-cols-2 lg:grid-cols-3'
const SERVICES = ['کوتاهی مو', 'رنگ ریشه', 'براشینگ', 'ژلیش ناخن', 'پاکسازی پوست']
/**
 * Grouped shape for the combobox: `value` is the group's heading and React key, and `items` holds
 * the names under it. Headings must differ from each other.
 */
const CUSTOMERS = [
  { value: 'همیشگی', items: ['نگار احمدی', 'مهسا رضایی'] },
  { value: 'تازه', items: ['سارا محمدی', 'شیما کریمی', 'نازنین قاسمی'] },
]
/**
 * Quarter-hour steps as strings, because they are used directly as select values. Index 0 gives
 * '15', index 15 gives '240' and index 23 gives '360', so the list runs from 15 minutes to six
 * hours.
 */
const DURATIONS = Array.from({ length: 24 }, (_, index) => String((index + 1) * 15))

/**
 * Only the popup half of a select. The caller supplies the surrounding `Select` and the trigger,
 * so one list serves triggers that differ in size, validity and default. A `defaultValue` in a
 * caller has to match one of the item values here, as 'parisa' and 'samira' do.
 */
function StaffList({ position }: { position?: 'item-aligned' }) {
  return (
    <SelectContent position={position}>
      <SelectGroup>
        <SelectLabel>مو</SelectLabel>
        <SelectItem value="parisa">پریسا کاظمی</SelectItem>
        <SelectItem value="samira">سمیرا بهرامی</SelectItem>
      </SelectGroup>
      <SelectSeparator />
      <SelectGroup>
        <SelectLabel>ناخن</SelectLabel>
        <SelectItem value="elham">الهام نوری</SelectItem>
        <SelectItem value="roya" disabled>
          رویا صادقی (مرخصی)
        </SelectItem>
      </SelectGroup>
    </SelectContent>
  )
}

/**
 * `start` only seeds the state, so a later change of the prop would not move the selection. It
 * need not be in `DURATIONS`: '240' is listed, whereas '50' falls between '45' and '60' and
 * matches no item, which shows how the trigger treats an unlisted value.
 */
function DurationField({ id, label, start }: { id: string; label: string; start: string }) {
  const [minutes, setMinutes] = useState(start)
  return (
    <Field>
      <FieldLabel htmlFor={id}>{label}</FieldLabel>
      <Select value={minutes} onValueChange={setMinutes}>
        <SelectTrigger id={id}>
          <SelectValue placeholder="انتخاب کنید" />
        </SelectTrigger>
        <SelectContent>
          {DURATIONS.map((duration) => (
            <SelectItem key={duration} value={duration}>
              {formatDuration(duration)}
            </SelectItem>
          ))}
        </SelectContent>
      </Select>
    </Field>
  )
}

/**
 * `disabled` does two jobs: it locks the input and switches the label from customer to referrer.
 * The id links label and input, so every use on the page needs its own.
 */
function CustomerField({ id, disabled }: { id: string; disabled?: boolean }) {
  // The list's child is a function called per group with its index. The separator is drawn only
  // when the index is above 0, so the first group has none and the second gets one between it and
  // the first. `option` is declared further down as a constant, which works because it is read at
  // render time, after the module has finished loading.
  return (
    <Field>
      <FieldLabel htmlFor={id}>{disabled ? 'معرف' : 'مشتری'}</FieldLabel>
      <Combobox items={CUSTOMERS}>
        <ComboboxInput id={id} placeholder="نام را بنویسید" showClear disabled={disabled} />
        <ComboboxContent>
          <ComboboxEmpty>کسی با این نام پیدا نشد</ComboboxEmpty>
          <ComboboxList>
            {(group: (typeof CUSTOMERS)[number], index: number) => (
              <ComboboxGroup key={group.value} items={group.items}>
                {index > 0 && <ComboboxSeparator />}
                <ComboboxLabel>{group.value}</ComboboxLabel>
                <ComboboxCollection>{option}</ComboboxCollection>
              </ComboboxGroup>
            )}
          </ComboboxList>
        </ComboboxContent>
      </Combobox>
    </Field>
  )
}

/**
 * Shared item renderer for the grouped customers and the flat list of services. The name is key,
 * value and text at once, so names within one list must be unique.
 */
const option = (name: string) => (
  <ComboboxItem key={name} value={name}>
    {name}
  </ComboboxItem>
)

function ServicesField() {
  // One ref shared by the chips box and the popup, so the popup is positioned against the whole
  // box rather than the small text input inside it.
  const anchor = useComboboxAnchor()
  // Starts with the first two services selected through `defaultValue`, and the combobox keeps the
  // selection from there on. `ComboboxValue` hands the currently selected names to its function
  // child, which draws one chip per name.
  return (
    <Field>
      <FieldLabel htmlFor="services">خدمات</FieldLabel>
      <Combobox multiple items={SERVICES} defaultValue={SERVICES.slice(0, 2)}>
        <ComboboxChips ref={anchor}>
          <ComboboxValue>
            {(names: string[]) => names.map((name) => <ComboboxChip key={name}>{name}</ComboboxChip>)}
          </ComboboxValue>
          <ComboboxChipsInput id="services" />
        </ComboboxChips>
        <ComboboxContent anchor={anchor}>
          <ComboboxEmpty>خدمتی با این نام ندارید</ComboboxEmpty>
          <ComboboxList>{option}</ComboboxList>
        </ComboboxContent>
      </Combobox>
    </Field>
  )
}

export default function Selects() {
  // Controls only the dialog in the last group. The button sets it to true, and `setOpen` is
  // passed on directly, so the dialog's own requests can close it.
  const [open, setOpen] = useState(false)
  // The invalid example sets the state in two places, `data-invalid` on the field and
  // `aria-invalid` on the trigger, because the wrapper and the control are separate elements.
  // Triggers without a visible label carry an `aria-label` instead.
  return (
    <>
      <Sample title="فهرست کشویی" className={GRID}>
        <Field>
          <FieldLabel htmlFor="staff">همکار</FieldLabel>
          <Select>
            <SelectTrigger id="staff">
              <SelectValue placeholder="انتخاب کنید" />
            </SelectTrigger>
            <StaffList />
          </Select>
        </Field>
        <DurationField id="duration" label="مدت خدمت" start="240" />
        <DurationField id="unlisted" label="دقیقه‌ای بیرون از فهرست" start="50" />
        <Field data-invalid="true">
          <FieldLabel htmlFor="cashier">صندوق‌دار</FieldLabel>
          <Select>
            <SelectTrigger id="cashier" aria-invalid="true">
              <SelectValue placeholder="انتخاب کنید" />
            </SelectTrigger>
            <StaffList />
          </Select>
          <FieldError>یک نفر را انتخاب کنید.</FieldError>
        </Field>
        <Select defaultValue="parisa" disabled>
          <SelectTrigger aria-label="مدیر">
            <SelectValue />
          </SelectTrigger>
          <StaffList />
        </Select>
        <Select defaultValue="samira">
          <SelectTrigger size="sm" aria-label="تقویم چه کسی">
            <SelectValue />
          </SelectTrigger>
          <StaffList position="item-aligned" />
        </Select>
      </Sample>

      <Sample title="فهرست با جست‌وجو" className={GRID}>
        <CustomerField id="customer" />
        <ServicesField />
        <CustomerField id="referrer" disabled />
      </Sample>

      <Sample title="درون برگه">
        <Button onClick={() => setOpen(true)}>نوبت جدید</Button>
        <ResponsiveDialog open={open} onOpenChange={setOpen}>
          <ResponsiveDialogContent>
            <ResponsiveDialogHeader>
              <ResponsiveDialogTitle>نوبت جدید</ResponsiveDialogTitle>
            </ResponsiveDialogHeader>
            <ResponsiveDialogBody>
              <FieldGroup>
                <CustomerField id="sheet-customer" />
                <DurationField id="sheet-duration" label="مدت نوبت" start="" />
              </FieldGroup>
            </ResponsiveDialogBody>
          </ResponsiveDialogContent>
        </ResponsiveDialog>
      </Sample>
    </>
  )
}
