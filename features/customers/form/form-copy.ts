/*
 * Persian wording for the customer form: its labels and notices, the hints about a phone number
 * already taken, and the messages of the validation rules.
 */
import { TAKEN_PHONE_COPY } from '@/core/shared-copy'

export const FORM_COPY = {
  firstName: 'نام',
  lastName: 'نام خانوادگی',
  phonePlaceholder: '۰۹',
  isActive: 'مشتری فعال است',
  create: 'ثبت مشتری',
  save: 'ذخیرهٔ تغییرات',
  created: 'مشتری ثبت شد',
  saved: 'تغییرات ذخیره شد',
  notFound: 'این مشتری پیدا نشد. دوباره امتحان کنید.',
  pickContact: 'انتخاب از مخاطبین گوشی',
  contactWithoutPhone: 'این مخاطب شمارهٔ موبایل ندارد.',
}

/**
 * The `deleted` and `unnamed` texts that the conflict hint uses come from the spread.
 */
export const CONFLICT_COPY = {
  ...TAKEN_PHONE_COPY,
  // NamedSentence is given this function itself, not a finished sentence.
  named: (name: string) => `این شماره برای مشتری ${name} ثبت شده است.`,
  open: 'دیدن مشتری',
}

/**
 * The numbers in these texts repeat the limits in customerSchema, such as 2 and 50 for names, so
 * both must change together.
 */
export const CUSTOMER_RULE_COPY = {
  firstNameShort: 'نام باید حداقل ۲ کاراکتر باشد',
  firstNameLong: 'نام نباید بیشتر از ۵۰ کاراکتر باشد',
  lastNameShort: 'نام خانوادگی باید حداقل ۲ کاراکتر باشد',
  lastNameLong: 'نام خانوادگی نباید بیشتر از ۵۰ کاراکتر باشد',
  email: 'ایمیل را مثل name@example.com بنویسید.',
  birthDateUnreadable: 'تاریخ تولد درست نیست.',
  birthDateRange: 'تاریخ تولد باید بین ۱۳۰۰ و امروز باشد',
  notesLong: 'یادداشت نباید بیشتر از ۱۰۰۰ کاراکتر باشد',
}
