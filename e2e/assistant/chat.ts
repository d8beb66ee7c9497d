// The assistant's conversation as a test sees it, in the side panel, on its page or in the onboarding.
import type { Page } from 'playwright-core'
import { button } from '../support/controls'

export const MESSAGES_REQUEST = { method: 'POST', path: '/workspace/:id/agent/sessions/:session/messages' }

export const sidePanelOf = (page: Page) => page.getByRole('complementary', { name: 'راهنما' })

export const composerOf = (page: Page) => page.getByRole('textbox', { name: 'پیام به راهنما' })

/** Questions and answers, oldest first. */
export const bubblesOf = (page: Page) => page.locator('[data-slot=chat-thread] [data-slot=bubble-content]')

/** Resolves once the request has left. */
export async function send(page: Page, text: string) {
  await composerOf(page).fill(text)
  await Promise.all([page.waitForRequest('**/agent/sessions/*/messages'), button(page, 'ارسال پیام').click()])
}

/** Resolves once no answer is streaming. */
export const turnEnds = (page: Page) => button(page, 'توقف جواب').waitFor({ state: 'detached', timeout: 20_000 })

/** Sends a message and waits for the end of its answer. */
export async function ask(page: Page, text: string) {
  await send(page, text)
  await turnEnds(page)
}
