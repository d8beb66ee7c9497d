/*
 * Checks the width of the progress bar and which of its states a step draws.
 */
import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { SetupChecklist, SetupChecklistItem } from './setup-checklist'

// 0 of 0 must not become NaN, and 6 of 5, which is 120 percent, must stop at a full bar.
test.each([
  [0, 0, '0%'],
  [2, 5, '40%'],
  [6, 5, '100%'],
])('%i of %i steps fill %s of the bar', (done, total, width) => {
  render(<SetupChecklist title="راه‌اندازی" done={done} total={total} />)
  expect(screen.getByRole('progressbar').querySelector('div')?.style.width).toBe(width)
})

test('a finished step is drawn finished, even when it is the open one', () => {
  render(<SetupChecklistItem title="خدمات" description="یک خدمت بسازید." done open />)
  const step = screen.getByRole('listitem')
  expect(step.textContent).toBe('خدمات (انجام شد)')
  expect(step.hasAttribute('aria-current')).toBe(false)
})
