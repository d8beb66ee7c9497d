import { fireEvent, render, screen } from '@testing-library/react'
import { toast } from 'sonner'
import { expect, test } from 'vitest'
import { useToasterWanted } from '@/core/toast'
import { Toaster } from './toaster'

test('a toast fired before the notifier has a host shows once the first key has fetched one', async () => {
  useToasterWanted.setState(false)
  render(<Toaster />)
  const id = toast('نوبت ثبت شد.')
  expect(screen.queryByRole('region')).toBeNull()

  fireEvent.keyDown(document.body, { key: 'a' })
  await screen.findByText('نوبت ثبت شد.', undefined, { timeout: 4000 })
  toast.dismiss(id)
})
