/*
 * Checks what a visitor sees between opening the panel and the first usable page. Scripts are
 * blocked, the profile read is held or the stored session is broken, and the tests then look at
 * the splash, the dashboard or the address that follows.
 */
import { expect, test } from 'vitest'
import { addressOf, setUpPanel } from '../support/panel'

const panel = setUpPanel()
const SPLASH = '[data-slot=splash-screen]'

test('the splash is painted before any code has come, and only in a tab that has not seen it', async () => {
  const page = await panel.newTab({ splash: true, theme: 'dark' })
  // Without scripts, whatever is painted comes from the HTML alone, the dark theme included.
  await page.route('**/assets/*.js', (route) => route.abort())
  await page.goto('/home')
  const firstLogo = await page.locator('#first-splash svg').boundingBox()
  expect(await page.locator('html').getAttribute('class')).toBe('dark')

  await page.unrouteAll()
  const profile = await panel.control.fault({ method: 'GET', path: '/v2/auth/me', do: 'hold' })
  await page.reload()
  // The app's own splash takes over from the first one, so the logo may not jump: left edge and
  // width must be equal, top and height within half a pixel.
  expect(await page.locator(`${SPLASH} [data-slot=splash-logo]`).boundingBox()).toEqual({
    ...firstLogo,
    y: expect.closeTo(firstLogo!.y, 0),
    height: expect.closeTo(firstLogo!.height, 0),
  })
  expect(await page.locator('#first-splash').isVisible()).toBe(false)
  await profile.clear()
  await page.locator('[data-layout=dashboard]').waitFor()
  expect(await panel.control.requests('GET /v2/auth/me')).toHaveLength(1)

  await page.reload()
  await page.locator('[data-layout=dashboard]').waitFor()
  expect(await panel.control.requests('GET /v2/auth/me')).toHaveLength(1)
})

test('a server that never answers holds the splash for a while, not for ever', async () => {
  const page = await panel.newTab({ splash: true })
  // Never cleared, so the dashboard can only appear because the page gives up waiting.
  await panel.control.fault({ method: 'GET', path: '/v2/auth/me', do: 'hold' })
  await page.goto('/')
  await page.locator('[data-layout=dashboard]').waitFor()
  expect(addressOf(page)).toBe('/home')
})

test('an unreadable stored session counts as signed out, and the address is kept for the return', async () => {
  const page = await panel.open('/calendar?view=week')
  // A lone brace is not valid JSON, so parsing the stored session throws.
  await page.evaluate(() => localStorage.setItem('auth-storage', '{'))
  await page.reload()
  await expect.poll(() => addressOf(page)).toBe('/login')
  expect(await page.evaluate(() => sessionStorage.getItem('redirect_url'))).toBe('/calendar?view=week')
})
