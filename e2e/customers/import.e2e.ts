/*
 * Drives the contact import page in a browser, from picking a vCard file to the customers it adds.
 * The tests share one panel, whose control side can hold, fail or count requests to the server.
 * The usual path is pickFile, then selectAll, then the add button, whose label carries the number
 * of selected contacts and so doubles as a check. A fault has to be set before the tap that sends
 * the request it is meant for.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { CUSTOMERS, SAMPLE } from '@/server/seed/sample'
import { addressBook, strangersPhones } from '@/testing/address-book'
import { seriousFindings } from '../support/accessibility'
import { ANDROID, DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()

const IMPORT = '/customers/workspaces/:id/import'
const MEGABYTE = 1024 * 1024

const selectAll = (page: Page) => page.getByRole('checkbox', { name: /انتخاب همه/ })
/**
 * A list that is still busy matches nothing, so a count of these rows has to be polled until they
 * have settled.
 */
const rows = (page: Page) => page.locator('main ul[aria-busy=false] > li')

async function pickFile(page: Page, text: string) {
  const folder = mkdtempSync(join(tmpdir(), 'contacts-'))
  // onTestFinished belongs to the running test, so pickFile can be called only from inside one.
  // Every call makes a folder of its own, and a test that picks twice has both removed when it
  // ends.
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const file = join(folder, 'contacts.vcf')
  writeFileSync(file, text)
  // The wait is armed before the click, otherwise the chooser could open with nobody listening.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), button(page, 'انتخاب فایل مخاطبین').click()])
  await chooser.setFiles(file)
}

test.each([PHONE, DESKTOP])('an import that breaks off is finished by a second tap (%j)', async (device) => {
  const page = await panel.open('/customers/import', { ...device, as: SAMPLE.staff })
  // Writes the stored number in its international form: 09121110001 would become +98 9121110001.
  // The rows are marked as customers only if both spellings count as one number.
  const known = [CUSTOMERS.regular, CUSTOMERS.inactive, CUSTOMERS.blocked].map(({ phone }) => `+98 ${phone.slice(1)}`)
  // The 3 known and 237 new mobiles make the 240 found. The ten landlines are the 10 set aside,
  // counted one by one although the number is the same.
  await pickFile(page, addressBook([...known, ...strangersPhones(237), ...Array(10).fill('021-88000000')]))

  await page.getByText('240 مخاطب با شمارهٔ موبایل پیدا شد. 10 مخاطب بدون نام یا بدون موبایل کنار گذاشته شد.').waitFor()
  await expect.poll(() => rows(page).count()).toBe(100)
  expect(await seriousFindings(page)).toEqual([])
  // Rows appear 100 at a time, so 240 need two more taps: 100, 100, 40. With all of them shown,
  // the counts of marked rows cover the whole file.
  await button(page, 'نمایش 100 مخاطب بعدی').click()
  await button(page, 'نمایش 40 مخاطب بعدی').click()
  const marked = rows(page).filter({ hasText: 'از قبل مشتری شماست' })
  await expect.poll(() => marked.getByRole('checkbox', { disabled: true }).count()).toBe(3)

  // The 237 go out in requests of 100, 100 and 37. Failing the third leaves 200 saved and 37 still
  // selected.
  await panel.control.fault({ path: IMPORT, nth: 3, do: 'status', status: 500 })
  await selectAll(page).click()
  await button(page, 'افزودن 237 مشتری').click()
  const interrupted = '200 مشتری اضافه شد و 37 نفر ماندند. دوباره «افزودن» را بزنید.'
  await expect.poll(() => toastsOf(page)).toEqual([interrupted, expect.any(String)])
  expect(await marked.count()).toBe(203)

  await button(page, 'افزودن 37 مشتری').click()
  await expect.poll(() => toastsOf(page)).toContain('37 مشتری اضافه شد')
  await expect.poll(() => addressOf(page)).toBe('/customers/')
  // Three requests from the first tap and one from the second, which sends only what was left.
  expect(await panel.control.requests(`POST ${IMPORT}`)).toHaveLength(4)
  await page.getByText('۲۶۷ مشتری').waitFor()
})

test('a search selects only its matches, and leaving with a selection asks first', async () => {
  const page = await panel.open('/customers/import', PHONE)
  const history = await watchHistory(page)
  const unsafeName = '<img src=x onerror=alert(1)>'
  const book = addressBook([...strangersPhones(25), CUSTOMERS.deleted.phone])
  // This last card has no END:VCARD, yet its row is expected too. The name must come out as plain
  // text, since getByText would not find it if it became an element.
  await pickFile(page, `${book}BEGIN:VCARD\nFN:${unsafeName}\nTEL:09361112233`)
  await rows(page).getByText('قبلاً حذف شده است').waitFor()
  await rows(page).getByText(unsafeName).click()

  await page.getByLabel('جست‌وجوی مخاطب').fill('کسی')
  await page.getByText('مخاطبی با «کسی» پیدا نشد.').waitFor()
  await page.getByLabel('جست‌وجوی مخاطب').fill('۳۵۰۰۰۰۰۲')
  // Takes the matches of the search, not all 27 contacts in the file.
  await selectAll(page).click()
  await button(page, 'افزودن 6 مشتری').waitFor()

  await history.back()
  await page.getByText('6 مخاطبی که انتخاب کرده‌اید به مشتری‌ها اضافه نمی‌شوند.').waitFor()
  await button(page, 'خروج از صفحه').click()
  await expect.poll(() => addressOf(page)).not.toContain('import')
  expect(await panel.control.requests(`POST ${IMPORT}`)).toEqual([])
})

