import type { Page } from 'playwright-core'

/**
 * For what stands only for a moment, which a busy machine would look for too late: call before the load that brings it,
 * and await the answer after.
 */
export async function expectAppearance(page: Page, selector: string) {
  await page.addInitScript(`new MutationObserver((_, observer) => {
    if (!document.querySelector(${JSON.stringify(selector)})) return
    window.hasAppeared = true
    observer.disconnect()
  }).observe(document, { childList: true, subtree: true })`)
  return () => page.waitForFunction('window.hasAppeared')
}
