/*
 * Renders samples of text, price, number, code and grouped inputs, and nothing here is submitted.
 * Three ways of holding a value appear side by side. Figures mixes plain React state with
 * react-hook-form controllers, Code keeps one string for its six slots, and the fields written
 * directly in Inputs are uncontrolled, starting from defaultValue or empty. Error texts are fixed
 * in the markup, so they stay whatever is typed.
 */
import { Copy, Search, Send } from 'lucide-react'
import { useState } from 'react'
import { Controller, useForm } from 'react-hook-form'
import { toEnglishDigits } from '@/core/digits'
import {
  Field,
  FieldContent,
  FieldDescription,
  FieldError,
  FieldGroup,
  FieldLabel,
  FieldLegend,
  FieldSeparator,
  FieldSet,
  FieldTitle,
} from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import {
  InputGroup,
  InputGroupAddon,
  InputGroupButton,
  InputGroupInput,
  InputGroupText,
  InputGroupTextarea,
} from '@/kit/forms/input-group'
import { InputOTP, InputOTPGroup, InputOTPSeparator, InputOTPSlot } from '@/kit/forms/input-otp'
import { NumericInput, NumericInputField } from '@/kit/forms/numeric-input'
import { PriceInput, PriceInputField } from '@/kit/forms/price-input'
import { SearchInput } from '@/kit/forms/search-input'
import { Textarea } from '@/kit/forms/textarea'
import { Sample } from '../sample'

/**
 * One column on small screens, two from md and three from lg. items-start keeps a field at its own
 * height when its neighbour grows, for instance through an error message.
 */
const GRID = 'grid items-start gap-5 md:grid-cols-2 lg:grid-cols-3'

/**
 * The two Controllers spread react-hook-form's field object (name, value, onChange, onBlur and
 * ref) into the Field versions of the inputs, which therefore work on the numbers held by the
 * form. The plain PriceInput and NumericInput work with the string state above. Three PriceInputs
 * have a fixed value and no onChange, so this component never gives them a new value; they also
 * show that value may be a number such as 250 or a string with separators such as "2,450,000".
 */
function Figures() {
  const [price, setPrice] = useState('')
  // Kept as a string because a mobile number starts with 0: as a number, 09123456789 would lose
  // that digit and no longer have the 11 characters that maxLength allows.
  const [phone, setPhone] = useState('')
  // The keys here are the names the Controllers bind to, so renaming one means renaming both. The
  // defaults are numbers, unlike the string states above.
  const { control } = useForm({ defaultValues: { deposit: 450000, minutes: 45 } })
  return (
    <Sample title="عدد و مبلغ" className={GRID}>
      <PriceInput value={price} onChange={setPrice} />
      <Controller
        control={control}
        name="deposit"
        render={({ field }) => <PriceInputField label="بیعانه" {...field} />}
      />
      <PriceInput label="انعام" value={250} />
      <PriceInput label="تخفیف" value={900} error="تخفیف باید دست‌کم ۱۰٬۰۰۰ تومان باشد." />
      <PriceInput label="جمع فاکتور" value="2,450,000" showPersianText={false} disabled />
      <Field>
        <FieldLabel htmlFor="phone">شمارهٔ موبایل</FieldLabel>
        <NumericInput id="phone" placeholder="09123456789" maxLength={11} value={phone} onChange={setPhone} />
      </Field>
      <Field>
        <FieldLabel htmlFor="minutes">مدت به دقیقه</FieldLabel>
        <Controller
          control={control}
          name="minutes"
          render={({ field }) => <NumericInputField id="minutes" {...field} />}
        />
      </Field>
    </Sample>
  )
}

/**
 * Shows one six-digit code as two groups of three slots. A slot displays the character at its
 * index in the shared string, so the indexes must run from 0 to 5 without a gap and agree with
 * maxLength. The start "4821" fills slots 0 to 3 and leaves 4 and 5 empty, while "482190" fills
 * all six.
 */
function Code({
  label,
  start = '',
  invalid,
  disabled,
}: {
  label: string
  start?: string
  /**
   * Typed as true and not boolean, so a caller either writes the bare flag or leaves it out.
   */
  invalid?: true
  disabled?: true
}) {
  // start seeds the state once. After that, typed text goes through toEnglishDigits before it is
  // stored, so Persian ۴۸ is kept as "48" and the code has one form whichever keyboard is used.
  const [code, setCode] = useState(start)
  return (
    <InputOTP
      maxLength={6}
      aria-label={label}
      aria-invalid={invalid}
      disabled={disabled}
      value={code}
      onChange={(typed) => setCode(toEnglishDigits(typed))}
    >
      <InputOTPGroup>
        <InputOTPSlot index={0} />
        <InputOTPSlot index={1} />
        <InputOTPSlot index={2} />
      </InputOTPGroup>
      <InputOTPSeparator />
      <InputOTPGroup>
        <InputOTPSlot index={3} />
        <InputOTPSlot index={4} />
        <InputOTPSlot index={5} />
      </InputOTPGroup>
    </InputOTP>
  )
}

/**
 * The ids tie labels to controls through htmlFor, so they must be unique on the page, counting
 * "phone" and "minutes" in Figures. An invalid Field sets data-invalid on the wrapper and
 * aria-invalid on the control, because neither attribute passes to the other by itself; the
 * disabled samples pair data-disabled with disabled in the same way. FieldError takes either
 * children or an errors array, as the page address field shows with two messages.
 */
