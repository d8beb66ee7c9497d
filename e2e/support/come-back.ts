import type { Page } from 'playwright-core'
import { shiftedDate } from './profile'

/** The tab is looked at again after so long, which is told to it and not waited for. Its clock runs on from there. */
export const comeBack = (page: Page, afterMs = 60_000) =>
  page.evaluate(`{
    ${shiftedDate(afterMs)}
    document.dispatchEvent(new Event('visibilitychange'))
    window.dispatchEvent(new Event('focus'))
  }`)
