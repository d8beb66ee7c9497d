/*
 * Checks that a confirm sheet runs its action once at a time, cannot be left while it runs, and no
 * longer confirms once it is closing. The last test covers the sheet for unsaved changes, which
 * must close before it discards.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { ConfirmSheet } from './confirm-sheet'
import { UnsavedChangesSheet } from './unsaved-changes-sheet'

test('a running action starts once and nothing closes the sheet until it ends', async () => {
  // Replaced by the promise's `resolve` once the action starts, so the test decides when it ends.
  let finish = () => {}
  const onConfirm = vi.fn(() => new Promise<void>((resolve) => (finish = resolve)))
  const onOpenChange = vi.fn()
  render(<ConfirmSheet open title="حذف شود؟" confirmLabel="حذف" onConfirm={onConfirm} onOpenChange={onOpenChange} />)
  const confirm = screen.getByRole<HTMLButtonElement>('button', { name: 'حذف' })

  // The sheet takes the focus when it opens, so the test waits for that before it focuses the
  // button.
  await vi.waitFor(() => expect(document.activeElement).toBe(screen.getByRole('dialog')))
  // Both presses fall within one `act`, before the button is drawn busy, so a guard that relied on
  // rendered state alone would let the second through.
  act(() => {
    confirm.focus()
    confirm.click()
    confirm.click()
    screen.getByRole('button', { name: 'انصراف' }).click()
  })
  fireEvent.keyDown(document.body, { key: 'Escape' })
  expect(onConfirm).toHaveBeenCalledOnce()
  expect(confirm.getAttribute('aria-disabled')).toBe('true')
  expect(screen.queryByRole('button', { name: 'بستن' })).toBeNull()

  await act(async () => finish())
  expect(document.activeElement).toBe(confirm)
  expect(onOpenChange).not.toHaveBeenCalled()
  // The same key that was ignored during the action closes the sheet now.
  fireEvent.keyDown(document.body, { key: 'Escape' })
  expect(onOpenChange).toHaveBeenCalledExactlyOnceWith(false)
})

test('a closing sheet keeps its words and no longer confirms', () => {
  const props = { confirmLabel: 'حذف', onConfirm: vi.fn(), onOpenChange: () => {} }
  const { rerender } = render(<ConfirmSheet {...props} open title="نگار حذف شود؟" />)
  // The sheet stays in the page for as long as its closing animation runs.
  Object.assign(screen.getByRole('dialog'), { getAnimations: () => [{ finished: new Promise(() => {}) }] })
  // The empty title stands for a caller that has already cleared its data.
  rerender(<ConfirmSheet {...props} open={false} title="" />)
  expect(screen.queryByText('نگار حذف شود؟')).not.toBeNull()
  fireEvent.click(screen.getByText('حذف'))
  expect(props.onConfirm).not.toHaveBeenCalled()
})

test('discarding closes the question before it discards', async () => {
  const calls: unknown[] = []
  render(<UnsavedChangesSheet open onOpenChange={(open) => calls.push(open)} onDiscard={() => calls.push('discard')} />)
  await act(async () => screen.getByText('خروج بدون ذخیره').click())
  expect(calls).toEqual([false, 'discard'])
})
