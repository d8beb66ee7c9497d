/*
 * Pins the Persian wording that a credit form leads to. Each case overrides a few values of one
 * complete form, builds the preview credit from it and compares the benefit sentence and the
 * ticket's stub, so the two texts are checked against each other. Further tests cover the
 * conditions and the reading of expiry dates.
 */
import { expect, test } from 'vitest'
import { formatJalaliDay, getStubValue } from './credit-labels'
import { buildCreditPreview, type CreditFormValues } from './credit-wording'

/**
 * Only `s1` has a name, so any other service id, such as `gone`, brings out the fallback wording.
 */
const lookup = { serviceName: (id: string) => (id === 's1' ? 'کوتاهی' : undefined), categoryName: () => 'مو' }

/**
 * The base form carries a maximum discount while `hasCap` is off, so a cap that leaked into the
 * wording would show up in the cases that leave `hasCap` alone.
 */
const preview = (values: Partial<CreditFormValues>) =>
  buildCreditPreview(
    {
      kind: 'voucher',
      valueType: 'percentage',
      amount: 50_000,
      percentage: 20,
      hasCap: false,
      maxDiscount: 1_200_000,
      applyTarget: 'order',
      applyServiceId: 's1',
      applyCategoryId: 'c1',
      minOrderAmount: 0,
      requiredServiceId: '',
      requiredCategoryId: '',
      allowedWeekdays: [],
      title: '',
      description: '',
      ...values,
    },
    lookup,
  )

test.each<[Partial<CreditFormValues>, string, string]>([
  [{ hasCap: true }, '۲۰٪ تخفیف کل سفارش تا سقف ۱,۲۰۰,۰۰۰ تومان', '۲۰٪ تا ۱٫۲ میلیون تومان'],
  [{ percentage: 100 }, '۱۰۰٪ تخفیف کل سفارش', '۱۰۰٪'],
  [{ percentage: 100, applyTarget: 'service' }, '«کوتاهی» رایگان', 'رایگان'],
  [{ applyTarget: 'category' }, '۲۰٪ تخفیف روی ارزان‌ترین خدمت دسته «مو»', '۲۰٪'],
  [{ percentage: 0 }, 'درصد تخفیف را وارد کنید', '— درصد'],
  [{ valueType: 'fixed', amount: 1250 }, '۱,۲۵۰ تومان تخفیف روی کل سفارش', '۱,۲۵۰ تومان'],
  [
    { valueType: 'fixed', amount: 2_000_000, applyTarget: 'service', applyServiceId: 'gone' },
    '۲,۰۰۰,۰۰۰ تومان تخفیف روی خدمت انتخاب‌شده',
    '۲ میلیون تومان',
  ],
  [{ kind: 'wallet', applyTarget: 'service' }, '۵۰,۰۰۰ تومان به کیف اعتبار', '۵۰ هزار تومان'],
])('%j reads "%s" beside the stub "%s"', (values, benefit, stub) => {
  const credit = preview(values)
  // The stub's parts are joined in property order, so the value must come before the unit. A unit
  // key holding undefined would leave a trailing space and fail the case.
  expect([credit.benefitLabel, Object.values(getStubValue(credit)).join(' ')]).toEqual([benefit, stub])
})

test('conditions are listed in a fixed order, and every day of the week is none', () => {
  // The days are given as Friday, then Saturday; the expected label starts with Saturday, which
  // proves that the order of picking does not matter.
  const conditions = { minOrderAmount: 500_000, requiredServiceId: 's1', allowedWeekdays: ['6', '0'] }
  expect(preview(conditions).conditionLabels).toEqual([
    'سفارش حداقل ۵۰۰,۰۰۰ تومان',
    'با نوبت «کوتاهی»',
    'فقط شنبه، جمعه',
  ])
  expect(preview({ ...conditions, kind: 'wallet' }).conditionLabels).toEqual([])
  expect(preview({ allowedWeekdays: [...'0123456'] }).conditionLabels).toEqual([])
})

test('an unreadable expiry is no day, not today', () => {
  // The wire text holds a Jalali date: month 05 of 1405 is Mordad, hence the tenth of Mordad.
  const texts = ['1405-05-10T23:59:59.000Z', 'soon', null]
  expect(texts.map((text) => formatJalaliDay(text))).toEqual(['۱۰ مرداد ۱۴۰۵', null, null])
})
