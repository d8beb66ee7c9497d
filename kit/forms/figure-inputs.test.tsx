/*
 * Drives the numeric, mobile and price inputs with change and paste events, then compares what
 * they report or show. Digits go in as Persian, Arabic or Latin. Reports carry Latin digits or a
 * number, while the price field shows grouped Persian digits.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { type ComponentProps, useState } from 'react'
import { describe, expect, test, vi } from 'vitest'
import { MobileInput } from './mobile-input'
import { NumericInput, NumericInputField } from './numeric-input'
import { PriceInput, PriceInputField } from './price-input'

const field = () => screen.getByRole<HTMLInputElement>('textbox')
const enter = (value: string) => fireEvent.change(field(), { target: { value } })
/**
 * Follows `aria-describedby` to the texts it names, in its order, and joins them with a bar. A
 * field without descriptions gives an empty string.
 */
const description = () =>
  (field().getAttribute('aria-describedby') ?? '')
    .split(' ')
    .map((id) => document.getElementById(id)?.textContent)
    .join('|')

describe('NumericInput', () => {
  // An undefined report means that `onChange` was not called: unfit text is refused whole, so `1
  // 2` does not become 12. A lone minus passes, since it is the start of a negative number. A
  // `maxLength` of 4 cuts to four digits, and 0 sets no limit.
  test.each([
    ['۱٢3', {}, '123'],
    ['1 2', {}, undefined],
    ['1,2', {}, undefined],
    ['12.5', {}, undefined],
    ['۱۲.۵', { allowDecimal: true }, '12.5'],
    ['-1', {}, undefined],
    ['-', { allowNegative: true }, '-'],
    ['1-2', { allowNegative: true }, undefined],
    ['123456', { maxLength: 4 }, '1234'],
    ['123456', { maxLength: 0 }, '123456'],
  ])('%s with %o reports %s', (typed, options, reported) => {
    const onChange = vi.fn()
    render(<NumericInput onChange={onChange} {...options} />)
    enter(typed)
    expect(onChange.mock.lastCall?.[0]).toBe(reported)
  })
})

// The country code turns into a leading 0, and spaces, dashes and invisible direction marks drop
// out. The number starting with 021 is not reported.
test.each([
  ['+98 912 345-6789', '09123456789'],
  ['\u202a۰۹۱۲ ۳۴۵ ۶۷۸۹\u202c', '09123456789'],
  ['021 8888 0000', undefined],
])('a mobile number pasted as %j is taken as %s', (pasted, taken) => {
  const onChange = vi.fn()
  render(<MobileInput onChange={onChange} />)
  fireEvent.paste(field(), { clipboardData: { getData: () => pasted } })
  expect(onChange.mock.lastCall?.[0]).toBe(taken)
})

test('the form fields report a text and an amount under their names', () => {
  const onChange = vi.fn()
  const { rerender } = render(<NumericInputField name="minutes" value={0} onChange={onChange} />)
  expect(field().value).toBe('0')
  enter('۴۲')
  rerender(<PriceInputField name="price" onChange={onChange} />)
  enter('۱,۵۰۰,۰۰۰')
  enter('')
  // The numeric field reports text and the price field a number, with 0 for an emptied price.
  expect(onChange.mock.calls.map(([event]) => event.target)).toEqual([
    { name: 'minutes', value: '42' },
    { name: 'price', value: 1500000 },
    { name: 'price', value: 0 },
  ])
})

describe('PriceInput', () => {
  // These two owners store what is reported and hand it back, one as text and one as a number, so
  // the field must cope with its own report returning as a prop.
  function OwnedText(props: ComponentProps<typeof PriceInput>) {
    const [value, setValue] = useState('')
    return <PriceInput value={value} onChange={setValue} {...props} />
  }
  function OwnedNumber() {
    const [value, setValue] = useState(0)
    return <PriceInputField value={value} onChange={(event) => setValue(event.target.value)} />
  }

  // A fraction is cut off, and zero or null empties the field. A negative amount or NaN is
  // ignored, so the earlier 8000 stays.
  test.each([
    [12.7, '۱۲'],
    ['1,500,000', '۱,۵۰۰,۰۰۰'],
    ['0', ''],
    [null, ''],
    [-5, '۸,۰۰۰'],
    [Number.NaN, '۸,۰۰۰'],
  ])('handed %s in place of 8000 shows "%s"', (value, shown) => {
    render(<PriceInput value={8000} />).rerender(<PriceInput value={value} />)
    expect(field().value).toBe(shown)
  })

  describe.each([OwnedText, OwnedNumber])('with an owner that hands the value back (%#)', (Owned) => {
    // The 22-digit amount is more than a number can hold exactly, yet it must stay digit for digit
    // even with the owner that stores numbers.
    test.each([
      ['۱۲x۳٤5', '۱۲,۳۴۵'],
      ['100,000.5', '۱۰۰,۰۰۰'],
      ['۱۲۵۰٫۰۰ تومان', '۱,۲۵۰'],
      ['1.500.000', '۱,۵۰۰,۰۰۰'],
      ['007', '۷'],
      ['0', ''],
      ['1234567890123456789012', '۱,۲۳۴,۵۶۷,۸۹۰,۱۲۳,۴۵۶,۷۸۹,۰۱۲'],
    ])('%s ends as "%s"', (typed, shown) => {
      render(<Owned />)
      enter(typed)
      expect(field().value).toBe(shown)
    })
  })

  test('asks about amounts below 1000 and reports each of them once', () => {
    const onLowAmountHint = vi.fn()
    render(<OwnedText onLowAmountHint={onLowAmountHint} />)
    // The second 5 brings no new report although 5000 came between, so the field has to remember
    // more than the last amount.
    for (const typed of ['5', '5000', '5', '999']) enter(typed)
    expect(description()).toBe('۹۹۹ تومان؟ مبلغ کامل را بنویسید.')
    expect(onLowAmountHint.mock.calls).toEqual([[5], [999]])
    enter('1000')
    expect(description()).toBe('هزار تومان')
    // An amount this large has no description in words.
    enter('1000000000000')
    expect(description()).toBe('')
  })

  test('an error takes the place of the hint, and the words stay', () => {
    render(<PriceInput value={5} error="کم است" />)
    expect(description()).toBe('کم است|پنج تومان')
    expect(field().getAttribute('aria-invalid')).toBe('true')
    expect(screen.queryByRole('button')).toBeNull()
  })
})
