/*
 * Checks the rendered text of amounts and counts. `textContent` knows no layout, so the unit
 * follows its figure without a space.
 */
import { render } from '@testing-library/react'
import { expect, test } from 'vitest'
import { Amount, type AmountProps } from './amount'
import { CountBadge } from './count-badge'

// A given sign beats the value's own, and an empty value drops both sign and unit.
test.each<[AmountProps, string]>([
  [{ value: -2500 }, '\u200e−۲٬۵۰۰تومان'],
  [{ value: -2500, sign: 'plus', unit: null }, '\u200e+۲٬۵۰۰'],
  [{ value: '1500000', short: true }, '۱٫۵ میلیونتومان'],
  [{ value: 0, unit: '' }, '۰'],
  [{ value: '', sign: 'minus' }, '—'],
])('the amount %j reads %s', (props, text) => expect(render(<Amount {...props} />).container.textContent).toBe(text))

test.each([
  [99, '۹۹'],
  [100, '۹۹+'],
  [0, ''],
  [-3, ''],
  [Number.NaN, ''],
])('the count %d reads "%s"', (count, text) =>
  expect(render(<CountBadge count={count} />).container.textContent).toBe(text),
)
