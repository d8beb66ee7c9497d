// Chromium's own back button skips entries that a page pushed without a tap; a test tool's back never does,
// an extension's does. Locators and `evaluate` count as a tap too, so the page is only read over the protocol.

import { resolve } from 'node:path'
import { type BrowserContextOptions, chromium } from 'playwright-core'
import { expect, onTestFinished, test } from 'vitest'
import { chromiumOptions } from '@/tooling/chromium'
import { ANDROID } from '../support/browser'
import { setUpGallery } from '../support/gallery'

const gallery = setUpGallery()

async function openForm(device: BrowserContextOptions = {}) {
  const options = chromiumOptions()
  const context = await chromium.launchPersistentContext('', {
    ...options,
    ...device,
    ignoreDefaultArgs: ['--disable-extensions'],
    args: [...options.args, `--load-extension=${resolve('e2e/support/back-button-extension')}`],
  })
  onTestFinished(() => context.close())
  const extension = context.serviceWorkers()[0] ?? (await context.waitForEvent('serviceworker'))
  const page = await context.newPage()
  const session = await context.newCDPSession(page)
  const run = async (expression: string) =>
    (await session.send('Runtime.evaluate', { expression, awaitPromise: true, returnByValue: true })).result.value

  await page.goto(`${gallery.origin()}/gallery/?section=back-action`)
  await page.getByRole('link', { name: 'خدمت جدید' }).click()
  await page.getByLabel('نام خدمت').waitFor()
  return {
    page,
    run,
    pressBack: () => extension.evaluate('pressBack()'),
    until: (expression: string, value: unknown) => expect.poll(() => run(expression)).toBe(value),
  }
}

const OPEN_SHEETS = "document.querySelectorAll('[role=dialog][data-open]').length"
const ENTRIES = 'history.state.drawerId ? history.state.under.length + 1 : 0'

test('the browser leaves the panel when an entry was pushed after a back press and before a tap', async () => {
  const { page, run, pressBack, until } = await openForm()
  await page.getByRole('button', { name: 'یادداشت رزرو' }).click()
  await until(ENTRIES, 1)
  await pressBack()
  await until(OPEN_SHEETS, 0)

  await run("history.pushState(history.state, '')")
  await pressBack()
  await expect.poll(() => page.url()).toBe('about:blank')
})

test('back after back without a tap never loses a sheet with unsaved input', async () => {
  const { page, run, pressBack, until } = await openForm()
  await page.getByRole('button', { name: 'یادداشت رزرو' }).click()
  await page.getByLabel('متن یادداشت').fill('ده دقیقه زودتر')
  await until(ENTRIES, 2)

  for (const sheets of [2, 1, 2, 1, 2]) {
    await pressBack()
    await until(OPEN_SHEETS, sheets)
    await until(ENTRIES, 2)
    // Long enough for the question to push an entry, if it were going to.
    await run('new Promise((done) => setTimeout(done, 100))')
  }
  expect(await page.getByLabel('متن یادداشت').inputValue()).toBe('ده دقیقه زودتر')
})

test("Android's back gesture, which goes to an open drawer before the history, is answered once per press", async () => {
  const { page, run, pressBack, until } = await openForm({
    userAgent: ANDROID.userAgent,
    viewport: { width: 390, height: 844 },
  })
  await page.getByRole('button', { name: 'یادداشت رزرو' }).click()
  await page.getByLabel('متن یادداشت').fill('ده دقیقه زودتر')
  await until(ENTRIES, 2)
  // An Escape that the page never sees is the same request to close as the gesture.
  await run("addEventListener('keydown', (event) => event.stopPropagation(), true)")

  for (const sheets of [2, 1]) {
    await page.keyboard.press('Escape')
    await until(OPEN_SHEETS, sheets)
  }
  // The closed question gives up its history entry a moment later; a press before that would take that entry.
  await until(ENTRIES, 2)
  await pressBack()
  await until(OPEN_SHEETS, 2)
})
