/*
 * Tests the map picker of the address form with touch, keyboard, geolocation and a blocked map
 * script. Most steps go through `openPicker`, which returns when a point can be chosen, and
 * `chooseAndSave`, which returns the point that reached the server's store. The map has no
 * readable position on screen, so the tests judge a movement by the stored coordinates or by how
 * the picker reacts to Escape.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { onlinePageOf } from '@/server/records/online-pages'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { setUpPanel } from '../support/panel'
import { dragFinger } from '../support/touch'

const panel = setUpPanel()
const ADDRESS_PAGE = '/settings/workspace-online/address'
const SHIRAZ = { latitude: 29.6103, longitude: 52.5311 }

const picker = (page: Page) => page.getByRole('dialog', { name: 'انتخاب موقعیت روی نقشه' })
const pickerMap = (page: Page) => picker(page).locator('.leaflet-container')

/**
 * Reads the server's store and not the page, so it shows a new point only after a save has
 * arrived.
 */
function storedPoint() {
  const { latitude, longitude } = onlinePageOf(panel.store, SAMPLE.businessA.id)!
  return { latitude: latitude!, longitude: longitude! }
}

async function openPicker(page: Page) {
  await button(page, 'تغییر موقعیت').click()
  // A trial click waits until the button could be pressed but does not press it. The picker is
  // then ready and still open. Where the map cannot load this would time out, so the last test
  // opens the picker by hand.
  await button(page, 'انتخاب این نقطه').click({ trial: true })
}

async function chooseAndSave(page: Page) {
  const before = storedPoint()
  await button(page, 'انتخاب این نقطه').click()
  await button(page, 'ذخیره').click()
  // The map must have been moved beforehand: saving the same point again would leave this waiting
  // until it times out.
  await expect.poll(storedPoint).not.toEqual(before)
  return storedPoint()
}

test('a finger moves the map and not the sheet, which then only its buttons close', async () => {
  const page = await panel.open(ADDRESS_PAGE, PHONE)
  const history = await watchHistory(page)
  const before = storedPoint()
  await page.locator('[data-slot=static-map-view] .leaflet-marker-icon').waitFor()
  await openPicker(page)
  expect(await seriousFindings(page)).toEqual([])

  const box = (await pickerMap(page).boundingBox())!
  const middle = { x: box.x + box.width / 2, y: box.y + box.height / 2 }
  const pin = (await page.locator('[data-slot=center-pin] svg').boundingBox())!
  // The tip of the pin, the middle of its lower edge, marks the chosen point and must lie within
  // half a pixel of the map's centre.
  expect([pin.x + pin.width / 2, pin.y + pin.height]).toEqual([
    expect.closeTo(middle.x, 0),
    expect.closeTo(middle.y, 0),
  ])

  const finger = await dragFinger(page, { ...middle, y: box.y + 20 }, { ...middle, y: box.y + 320 })
  // Measured while the finger is still down, since a sheet that had followed the drag might spring
  // back once it is lifted.
  expect((await pickerMap(page).boundingBox())?.y).toBeCloseTo(box.y, 0)
  await finger.lift()

  // A tap near the top of the screen, Escape and the back button are three ways to close a sheet.
  // After a move none of them may discard the point.
  await page.touchscreen.tap(195, 20)
  await page.keyboard.press('Escape')
  await history.back()
  expect(await history.overlayEntries()).toBeGreaterThan(0)
  // Dragging the map 300 pixels down brings a place further north under the pin, hence the greater
  // latitude.
  expect((await chooseAndSave(page)).latitude).toBeGreaterThan(before.latitude)
})

test('the arrow keys move the map, and a change of theme repaints it and keeps the point under the pin', async () => {
  const page = await panel.open(ADDRESS_PAGE)
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation(SHIRAZ)
  await openPicker(page)
  await pickerMap(page).and(page.locator('[data-map-type=standard-day]')).waitFor()

  await button(page, 'موقعیت فعلی').click()
  // Waits until the button can be pressed again, so that the position is in before the arrow key
  // moves the map.
  await button(page, 'موقعیت فعلی').click({ trial: true })

  // The theme is "system", which is read again when the next move redraws the picker.
  await page.emulateMedia({ colorScheme: 'dark' })
  await pickerMap(page).press('ArrowUp')
  await pickerMap(page).and(page.locator('[data-map-type=standard-night]')).waitFor()
  const { latitude, longitude } = SHIRAZ
  // The arrow key shifts the latitude a little, so that may differ by 0.005, but the longitude by
  // no more than 0.0005. A repaint that went back to the old centre would miss both.
  expect(await chooseAndSave(page)).toEqual({
    latitude: expect.closeTo(latitude, 2),
    longitude: expect.closeTo(longitude, 3),
  })
})

test('a position that arrives after closing is dropped, and a refusal takes the button away for good', async () => {
  const page = await panel.open(ADDRESS_PAGE)
  await page.context().grantPermissions(['geolocation'])
  // Position requests are collected in an array inside the page, and the handle lets the test
  // answer one when it chooses.
  const asked = await page.evaluateHandle(() => {
    const asked: PositionCallback[] = []
    navigator.geolocation.getCurrentPosition = (found) => void asked.push(found)
    return asked
  })
  await openPicker(page)
  await button(page, 'موقعیت فعلی').click()
  // Closing before the request was made would leave no late answer to test.
  await page.waitForFunction((asked) => asked.length > 0, asked)
  await button(picker(page), 'انصراف').click()
  await picker(page).waitFor({ state: 'detached' })

  await openPicker(page)
  // The first picker's request is answered while the second is open. If that moved the new map,
  // Escape would no longer close it below.
  await asked.evaluate(([found], coords) => found?.({ coords } as GeolocationPosition), SHIRAZ)
  // The closing `null` becomes the script's result in place of the assigned function.
  await page.evaluate("navigator.permissions.query = async () => ({ state: 'denied' }); null")
  await button(page, 'موقعیت فعلی').click()
  await page.getByText('مرورگر اجازهٔ موقعیت ندارد؛ نقشه را دستی جابه‌جا کنید.').waitFor()

  // Only a map that has not moved closes on Escape.
  await page.keyboard.press('Escape')
  await picker(page).waitFor({ state: 'detached' })
  await openPicker(page)
  // The picker was closed and opened anew, so the refusal must be remembered outside it.
  expect(await button(page, 'موقعیت فعلی').count()).toBe(0)
})

test('without the vendor’s files the picker says so, and its retry fetches both again', async () => {
  const page = await panel.newTab()
  // The block must be in place before the page loads, as the form may ask for the map's files at
  // once.
  await page.route('**/neshan-sdk/*', (route) => route.abort())
  await page.goto(ADDRESS_PAGE)
  await page.locator('[data-slot=static-map-view]').waitFor()
  await button(page, 'تغییر موقعیت').click()
  await page.getByText('نقشه باز نشد. اینترنت را بررسی کنید.').waitFor()
  expect(await button(page, 'انتخاب این نقطه').isDisabled()).toBe(true)

  await page.unrouteAll()
  await button(picker(page), 'دوباره امتحان کنید').click()
  await button(page, 'انتخاب این نقطه').click()
  // One failed pair left beside the new one would make four elements.
  expect(await page.locator('script[src*=neshan-sdk], link[href*=neshan-sdk]').count()).toBe(2)
})
