/*
 * Tests the notification settings: switches per type and channel, linking Bale, and push on this
 * browser. Requests go to the panel's test server, where faults can hold, refuse or cut them, so
 * that the state before, during and after a write can be seen. For push, `fakePushService` stands
 * in for the subscription inside the page, while messages reach the real service worker through
 * the DevTools protocol.
 */
import type { Page } from 'playwright-core'
import { expect, test, vi } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { addressOf, setUpPanel, toastsOf, toastUnderPointer } from '../support/panel'

const panel = setUpPanel()
const PAGE = '/settings/notifications'
const WRITE = { method: 'PUT', path: '/notification-preferences/:typeKey' }

const toggle = (page: Page, type: string, channel: string) =>
  page.getByRole('group', { name: `راه‌های دریافت ${type}`, exact: true }).getByRole('button', { name: channel })
/**
 * Gives the attribute's text, 'true' or 'false', and not a boolean.
 */
const isOn = (page: Page, type: string, channel: string) => toggle(page, type, channel).getAttribute('aria-pressed')
const button = (page: Page, name: string) => page.getByRole('button', { name })

/** Only the browser's push service is replaced, since it cannot be reached from a test. */
function fakePushService() {
  // The one subscription of this document, shared by the methods below: `subscribe` fills it,
  // `unsubscribe` empties it, `getSubscription` reads it. The function runs inside the page, so it
  // can use nothing from this module, and a newly loaded document starts with null again.
  let held: object | null = null
  const endpoint = 'https://push.example/1'
  // `permission` has only a getter, so assigning to it would throw; it has to be redefined.
  Object.defineProperty(Notification, 'permission', { value: 'granted' })
  Object.assign(Notification, { requestPermission: async () => 'granted' })
  Object.assign(PushManager.prototype, {
    getSubscription: async () => held,
    async subscribe(options: object) {
      held = {
        endpoint,
        options,
        toJSON: () => ({ endpoint, keys: { p256dh: 'public', auth: 'secret' } }),
        async unsubscribe() {
          held = null
        },
      }
      return held
    },
  })
}

test('a locked channel does not move, and an unconnected one leads to its card', async () => {
  const page = await panel.open(PAGE, PHONE)
  // Both are marked disabled, which only a forced tap gets past.
  await toggle(page, 'اشتراک', 'پیامک').tap({ force: true })
  expect(await isOn(page, 'اشتراک', 'پیامک')).toBe('true')

  const cardTop = async (channel: string) => (await page.locator(`#channel-invite-${channel}`).boundingBox())?.y
  // The box is measured from the top of the viewport, so a negative value means that the card is
  // scrolled out above it. After the tap it must be positive: the page has scrolled to the card.
  expect(await cardTop('bale')).toBeLessThan(0)
  expect(await seriousFindings(page)).toEqual([])
  await toggle(page, 'اشتراک', 'بله').tap({ force: true })
  await expect.poll(() => toastsOf(page)).toEqual(['اول بله را وصل کنید'])
  await expect.poll(() => cardTop('bale')).toBeGreaterThan(0)

  await toggle(page, 'نوبت آنلاین تازه', 'اعلان اپ').press('Enter')
  await expect.poll(() => toastsOf(page)).toEqual(['اول اعلان این دستگاه را روشن کنید'])
  await page.locator('#channel-invite-push').waitFor()
  // Asking for another channel swaps the invitation, so only the card for push is left.
  expect(await page.locator('#channel-invite-bale').count()).toBe(0)
  // Neither the locked nor the unconnected channels may have sent a write.
  expect(await panel.control.requests(`PUT /notification-preferences/:typeKey`)).toEqual([])
})

