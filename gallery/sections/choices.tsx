/*
 * Shows the controls for choosing: tiles, switches, checkboxes, toggles and toggle groups. The two
 * tile groups and the checkbox for all colleagues are controlled by state held here, while the
 * remaining controls keep their own state from a default value. Nothing is saved, so leaving the
 * section resets the choices. Disabled and invalid looks stand beside the normal ones for
 * comparison.
 */
import { Banknote, CreditCard, Landmark, Star } from 'lucide-react'
import { useState } from 'react'
import { Checkbox } from '@/kit/forms/checkbox'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Field, FieldContent, FieldDescription, FieldLabel, FieldTitle } from '@/kit/forms/field'
import { Switch } from '@/kit/forms/switch'
import { Toggle } from '@/kit/forms/toggle'
import { ToggleGroup, ToggleGroupItem } from '@/kit/forms/toggle-group'
import { Sample } from '../sample'

/**
 * One column on narrow screens and two from the md width; items-start keeps a short example from
 * stretching to the height of its neighbour.
 */
const GRID = 'grid items-start gap-5 md:grid-cols-2'
/**
 * These names serve as tile values as well as labels, so the initial selection below has to repeat
 * them letter for letter.
 */
const DAYS = ['شنبه', 'یک‌شنبه', 'دوشنبه', 'سه‌شنبه']

/**
 * The label doubles as key and value. Labels must therefore differ within a group, and a group's
 * defaultValue has to be one of its labels, or an array of them where several may be chosen.
 * Changing a label without its default would leave nothing pressed at the start.
 */
const items = (labels: string[]) =>
  labels.map((label) => (
    <ToggleGroupItem key={label} value={label}>
      {label}
    </ToggleGroupItem>
  ))

export default function Choices() {
  // Has to match a tile's value, not its Persian label. The gateway tile is disabled, so cash and
  // terminal are the methods one can pick.
  const [method, setMethod] = useState('cash')
  // An array, because this group allows several choices; it starts with the first and third tiles
  // selected.
  const [days, setDays] = useState(['شنبه', 'دوشنبه'])
  // Starts in the mixed state, neither on nor off, as when some of a list is selected. The union
  // type lets the setter be handed straight to onCheckedChange; a plain boolean could not hold the
  // starting value.
  const [everyone, setEveryone] = useState<boolean | 'indeterminate'>('indeterminate')
  // Labels are tied to controls in two ways. The reminder switch and the checkbox for all
  // colleagues use an id with a matching htmlFor, so those ids must stay unique on the page, where
  // other sections may be shown too. The two receipt options instead wrap the whole field in the
  // label, which makes title and description part of the clickable area; the index check ticks
  // just the first of them.
  return (
    <>
      <Sample title="کاشی‌ها" className={GRID}>
        <ChoiceGroup aria-label="روش پرداخت" value={method} onValueChange={setMethod}>
          <ChoiceTile value="cash" icon={<Banknote />} label="نقدی" description="همان‌جا در سالن" />
          <ChoiceTile value="gateway" icon={<Landmark />} label="درگاه پرداخت" description="هنوز وصل نشده" disabled />
          <ChoiceTile value="terminal" icon={<CreditCard />} label="کارتخوان" />
        </ChoiceGroup>
        <ChoiceGroup aria-label="روزها" type="multiple" layout="grid" value={days} onValueChange={setDays}>
          {DAYS.map((day) => (
            <ChoiceTile key={day} value={day} label={day} />
          ))}
        </ChoiceGroup>
      </Sample>

      <Sample title="کلید و تیک" className={GRID}>
        <Field orientation="horizontal">
          <FieldContent>
            <FieldLabel htmlFor="reminder">یادآوری پیامکی</FieldLabel>
            <FieldDescription>یک روز پیش از نوبت</FieldDescription>
          </FieldContent>
          <Switch id="reminder" defaultChecked />
        </Field>
        <div className="flex items-center gap-6">
          <Switch aria-label="خاموش" />
          <Switch aria-label="کوچک و روشن" size="sm" defaultChecked />
          <Switch aria-label="کوچک و خاموش" size="sm" />
          <Switch aria-label="نادرست" aria-invalid="true" />
          <Switch aria-label="قفل" disabled defaultChecked />
        </div>
        <Field orientation="horizontal">
          <Checkbox id="everyone" checked={everyone} onCheckedChange={setEveryone} />
          <FieldLabel htmlFor="everyone">همهٔ همکاران</FieldLabel>
        </Field>
        <div className="flex items-center gap-6">
          <Checkbox aria-label="بدون تیک" />
          <Checkbox aria-label="با تیک" defaultChecked />
          <Checkbox aria-label="لازم" aria-invalid="true" />
          <Checkbox aria-label="لازم و با تیک" aria-invalid="true" defaultChecked />
          <Checkbox aria-label="تیک قفل" disabled defaultChecked />
        </div>
        {['فاکتور هم صادر شود', 'رسید هم چاپ شود'].map((title, index) => (
          <FieldLabel key={title}>
            <Field orientation="horizontal">
              <Checkbox aria-label={title} defaultChecked={index === 0} />
              <FieldContent>
                <FieldTitle>{title}</FieldTitle>
                <FieldDescription>پس از بستن سفارش</FieldDescription>
              </FieldContent>
            </Field>
          </FieldLabel>
        ))}
      </Sample>

      <Sample title="دکمهٔ دوحالته">
        <Toggle>
          <Star />
          ویژه
        </Toggle>
        <Toggle defaultPressed>امروز</Toggle>
        <Toggle variant="outline">بدهکار</Toggle>
        <Toggle variant="outline" size="lg">
          آینده
        </Toggle>
        <Toggle variant="outline" size="sm">
          گذشته
        </Toggle>
        <Toggle variant="outline" aria-invalid="true">
          پذیرفتم
        </Toggle>
        <Toggle variant="outline" disabled>
          بایگانی
        </Toggle>
      </Sample>

      <Sample title="گروه دکمه‌ها" className="gap-6">
        <ToggleGroup aria-label="نما" type="single" variant="outline" defaultValue="روز">
          {items(['روز', 'هفته', 'فهرست'])}
        </ToggleGroup>
        <ToggleGroup
          aria-label="کانال‌ها"
          type="multiple"
          variant="outline"
          size="sm"
          spacing={2}
          defaultValue={['پیامک']}
        >
          {items(['پیامک', 'اعلان', 'پیام‌رسان'])}
        </ToggleGroup>
        <ToggleGroup aria-label="مدت" spacing={1} rovingFocus={false} defaultValue="یک ساعت">
          {items(['نیم ساعت', 'یک ساعت'])}
        </ToggleGroup>
        <ToggleGroup aria-label="نوبت کاری" variant="outline" orientation="vertical" defaultValue="صبح">
          {items(['صبح', 'عصر', 'شب'])}
        </ToggleGroup>
      </Sample>
    </>
  )
}
