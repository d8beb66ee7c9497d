/*
 * Checks which parts of the rating summary drop out, by its whole text: everything at a count of
 * 0, the average when it is hidden or null, the histogram when it has four entries and not five,
 * and a subscore without an average.
 */
import { render } from '@testing-library/react'
import { expect, test } from 'vitest'
import { RatingSummary } from './rating-summary'

const subscores = [
  { label: 'نظافت', avg: 4 },
  { label: 'قیمت', avg: null },
]

test.each([
  [{ count: 0 }, ''],
  [{ hideAverage: true }, '۲ نظر'],
  [{ avg: null }, '۲ نظر'],
  [{ histogram: [0, 0, 1, 1] }, '۴٫۵از ۲ نظرنظافت۴٫۰ از ۵'],
])('with %j it reads "%s"', (props, text) => {
  const whole = { avg: 4.5, count: 2, histogram: [0, 0, 0, 1, 1], subscores }
  expect(render(<RatingSummary {...whole} {...props} />).container.textContent).toBe(text)
})