test('staff switch their own notices: a refused change comes back, a saved one outlasts a reload', async () => {
  const page = await panel.newTab({ as: SAMPLE.staff })
  await panel.control.fault({ method: 'GET', path: '/notification-preferences', do: 'status', status: 500 })
  await page.goto(PAGE)
  await button(page, 'دوباره امتحان کنید').click()

  // The held write makes the moment before the answer visible: the switch is already off. Once let
  // go, the write ends in the 500 and the switch comes back on.
  const slow = await panel.control.fault({ ...WRITE, do: 'hold' })
  await panel.control.fault({ ...WRITE, do: 'status', status: 500 })
  await toggle(page, 'برنامهٔ روز', 'پیامک').click()
  await expect.poll(() => isOn(page, 'برنامهٔ روز', 'پیامک')).toBe('false')
  await slow.clear()
  await expect.poll(() => toastsOf(page)).toEqual(['تغییر ذخیره نشد. دوباره امتحان کنید.'])
  await expect.poll(() => isOn(page, 'برنامهٔ روز', 'پیامک')).toBe('true')

  // The answer is awaited before the reload, which could otherwise break off the write. The wait
  // starts together with the click so that a quick answer is not missed.
  await Promise.all([page.waitForResponse(/staff_agenda/), toggle(page, 'برنامهٔ روز', 'پیامک').click()])
  await page.reload()
  expect(await isOn(page, 'برنامهٔ روز', 'پیامک')).toBe('false')
  expect(await page.getByText('ورلا این اعلان را برایتان نمی‌فرستد.').count()).toBe(3)
})

test('two taps without a network are told of once', async () => {
  const page = await panel.open(PAGE, { as: SAMPLE.staff })
  // The fault must last, because a single one would let the repeated request through.
  await panel.control.fault({ ...WRITE, do: 'cut-before', times: 'always' })
  const shown = page.locator('[data-sonner-toast]')

  await toggle(page, 'برنامهٔ روز', 'پیامک').click()
  // Under the pointer a toast never runs out.
  await page.removeLocatorHandler(toastUnderPointer(page))
  // Holds the first toast on the screen, so that the second failure finds it still there. The
  // second change is made by key for the same reason: the pointer must stay where it is.
  await shown.hover()
  await toggle(page, 'برنامهٔ روز', 'پیامک').press('Enter')

  // Each is sent twice.
  await expect.poll(() => panel.control.requests('PUT /notification-preferences/:typeKey')).toHaveLength(4)
  // The switch is usable again only when the second write has been given up, and only then is the
  // number of toasts final.
  await expect.poll(() => toggle(page, 'برنامهٔ روز', 'پیامک').isEnabled()).toBe(true)
  expect(await toastsOf(page)).toEqual(['تغییر ذخیره نشد. دوباره امتحان کنید.'])
})

test('Bale is linked in a new tab, noticed on return, and unlinked', async () => {
  const page = await panel.open(PAGE)
  await panel.control.fault({ method: 'POST', path: '/messengers/bale/link', do: 'status', status: 500 })
  await button(page, 'وصل شدن به بله').click()
  await expect.poll(() => toastsOf(page)).toEqual(['ربات بله باز نشد. دوباره امتحان کنید.'])
  // A failed link must not leave an extra tab open.
  await expect.poll(() => page.context().pages().length).toBe(1)

  await button(page, 'وصل شدن به بله').click()
  const botTab = () =>
    page
      .context()
      .pages()
      .find((tab) => tab.url().includes('/bale/'))
  // The tab is looked for by its address, which may take a while to load, so the search is
  // repeated for up to 15 seconds.
  const bot = await vi.waitUntil(botTab, 15_000)
  await bot.getByLabel('نام کاربری').fill('@maryam')
  // The linked page gets no handle on the panel's window.
  expect(await bot.evaluate(() => window.opener)).toBeNull()
  await button(bot, 'شروع').click()
  await bot.getByText('وصل شدید').waitFor()

  // Tabs of a headless browser never lose the focus, so they never regain it either.
  await page.evaluate(() => window.dispatchEvent(new Event('focus')))
  await expect.poll(() => toastsOf(page)).toContain('به بله وصل شدید')
  await page.getByText('وصل به \u200e@maryam').waitFor()
  expect(await isOn(page, 'برنامهٔ روز', 'بله')).toBe('true')

  await button(page, 'قطع اتصال').click()
  await expect.poll(() => toastsOf(page)).toContain('اتصال بله قطع شد')
  await page.locator('#channel-invite-bale').waitFor()
})

