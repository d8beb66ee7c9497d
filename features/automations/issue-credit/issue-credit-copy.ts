/*
 * Persian texts for issuing a credit, kept as plain constants, with small functions where a name
 * or number has to go in. The page and form read `ISSUE_COPY` and look up `KIND_COPY` by the
 * draft's kind, the sheets take their titles and options from `TARGET_COPY` and
 * `ISSUE_SHEET_COPY`, and `issueCreditSchema` returns the texts of `ISSUE_RULE_COPY` as field
 * errors. The tables keyed by a union use `satisfies`, so a new kind, value type or target does
 * not compile until it has a text here.
 */
import { toPersianDigits } from '@/core/digits'
import { CREDIT_COPY } from '../credit-copy'
import type { CreditApplyTarget, CreditKind, CreditValueType } from '../customer-credit'

export const ISSUE_COPY = {
  ownerOnly: 'فقط مالک مجموعه می‌تواند اعتبار بدهد.',
  back: 'بازگشت',
  failed: 'اعتبار صادر نشد. دوباره امتحان کنید.',
  customerFailed: 'مشتری باز نشد',
  checkConnection: 'اتصال اینترنت را بررسی کنید و دوباره امتحان کنید.',
  // The form hands this function itself to `NamedSentence` together with the name, so it has to
  // stay a function of the name and not become a finished string.
  intro: (name: string) => `برای ${name}؛ در نوبت بعدی از مبلغ سفارش کم می‌شود.`,
  preview: 'پیش‌نمایش برای مشتری',
  kind: 'نوع اعتبار',
  valueType: 'مقدار تخفیف',
  percentage: 'درصد تخفیف',
  target: 'روی چه چیزی',
  cap: 'سقف تخفیف',
  noCap: 'بدون سقف',
  conditions: 'شرط استفاده',
  conditionCount: (count: number) => `${toPersianDigits(count)} شرط`,
  noCondition: 'بدون شرط',
  expiry: 'تاریخ انقضا',
  noExpiry: 'بدون انقضا',
  message: 'پیام برای مشتری',
  notTexted: ' · پیامک برای مشتری نرفت',
}

/**
 * `satisfies` checks that each `CreditKind` has an entry but keeps the exact shape, so
 * `KIND_COPY[values.kind].issued` is still typed as a string and not as part of a bare `object`.
 */
export const KIND_COPY = {
  voucher: {
    label: 'کارت اعتبار',
    description: 'یک‌بار روی یک نوبت استفاده می‌شود؛ مازاد مبلغ ثابت می‌سوزد.',
    amount: 'مبلغ تخفیف',
    submit: 'صدور کارت اعتبار',
    issued: 'کارت اعتبار صادر شد',
  },
  wallet: {
    label: CREDIT_COPY.wallet,
    description: 'به موجودی مشتری اضافه می‌شود و در هر نوبت تا سقف موجودی خرج می‌شود.',
    amount: 'مبلغ',
    submit: 'افزودن به کیف اعتبار',
    issued: 'به کیف اعتبار اضافه شد',
  },
} satisfies Record<CreditKind, object>

export const VALUE_TYPE_LABELS = { fixed: 'مبلغ ثابت', percentage: 'درصد' } satisfies Record<CreditValueType, string>

/**
 * The target sheet turns these entries into its options with `Object.entries`: the key becomes the
 * picked value, `label` and `description` are spread in as they are, and the order here is the
 * order on screen.
 */
export const TARGET_COPY = {
  order: { label: 'کل سفارش', description: 'از جمع کل سفارش کم می‌شود.' },
  service: { label: 'یک خدمت', description: 'فقط روی یک واحد از این خدمت اعمال می‌شود.' },
  category: { label: 'یک دسته', description: 'روی ارزان‌ترین خدمتِ این دسته در سفارش اعمال می‌شود.' },
} satisfies Record<CreditApplyTarget, object>

export const ISSUE_SHEET_COPY = {
  target: 'روی چه چیزی کم شود',
  targetHelp: 'کل سفارش، یک خدمت مشخص یا ارزان‌ترین خدمت یک دسته.',
  whichService: 'کدام خدمت',
  whichCategory: 'کدام دسته',
  capHelp: 'تخفیف درصدی از این مبلغ بیشتر نمی‌شود.',
  expiryHelp: 'بعد از این تاریخ اعتبار دیگر قابل استفاده نیست.',
  // Passed to `presets` as the label of an expiry choice: 7 becomes «۷ روز دیگر».
  inDays: (days: number) => `${toPersianDigits(days)} روز دیگر`,
  conditionsHelp: 'اعتبار فقط وقتی فعال می‌شود که همه شرط‌ها برقرار باشد.',
  minOrder: 'حداقل مبلغ سفارش',
  noMinimum: 'بدون حداقل',
  withService: 'با نوبت این خدمت',
  anyService: 'بدون شرط خدمت',
  withCategory: 'با نوبت خدمات این دسته',
  anyCategory: 'بدون شرط دسته',
  weekdays: 'روزهای مجاز',
  weekdaysHelp: 'هیچ روزی انتخاب نشود یعنی همه روزها.',
  everyDay: 'همه روزها',
  listFailed: 'فهرست باز نشد. این برگه را ببندید و دوباره باز کنید.',
  noServices: 'خدمت فعالی ندارید.',
}

/**
 * The limits are written out in the texts, while the checks use `LEAST_AMOUNT`, `MAX_TITLE` and
 * `MAX_TEXT` in issue-credit-values.ts. Change both together, or the message names another limit
 * than the one applied.
 */
export const ISSUE_RULE_COPY = {
  moneyNotWhole: 'مبلغ باید عدد صحیح باشد',
  percentageNotWhole: 'درصد باید عدد صحیح باشد',
  messageTooLong: 'متن حداکثر ۵۰۰ کاراکتر است',
  amountTooLow: 'مبلغ باید حداقل ۱٬۰۰۰ تومان باشد',
  percentageOutOfRange: 'درصد باید بین ۱ تا ۱۰۰ باشد',
  capTooLow: 'سقف تخفیف باید حداقل ۱٬۰۰۰ تومان باشد',
  noService: 'خدمت را انتخاب کنید',
  noCategory: 'دسته را انتخاب کنید',
  expiryPassed: 'تاریخ انقضا باید امروز یا بعد از آن باشد',
  titleTooLong: 'عنوان حداکثر ۱۲۰ کاراکتر است',
  noteTooLong: 'یادداشت حداکثر ۵۰۰ کاراکتر است',
}
