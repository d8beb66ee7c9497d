/*
 * Runs the toaster against the real Sonner. Both the wanted flag and Sonner's list of toasts
 * outlive a test, so each test sets the flag before it renders and dismisses its toasts at the
 * end.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { toast } from 'sonner'
import { expect, test } from 'vitest'
import { globalToastId, useToasterWanted } from '@/core/toast'
import { Toaster } from './toaster'

test('a toast fired before Sonner has a host shows once the first key has fetched one', async () => {
  useToasterWanted.setState(false)
  render(<Toaster />)
  const id = toast('نوبت ثبت شد.')
  expect(screen.queryByRole('region')).toBeNull()

  fireEvent.keyDown(document.body, { key: 'a' })
  await screen.findByText('نوبت ثبت شد.', undefined, { timeout: 4000 })
  toast.dismiss(id)
})

test("an error text shows once: the newest stays, and the global handler's gives way to a screen's", async () => {
  useToasterWanted.setState(true)
  render(<Toaster />)
  await screen.findByRole('region', undefined, { timeout: 4000 })
  // Without an end to their duration, only the removal of twins can take these toasts away.
  const say = (text: string, id = globalToastId(text)) => toast.error(text, { id, duration: Number.POSITIVE_INFINITY })
  say('انجام نشد.', 'first tap')
  // The second text has no twin, so its global toast stays.
  const kept = [say('انجام نشد.', 'screen'), say('ذخیره نشد.')]
  say('انجام نشد.')
  await waitFor(() => expect(toast.getToasts().map(({ id }) => id)).toEqual(kept))
  toast.dismiss()
})
