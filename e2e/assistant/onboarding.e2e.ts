/*
 * Takes owners through the conversation that sets up a business, from its name to the open panel.
 * The steps come in a fixed order (name and type, hours, services, public page), and each waits
 * for the one before, because the forms follow one another with a delay. One test goes straight
 * through, one has the model down, and one loses answers on the way. What counts at the end is
 * asked of the server or shown by a reload.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setAssistantCommand } from '@/server/assistant/switches'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel, type Visit } from '../support/panel'
import { composerOf } from './chat'
import { answerName, enrollPage, enterPanel, hurryScript, nameBusiness, setHours, setServices } from './onboarding-chat'

const panel = setUpPanel()

const NEWCOMER = { phone: SAMPLE.phoneWithoutAccount }
const NAME = 'سالن نرگس'
const KICKOFF = '/workspace/:id/agent/onboarding/kickoff'
const SLOWLY = { timeout: 20_000 }

/**
 * The tab is opened without an address, so that the typing pauses are already shortened when the
 * first page loads. A visit given by the caller can replace the newcomer's account.
 */
async function openOnboarding(visit: Visit = {}, address = '/home') {
  const page = await panel.newTab({ as: NEWCOMER, ...visit })
  await hurryScript(page)
  await page.goto(address)
  return page
}

/**
 * Asks the server, since the page can't show whether a business was made twice.
 */
async function businessesOf(who = NEWCOMER): Promise<{ workspaceId: string }[]> {
  const { account } = await (await panel.api(who))('GET /v2/auth/me')
  return account.workspaceMemberships
}

const currentStep = (page: Page) => page.locator('header [aria-current=step]').textContent()

test('a new account talks its way to a business that can be booked, also across a reload', {
  timeout: 90_000,
}, async () => {
  const page = await openOnboarding()
  // One letter over the limit of 100. The name is refused but stays in the composer, so its length
  // is still 101.
  await answerName(page, 'ن'.repeat(101))
  await page.getByText('نام مجموعه حداکثر ۱۰۰ حرف است.').waitFor()
  expect(await composerOf(page).inputValue()).toHaveLength(101)
  await nameBusiness(page, NAME)

  await page.getByText(`«${NAME}» ساخته شد.`).waitFor(SLOWLY)
  await expect.poll(() => currentStep(page)).toContain('ساعت کاری')
  await setHours(page)
  await expect.poll(() => currentStep(page), SLOWLY).toContain('خدمات')
  await page.getByRole('checkbox', { name: 'کوتاهی مو' }).waitFor(SLOWLY)
  expect(await seriousFindings(page)).toEqual([])
  // During the first setup there is no way back to a panel.
  expect(await button(page, 'بازگشت به پنل').count()).toBe(0)

  // The reload comes in the middle of the services step; the form has to return before names can
  // be picked.
  await page.reload()
  await setServices(page)
  await expect.poll(() => currentStep(page), SLOWLY).toContain('صفحهٔ اختصاصی')
  await enrollPage(page)
  await page.locator('a[href*="/w/salon-"]').first().waitFor(SLOWLY)
  await enterPanel(page)
  await expect.poll(() => addressOf(page)).toBe('/home')
  await page.locator('[data-layout=dashboard]').waitFor()

  const [business] = await businessesOf()
  const status = await (await panel.api(NEWCOMER))(`GET /workspace/${business?.workspaceId}/setup-status`)
  expect(status).toMatchObject({ isBookable: true, businessType: 'salon', onboarding: { mode: 'done' } })
})

test('with the model down the owner is welcomed and the panel opens, for good', { timeout: 60_000 }, async () => {
  await panel.control.run(setAssistantCommand, { modelDown: true })
  const page = await openOnboarding(PHONE)
  // This type has no ready list, so a second message has to say what the business does.
  await nameBusiness(page, NAME, 'سایر')
  await page.getByPlaceholder('مثلاً «تتو و پیرسینگ»…').fill('تتو')
  await button(page, 'ارسال پیام').click()

  await page.getByRole('heading', { name: 'به ورلا خوش آمدید' }).waitFor()
  await expect.poll(() => addressOf(page), SLOWLY).toBe('/home')
  await page.reload()
  await page.locator('[data-layout=dashboard]').waitFor()
  // With the model down the kickoff must not even be tried: the recorded requests stay empty.
  expect(await panel.control.requests(`POST ${KICKOFF}`)).toEqual([])
})

test('a second business gets through lost answers, a refused kickoff and a reload, and is made once', {
  timeout: 90_000,
}, async () => {
  // The owner already has businesses, so the proof is a count that grows by exactly one.
  const before = await businessesOf(SAMPLE.owner)
  const page = await openOnboarding({ as: SAMPLE.owner }, '/workspaces/new')
  // The business is made, but the answer to it is lost. Trying again must find that business and
  // not make another.
  await panel.control.fault({ method: 'POST', path: '/workspace/workspaces', do: 'cut-after' })
  await panel.control.fault({ path: KICKOFF, do: 'status', status: 429, message: 'کمی صبر کنید.' })
  await nameBusiness(page, NAME)

  // The first retry gets past the lost answer and meets the refused kickoff, whose own message is
  // shown. The second one goes through.
  await button(page, 'دوباره امتحان کنید').click()
  await page.getByText('کمی صبر کنید.').waitFor()
  // Cancelling is no longer offered, because the business already exists by now.
  expect(await button(page, 'انصراف').count()).toBe(0)
  await button(page, 'دوباره امتحان کنید').click()
  await page.getByText('چه روزهایی باز هستید؟').waitFor(SLOWLY)

  await page.reload()
  // Set after the reload and before the hours are approved, so that it hits the step that would
  // bring the services. The owner then goes on by a button.
  await panel.control.fault({ path: '/workspace/:id/agent/sessions/:session/continue', do: 'cut-before' })
  await setHours(page)
  await expect.poll(() => currentStep(page), SLOWLY).toContain('خدمات')
  await button(page, 'ادامهٔ راه‌اندازی').click(SLOWLY)
  await page.getByRole('checkbox', { name: 'کوتاهی مو' }).waitFor(SLOWLY)
  expect(await businessesOf(SAMPLE.owner)).toHaveLength(before.length + 1)

  await button(page, 'بازگشت به پنل').click()
  await expect.poll(() => addressOf(page)).toBe('/home')
  // Leaving an unfinished setup must last: a reload opens the panel and not the conversation.
  await page.reload()
  await page.locator('[data-layout=dashboard]').waitFor()
})
