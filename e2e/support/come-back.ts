import type { Page } from 'playwright-core'

/** The tab is looked at again after so long, which is told to it and not waited for. */
export const comeBack = (page: Page, afterMs = 60_000) =>
  page.evaluate(`{
    const then = Date.now() + ${afterMs}
    globalThis.Date = class extends Date { static now = () => then }
    document.dispatchEvent(new Event('visibilitychange'))
    window.dispatchEvent(new Event('focus'))
  }`)