test('whoever leaves during the import is not asked, and is not pulled back when it ends', async () => {
  const page = await panel.open('/customers/import')
  await pickFile(page, addressBook(strangersPhones(2)))
  const slowServer = await panel.control.fault({ path: IMPORT, do: 'hold' })
  await selectAll(page).click()
  await button(page, 'افزودن 2 مشتری').click()
  await button(page, 'در حال افزودن مشتری‌ها…').waitFor()

  await page.locator('a[href^="/calendar"]:visible').first().click()
  await expect.poll(() => addressOf(page)).toContain('/calendar')
  // The import page has to be gone before the held answer is released, or the test would not show
  // what happens after leaving.
  await page.getByLabel('جست‌وجوی مخاطب').waitFor({ state: 'detached' })
  await slowServer.clear()
  await expect.poll(() => toastsOf(page)).toEqual(['2 مشتری اضافه شد'])
  // Read after the toast, because an import that ends with its page still open leads to the
  // customer list.
  expect(addressOf(page)).toContain('/calendar')
})

test('a lost network is told, and a change of business neither redirects an import nor keeps its list', async () => {
  const page = await panel.open('/customers/import')
  await pickFile(page, addressBook(strangersPhones(120)))
  await selectAll(page).click()
  const outage = await panel.control.fault({ path: IMPORT, do: 'cut-after', times: 'always' })
  await button(page, 'افزودن 120 مشتری').click()
  await expect.poll(() => toastsOf(page)).toEqual(['اینترنت وصل نیست. دوباره امتحان کنید.'])
  await outage.clear()

  const slowServer = await panel.control.fault({ path: IMPORT, do: 'hold' })
  await button(page, 'افزودن 120 مشتری').click()
  await page.getByRole('button', { name: 'تغییر مجموعه' }).click()
  await page.getByText(SAMPLE.businessB.name).click()
  await button(page, 'انتخاب فایل مخاطبین').waitFor()
  await slowServer.clear()
  await expect.poll(() => toastsOf(page)).toContain('120 مشتری اضافه شد')

  await pickFile(page, addressBook(strangersPhones(120)))
  await selectAll(page).click()
  await button(page, 'افزودن 120 مشتری').click()
  // Business B starts with one customer, so 121 means that the held import went to the business it
  // was started in.
  await page.getByText('۱۲۱ مشتری').waitFor()
})

test("the guide opens on the user's kind of phone, and a wrong file is explained", async () => {
  const page = await panel.open('/customers/import', ANDROID)
  await page.getByRole('tab', { name: 'سایر اندرویدها', selected: true }).waitFor()
  for (const tab of await page.getByRole('tab').all()) {
    await tab.click()
    await expect.poll(() => page.locator('video').count()).toBe(1)
    for (const file of ['src', 'poster']) {
      expect((await page.request.get(`${await page.locator('video').getAttribute(file)}`)).status()).toBe(200)
    }
  }

  // No reload between the three picks. One byte over 50 MB is reported as 51: the size is rounded
  // up, so the message does not call a refused file 50 MB.
  for (const [text, error] of [
    ['name,phone', 'این فایل مخاطبین نیست.'],
    [addressBook(['02188000000']), 'در این فایل مخاطبی با نام و شمارهٔ موبایل پیدا نشد.'],
    ['x'.repeat(50 * MEGABYTE + 1), 'این فایل 51 مگابایت است. فایلی تا 50 مگابایت انتخاب کنید.'],
  ] as const) {
    await pickFile(page, text)
    await page.getByRole('alert').getByText(error).waitFor()
  }
  expect(await seriousFindings(page)).toEqual([])
})

test('the page keeps taking turns while it reads 50 MB of contacts with photos', async () => {
  const page = await panel.open('/customers/import', PHONE)
  // Counted in bytes between two turns of the event loop, so that a busy machine cannot change the result.
  const work = await page.evaluateHandle(() => {
    // evaluateHandle gives back a live reference to this object, so the counters read at the end
    // include what is decoded later. The wrapper must be in place before a file is picked.
    const bytes = { total: 0, sinceTurn: 0, mostInOneTurn: 0 }
    const { decode } = TextDecoder.prototype
    TextDecoder.prototype.decode = function (input, options) {
      const size = input?.byteLength ?? 0
      // The first bytes after a reset queue a task that sets the count back to 0. It can run only
      // once the page gives up the thread, so two pieces of 1 MB decoded without a pause count as
      // 2 MB in one turn.
      if (bytes.sinceTurn === 0) void scheduler.postTask(() => (bytes.sinceTurn = 0), { priority: 'user-blocking' })
      bytes.total += size
      bytes.sinceTurn += size
      bytes.mostInOneTurn = Math.max(bytes.mostInOneTurn, bytes.sinceTurn)
      return decode.call(this, input, options)
    }
    return bytes
  })

  const book = addressBook(strangersPhones(2500), { photoBytes: 20_000 })
  // Padding brings the file to exactly 52,428,800 bytes, which is still accepted. The book itself
  // must not be larger, as repeat throws on a negative count.
  await pickFile(page, book + 'x'.repeat(50 * MEGABYTE - Buffer.byteLength(book)))

  await page.getByText('2500 مخاطب با شمارهٔ موبایل پیدا شد.').waitFor({ timeout: 45_000 })
  const { total, mostInOneTurn } = await work.jsonValue()
  // Proves first that the reading went through the wrapper. A tenth of the total then allows about
  // 5 MB between two turns.
  expect(total).toBeGreaterThanOrEqual(50 * MEGABYTE)
  expect(mostInOneTurn).toBeLessThan(total / 10)
})
