/*
 * Follows two wishes from the chat to what the server keeps: the place of a business and its logo.
 * Each form is first led into a refusal or a step back and then completed. Where something is
 * saved, the test reads the server's store directly, so a message of success alone is not enough
 * to pass.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { onlinePageOf } from '@/server/records/online-pages'
import { SAMPLE } from '@/server/seed/sample'
import { logoFile } from '../public-page/picture-files'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel } from '../support/panel'
import { ask, bubblesOf, composerOf, sidePanelOf } from './chat'

const panel = setUpPanel()
const LOCATION_WISH = 'موقعیت مجموعه را ثبت کن'

/**
 * Reads the store anew at each call, so values taken before and after a change can be compared.
 * The sample business must have an online page.
 */
const stored = () => onlinePageOf(panel.store, SAMPLE.businessA.id)!
const dockOf = (page: Page) => page.locator('[data-slot=dock]')

test('without the permission, one button leads to the map, whose pin is sent and drawn in the thread', async () => {
  const page = await panel.open('/assistant', PHONE)
  // An empty list grants nothing, so the request for the position is refused.
  await page.context().grantPermissions([])
  await ask(page, LOCATION_WISH)
  await button(page, /موقعیت فعلی من/).click()
  await page.getByText('مرورگر اجازهٔ موقعیت ندارد؛ روی نقشه انتخاب کنید.').waitFor()
  // The exact list shows that the button for the current position has gone and two ways on are
  // left.
  await expect
    .poll(() => dockOf(page).getByRole('button').allInnerTexts())
    .toEqual(['انتخاب روی نقشه', 'بدون نقشه می‌نویسم'])
  expect(await seriousFindings(page)).toEqual([])

  // Taken before the map opens, as the state to return to: closing the map must leave no history
  // entry behind and keep the conversation's address.
  const [conversation, history] = [addressOf(page), await watchHistory(page)]
  await button(page, 'انتخاب روی نقشه').click()
  // A trial click waits until the button can be pressed but doesn't press it. The map is then
  // surely open when the next line looks for a button that must be missing.
  await button(page, 'انتخاب این نقطه').click({ trial: true })
  expect(await button(page, 'موقعیت فعلی').count()).toBe(0)
  await button(page, 'انتخاب این نقطه').click()

  await page.getByText('📍 موقعیت انتخاب شد').waitFor()
  await page.locator('[data-slot=chat-thread] .leaflet-marker-icon').waitFor()
  // The picker went with its dock, in the middle of closing.
  expect(await history.overlayEntries()).toBe(0)
  expect(addressOf(page)).toBe(conversation)
})

test('in the side panel, Escape steps back without closing it, and the device’s position reaches the page', async () => {
  const page = await panel.open('/settings')
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ latitude: 29.6103, longitude: 52.5311, accuracy: 30 })
  await button(page, /از راهنما بپرس/).click()
  await ask(page, LOCATION_WISH)
  await button(page, /موقعیت فعلی من/).click()
  await page.getByText('موقعیت پیدا شد · دقت حدود ۳۰ متر').waitFor()

  // The first Escape goes from the found position back to the choice, the second from the choice
  // to the composer. The form is only put off, and the back button brings it up again.
  await page.keyboard.press('Escape')
  await button(page, /موقعیت فعلی من/).waitFor()
  await page.keyboard.press('Escape')
  await composerOf(page).waitFor()
  await button(sidePanelOf(page), 'بازگشت').click()

  await button(page, /موقعیت فعلی من/).click()
  await button(page, 'ارسال').click()
  await page.getByText('موقعیت ثبت شد و مشتری‌ها').waitFor()
  // The coordinates must arrive exactly as the device gave them, without rounding.
  expect(stored()).toMatchObject({ latitude: 29.6103, longitude: 52.5311 })
})

test('a logo is announced only once it is stored, and then stands on the brand page', async () => {
  const page = await panel.open('/assistant')
  const oldLogo = stored().logo
  await ask(page, 'لوگو را عوض کن')
  const picker = dockOf(page).locator('input[type=file]')
  const logo = await logoFile(page)

  // Made in the page: Playwright takes many seconds to hand one megabytes.
  await picker.evaluate((input: HTMLInputElement) => {
    const picked = new DataTransfer()
    // 11,000,000 bytes is over ten megabytes even when a megabyte is counted as 1,048,576 bytes,
    // which makes 10,485,760 the limit.
    picked.items.add(new File([new Uint8Array(11_000_000)], 'large.png', { type: 'image/png' }))
    input.files = picked.files
    // Setting the files from a script fires no event, so the change is announced by hand, and
    // bubbles to reach listeners further up.
    input.dispatchEvent(new Event('change', { bubbles: true }))
  })
  await page.getByText('این عکس ۱۱ مگابایت است. عکسی تا ۱۰ مگابایت انتخاب کنید.').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  await panel.control.fault({ method: 'PUT', path: '/pictures/:place/:file', do: 'cut-before' })
  await picker.setInputFiles(logo)
  await page.getByText('عکس فرستاده نشد. اینترنت را بررسی کنید و دوباره امتحان کنید.').waitFor()
  // Still only the wish and its reply: an upload that failed must not be announced in the thread.
  expect(await bubblesOf(page).count()).toBe(2)

  await picker.setInputFiles(logo)
  await bubblesOf(page).getByText('لوگو ثبت شد').waitFor()
  expect(stored().logo).not.toBe(oldLogo)
  await page.goto('/settings/workspace-online/brand')
  // The brand page has to point at the file now in the store, not at the earlier logo.
  expect(await page.getByAltText('لوگوی مجموعه').getAttribute('src')).toContain(stored().logo)
  expect(stored().logoColors.slice(0, 2)).toEqual(['#cc2266', '#116688'])
})
