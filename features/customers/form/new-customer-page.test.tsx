/*
 * Tests how a contact from the phone fills the new customer form, whether it was shared into the
 * app or picked there. Each test runs signed in and as if inside the native app, with the plugins
 * replaced by fixed answers.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { hasDirtyGuard } from '@/shell/base/leave-guards'
import { signInAs } from '@/testing/sign-in-as'
import { SHARED_CONTACT_EVENT, setPendingSharedContact } from '../shared-contacts'
import { NewCustomerPage } from './new-customer-page'

vi.mock('@/device/native-plugins', () => ({
  VorlaApp: {
    getInfo: async () => ({ versionCode: 2 }),
    // N puts the family name first, and the number is in international form: the form must show
    // +989351234567 as 09351234567.
    pickContact: async () => ({ vcard: 'BEGIN:VCARD\nN:سپهری;نیکا\nTEL:+989351234567\nEND:VCARD' }),
  },
  VorlaAuth: { clearTokens: async () => {} },
}))

const field = (label: string) => screen.getByLabelText<HTMLInputElement>(label)
/**
 * A string label has to match in full, so نام does not also find نام خانوادگی.
 */
const shownValues = () => ['نام', 'شمارهٔ موبایل', 'یادداشت'].map((label) => field(label).value)

beforeEach(() => {
  signInAs()
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
})

test('each contact shared into the phone app starts the form afresh, and counts as unsaved', () => {
  setPendingSharedContact({ firstName: 'نیکا', lastName: '', phone: '09351234567' })
  render(<NewCustomerPage />)
  expect(shownValues()).toEqual(['نیکا', '09351234567', ''])
  expect(hasDirtyGuard()).toBe(true)

  // This note belongs to the first contact. It must be gone after the second one, which shows that
  // the form was replaced and not merely refilled.
  fireEvent.change(field('یادداشت'), { target: { value: 'عصرها' } })
  setPendingSharedContact({ firstName: 'درسا', lastName: '', phone: '' })
  act(() => void window.dispatchEvent(new Event(SHARED_CONTACT_EVENT)))
  expect(shownValues()).toEqual(['درسا', '', ''])
})

test('a contact picked on the phone fills the form, and the offer goes', async () => {
  render(<NewCustomerPage />)
  fireEvent.click(await screen.findByText('انتخاب از مخاطبین گوشی'))
  await waitFor(() => expect(shownValues()).toEqual(['نیکا', '09351234567', '']))
  expect(screen.queryByText('انتخاب از مخاطبین گوشی')).toBeNull()
})
