// What the benchmark does in a long conversation with the assistant.
import type { Page } from 'playwright-core'
import { rest } from './calendar-steps'

export const DRAWN_ANSWER = '[data-slot=assistant-markdown]'

const COMPOSER = '[data-slot=chat-composer]'

/**
 * From the press on send until the stored answer stands. Browsers report no task under 50 ms, which reads as 0.
 * All of it runs in the page: Playwright's own searches through so many messages would be the longest tasks.
 */
export async function longestTaskOfAnswer(page: Page) {
  await page.locator(`${COMPOSER} textarea`).fill('فردا کدام ساعت‌ها خالی است؟')
  await rest(page)
  return page.evaluate<number>(`(async () => {
    const durations = []
    new PerformanceObserver((tasks) => durations.push(...tasks.getEntries().map(({ duration }) => duration)))
      .observe({ type: 'longtask' })
    // From a timer, since the work of a debugger's call is not counted as a task.
    setTimeout(() => document.querySelector('${COMPOSER} [type=submit]').click())
    await whenDrawn('[data-message-id^=live-assistant] [aria-haspopup]')
    await new Promise((done) => setTimeout(done, 1000))
    return Math.max(0, ...durations)
  })()`)
}