export default function Inputs() {
  // Where no FieldLabel is used, the name comes from aria-label, or from aria-labelledby in the
  // tagline row, which points at the id of its FieldTitle. Latin content such as the page address
  // and the account handle is set to dir="ltr" so that its punctuation keeps its place amid
  // right-to-left text. The send icon is mirrored with -scale-x-100 to point in the reading
  // direction.
  return (
    <>
      <Sample title="متن" className={GRID}>
        <Field>
          <FieldLabel htmlFor="name">نام مشتری</FieldLabel>
          <Input id="name" placeholder="مثلاً نگار احمدی" />
          <FieldDescription>
            در پیامک یادآوری می‌آید. <a href="#name">نمونهٔ پیامک</a>
          </FieldDescription>
        </Field>
        <Field data-invalid="true">
          <FieldLabel htmlFor="slug">نشانی صفحه</FieldLabel>
          <Input id="slug" dir="ltr" defaultValue="m!" aria-invalid="true" />
          <FieldError errors={[{ message: 'دست‌کم سه حرف بنویسید.' }, { message: 'فقط حرف و عدد بنویسید.' }]} />
        </Field>
        <Field data-disabled="true">
          <FieldLabel htmlFor="salon">نام مجموعه</FieldLabel>
          <Input id="salon" defaultValue="سالن مهتاب" disabled />
        </Field>
        <Field>
          <FieldLabel htmlFor="note">یادداشت</FieldLabel>
          <Textarea id="note" defaultValue="به رنگ آمونیاک‌دار حساسیت دارد." />
        </Field>
        <Field data-invalid="true">
          <FieldLabel htmlFor="reason">دلیل لغو</FieldLabel>
          <Textarea id="reason" aria-invalid="true" />
          <FieldError>دلیل لغو را بنویسید.</FieldError>
        </Field>
        <Field>
          <FieldLabel htmlFor="receipt">عکس رسید</FieldLabel>
          <Input id="receipt" type="file" />
        </Field>
      </Sample>

      <Figures />

      <Sample title="کد ورود" className={GRID}>
        <Code label="کد ۶ رقمی" />
        <Code label="کد نادرست" start="4821" invalid />
        <Code label="کد در حال بررسی" start="482190" disabled />
      </Sample>

      <Sample title="جعبه با افزوده" className={GRID}>
        <SearchInput aria-label="پیدا کردن همکار" placeholder="نام همکار" />
        <InputGroup>
          <InputGroupInput aria-label="جست‌وجو" placeholder="نام یا شمارهٔ مشتری" />
          <InputGroupAddon>
            <Search />
          </InputGroupAddon>
          <InputGroupAddon align="inline-end">
            <InputGroupButton>همه</InputGroupButton>
          </InputGroupAddon>
        </InputGroup>
        <InputGroup>
          <InputGroupInput aria-label="درصد بیعانه" defaultValue="۱۲۰" aria-invalid="true" />
          <InputGroupAddon align="inline-end">
            <InputGroupText>درصد</InputGroupText>
          </InputGroupAddon>
        </InputGroup>
        <InputGroup data-disabled="true">
          <InputGroupInput aria-label="کد معرف" defaultValue="MAHTAB" disabled />
          <InputGroupAddon align="inline-end">
            <InputGroupButton size="icon-sm" aria-label="کپی" disabled>
              <Copy />
            </InputGroupButton>
          </InputGroupAddon>
        </InputGroup>
        <InputGroup>
          <InputGroupAddon align="block-start">عنوان پیامک</InputGroupAddon>
          <InputGroupInput aria-label="عنوان پیامک" defaultValue="یادآوری نوبت" />
        </InputGroup>
        <InputGroup>
          <InputGroupTextarea aria-label="پاسخ" placeholder="پاسخ شما به این نظر" />
          <InputGroupAddon align="block-end" className="border-t">
            <InputGroupText>تا ۵۰۰ حرف</InputGroupText>
            <InputGroupButton size="icon-xs" aria-label="فرستادن" className="ms-auto">
              <Send className="-scale-x-100" />
            </InputGroupButton>
          </InputGroupAddon>
        </InputGroup>
      </Sample>

      <Sample title="دسته‌بندی فیلدها">
        <FieldSet className="w-full max-w-xl">
          <FieldLegend>صفحهٔ رزرو</FieldLegend>
          <FieldGroup>
            <Field orientation="responsive">
              <FieldContent>
                <FieldTitle id="tagline">شعار</FieldTitle>
                <FieldDescription>زیر نام سالن دیده می‌شود.</FieldDescription>
              </FieldContent>
              <Input aria-labelledby="tagline" defaultValue="زیبایی با خیال راحت" />
            </Field>
            <FieldSeparator>یا</FieldSeparator>
            <FieldSet>
              <FieldLegend variant="label">راه تماس</FieldLegend>
              <Input aria-label="اینستاگرام" dir="ltr" placeholder="@mahtab" />
            </FieldSet>
            <FieldSeparator />
          </FieldGroup>
        </FieldSet>
      </Sample>
    </>
  )
}