test('push is switched on and off, and the worker shows what arrives', async () => {
  const page = await panel.newTab({ serviceWorker: true })
  await page.context().grantPermissions(['notifications'])
  await page.addInitScript(fakePushService)
  await page.goto(PAGE)
  const devTools = await page.context().newCDPSession(page)
  // The listener has to be in place before the domain is enabled below, since enabling it reports
  // the registrations that exist already. The promise keeps the id until the push is delivered.
  const registered = new Promise<string>((resolve) =>
    devTools.on('ServiceWorker.workerRegistrationUpdated', ({ registrations: [first] }) => {
      if (first) resolve(first.registrationId)
    }),
  )
  await devTools.send('ServiceWorker.enable')
  // Waits for an active worker. `void` drops the registration, which is of no use outside the
  // page.
  await page.evaluate(async () => void (await navigator.serviceWorker.ready))

  await toggle(page, 'برنامهٔ روز', 'اعلان اپ').press('Enter')
  await button(page, 'روشن کردن اعلان').click()
  await expect.poll(() => toastsOf(page)).toContain('اعلان این دستگاه روشن شد')
  expect(await isOn(page, 'برنامهٔ روز', 'اعلان اپ')).toBe('true')

  const [worker] = page.context().serviceWorkers()
  // Inside the worker, showing a notification is replaced by storing its title and options, which
  // the test can read back.
  await worker?.evaluate(
    'registration.showNotification = async (title, options) => { self.shown = { title, ...options } }',
  )
  // Raises a push event in the worker directly, without a push service, with the same kind of JSON
  // text that its handler has to read.
  await devTools.send('ServiceWorker.deliverPushMessage', {
    origin: panel.origin,
    registrationId: await registered,
    data: JSON.stringify({ title: 'نوبت تازه', body: 'لیلا، ساعت ۱۰', url: '/orders' }),
  })
  // The address must travel in the notification's `data`, apart from the title and the text.
  await expect
    .poll(() => worker?.evaluate('self.shown'))
    .toMatchObject({ title: 'نوبت تازه', body: 'لیلا، ساعت ۱۰', data: { url: '/orders' } })

  await button(page, 'خاموش کردن اعلان').click()
  await expect.poll(() => toastsOf(page)).toContain('اعلان این دستگاه خاموش شد')
  expect(await isOn(page, 'برنامهٔ روز', 'اعلان اپ')).toBe('false')
})

test('signing out takes push off this browser, so that the next person gets none of it', async () => {
  const page = await panel.newTab({ serviceWorker: true })
  await page.addInitScript(fakePushService)
  await page.goto(PAGE)
  // Asks the page's push manager itself and not the switch, so the checks cover the subscription
  // and not just what the settings show.
  const isSubscribed = () =>
    page.evaluate(async () => Boolean(await (await navigator.serviceWorker.ready).pushManager.getSubscription()))
  expect(await isSubscribed()).toBe(false)
  await toggle(page, 'برنامهٔ روز', 'اعلان اپ').press('Enter')
  await button(page, 'روشن کردن اعلان').click()
  await page.getByText('روشن روی همین دستگاه').waitFor()
  expect(await isSubscribed()).toBe(true)

  await button(page, 'حساب من').click()
  await button(page, 'خروج').press('Enter')
  await expect.poll(() => addressOf(page)).toBe('/login')
  // Reaching the login page is not enough; the subscription must be gone as well.
  await expect.poll(isSubscribed).toBe(false)
})
