/*
 * Checks that a busy button keeps the focus while a click on it triggers nothing.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { Button } from './button'

test('a busy button can hold the focus, and neither acts nor submits', () => {
  const act = vi.fn()
  // One mock serves both handlers, so a single assertion covers the click and the submit.
  render(
    <form onSubmit={act}>
      <Button type="submit" busy disabled onClick={act}>
        ثبت
      </Button>
    </form>,
  )
  const button = screen.getByRole('button', { name: 'ثبت', busy: true })
  button.focus()
  fireEvent.click(button)
  expect(document.activeElement).toBe(button)
  expect(act).not.toHaveBeenCalled()
})
