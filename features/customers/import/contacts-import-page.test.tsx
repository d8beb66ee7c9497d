/*
 * Tests the contacts import page against a fake server and a fake phone plugin: asking for
 * permission to read the address book, a share that replaces an earlier one, and a result in which
 * the server refuses contacts. Contacts come in through the plugin or as a pending share announced
 * by an event. By default the check for known numbers answers with no marks, and tests that need
 * others set them.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { toast } from 'sonner'
import { beforeEach, expect, test, vi } from 'vitest'
import { addressBook, strangersPhones } from '@/testing/address-book'
import { fakeServer, holdRequests } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { SHARED_CONTACT_EVENT, setPendingSharedContacts, takePendingSharedContacts } from '../shared-contacts'
import { parseVCards } from '../vcard'
import { ContactsImportPage } from './contacts-import-page'

/**
 * Hoisted because vi.mock is moved to the top of the module, and its factory needs this object
 * before ordinary constants exist.
 */
const phoneApp = vi.hoisted(() => ({
  getInfo: async () => ({ versionCode: 2 }),
  contactsPermission: vi.fn(async () => ({ permission: 'prompt' })),
  requestContactsPermission: vi.fn(),
  readContacts: vi.fn(),
  openSettings: vi.fn(),
}))
vi.mock('@/device/native-plugins', () => ({ VorlaApp: phoneApp }))

const CHECK = 'POST /customers/workspaces/w1/import/check'
const IMPORT = 'POST /customers/workspaces/w1/import'

/**
 * Waits for the button, so a press can directly follow the step that makes it appear.
 */
const press = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }))
const rowsMarked = (mark: string) => screen.queryAllByText(mark).length

/**
 * The contacts are stored before the event goes out, since the event itself carries none.
 */
function share(phones: string[]) {
  setPendingSharedContacts(parseVCards(addressBook(phones)))
  act(() => void window.dispatchEvent(new Event(SHARED_CONTACT_EVENT)))
}

async function selectAll() {
  // Until the check is over the select-all box is disabled, and the selection could not be made.
  await expect.poll(() => screen.getByRole('list').getAttribute('aria-busy')).toBe('false')
  fireEvent.click(screen.getByRole('checkbox', { name: /انتخاب همه/ }))
}

beforeEach(() => {
  signInAs()
  fakeServer().answer(CHECK, {})
})

test('the phone app reads its address book once the permission is given, and leads to the settings until then', async () => {
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
  phoneApp.requestContactsPermission.mockResolvedValueOnce({ permission: 'denied' })
  render(<ContactsImportPage />)

  await press('خواندن مخاطبین گوشی')
  await press('باز کردن تنظیمات گوشی')
  expect(screen.getByRole('alert').textContent).toContain('اجازهٔ دیدن مخاطبین را ندارد')
  await expect.poll(() => phoneApp.openSettings.mock.calls).toEqual([[{ target: 'app' }]])
  // A refusal must stop the flow before the address book is touched.
  expect(phoneApp.readContacts).not.toHaveBeenCalled()

  phoneApp.requestContactsPermission.mockResolvedValueOnce({ permission: 'granted' })
  phoneApp.readContacts.mockResolvedValueOnce({ vcard: addressBook(strangersPhones(2)) })
  await press('خواندن مخاطبین گوشی')
  await screen.findByText('2 مخاطب با شمارهٔ موبایل پیدا شد.')
  // Back at the start, the earlier refusal must have left no trace: the settings button is gone.
  await press('بازگشت')
  expect(screen.queryByRole('button', { name: 'باز کردن تنظیمات گوشی' })).toBeNull()
})

test('a newer share replaces the list, and the late check of the older one changes nothing', async () => {
  // Holds both checks open, so that the test decides when each is answered.
  const answerCheck = holdRequests(CHECK)
  const [first = '', second = ''] = strangersPhones(2)
  setPendingSharedContacts(parseVCards(addressBook([first])))
  render(<ContactsImportPage />)
  screen.getByText('1 مخاطب با شمارهٔ موبایل پیدا شد.')
  // The page has to empty the pending share when it takes it, or the same contacts would be
  // offered again.
  expect(takePendingSharedContacts()).toBeNull()

  share([first, second])
  // This answer belongs to the replaced list. Applied to the new one, it would mark the first
  // phone as a customer and fail the last expectation.
  answerCheck({ phones: [first] }, { existing: [first] })
  // The second phone is both existing and deleted, and only the deleted mark is expected to show.
  answerCheck({ phones: [first, second] }, { existing: [second], deleted: [second] })

  await screen.findByText('قبلاً حذف شده است')
  expect(rowsMarked('از قبل مشتری شماست')).toBe(0)
})

test('contacts that the server refused are counted as such, and not marked as customers', async () => {
  const [warned, succeeded] = [vi.spyOn(toast, 'warning'), vi.spyOn(toast, 'success')]
  const server = fakeServer()
  const phones = strangersPhones(3)
  // The check for this share fails, so selectAll gets through only if a failed check also ends the
  // busy state and leaves the rows selectable.
  server.cut(CHECK, { times: 1 })
  render(<ContactsImportPage />)
  share(phones)
  await selectAll()

  // Three are sent, one exists and two are invalid, which leaves none added: hence a warning that
  // starts with 2, and no success toast.
  server.answer(IMPORT, { existing: 1, invalid: 2 })
  // The check now knows one of the three phones. The two refused ones must stay unmarked, so one
  // mark is expected and not three.
  server.answer(CHECK, { existing: phones.slice(0, 1) })
  await press('افزودن 3 مشتری')

  await expect.poll(() => warned.mock.lastCall?.[0]).toMatch(/^2 مخاطب پذیرفته نشد/)
  await expect.poll(() => rowsMarked('از قبل مشتری شماست')).toBe(1)
  expect(succeeded).not.toHaveBeenCalled()
})
