/*
 * Checks which business a tab shows, and what becomes of the page when that changes through a
 * switch, a notice, a new or lost membership, or the founding of a business. The text of the
 * switcher is the usual measure. Calls through `panel.api()` play the part of other people and
 * devices; the open page learns of them when it is reloaded or returned to, or when a notice opens
 * beside it. Someone without an account starts in the onboarding, so leaving it or staying there
 * is a result too.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { addressInBusiness } from '@/device/business-address'
import { CUSTOMERS, SAMPLE, TICKETS } from '@/server/seed/sample'
import { answerName, hurryScript, nameBusiness } from '../assistant/onboarding-chat'
import { PHONE } from '../support/browser'
import { comeBack } from '../support/come-back'
import { button } from '../support/controls'
import { addressOf, setUpPanel } from '../support/panel'

const panel = setUpPanel()
const { businessA, businessB, phoneWithoutAccount } = SAMPLE
/**
 * `as const` keeps the shape of the path in its type, where a plain template would widen to
 * `string`.
 */
const USERS = `/workspace/workspaces/${businessA.id}/users` as const

/**
 * The button is found by its fixed accessible name, while its visible text is the name of the
 * business in use.
 */
const shownWorkspace = (page: Page) => button(page, 'تغییر مجموعه').innerText()

async function switchTo(page: Page, name: string) {
  await button(page, 'تغییر مجموعه').click()
  await page.getByRole('menuitem', { name }).click()
}

test('a tab keeps its business when another tab switches and a reload follows', async () => {
  const first = await panel.open('/customers')
  // A page of the same context shares the local storage with the first tab but has a session
  // storage of its own, as two tabs of one browser do.
  const second = await first.context().newPage()
  await second.goto('/customers')
  await switchTo(second, businessB.name)
  await expect.poll(() => shownWorkspace(second)).toBe(businessB.name)

  for (const [page, name] of [
    [first, businessA.name],
    [second, businessB.name],
  ] as const) {
    // The reload makes each tab work out its business afresh. The first must still come to A
    // although B was the latest choice in the browser.
    await page.reload()
    await expect.poll(() => shownWorkspace(page)).toBe(name)
    // The name could be right while the records are missing, so a customer in the list is awaited
    // as well.
    await page.locator('main a[href^="/customers/"]:has([data-slot=avatar])').first().waitFor()
  }
  // Without the panel's frame and its switcher.
  await first.goto('/appointments/new')
  await first.locator('[data-service-select]').waitFor()
})

test('a notice that the browser opens in a new tab is shown in its own business', async () => {
  const page = await panel.open('/customers', { workspaceId: businessB.id })
  const notice = await page.context().newPage()
  await notice.goto(addressInBusiness(`/support/${TICKETS.answered.id}`, businessA.id))
  await expect.poll(() => shownWorkspace(notice)).toBe(businessA.name)
  await notice.getByText(TICKETS.answered.name).first().waitFor()
  expect(addressOf(notice)).toBe(`/support/${TICKETS.answered.id}`)

  // The notice has opened A in the same browser since. The older tab must not pick that up on its
  // reload.
  await page.reload()
  await expect.poll(() => shownWorkspace(page)).toBe(businessB.name)
})

test('so is the notice of a business that she has joined since she last opened the panel', async () => {
  const page = await panel.newTab({ as: SAMPLE.staff, splash: true })
  await page.goto('/home')
  // Her businesses are loaded by now, so the membership added next is one that the open panel has
  // not seen.
  await button(page, 'تغییر مجموعه').waitFor()
  await (await panel.api())(`POST /workspace/workspaces/${businessB.id}/users`, { phone: SAMPLE.staff.phone })
  const notice = await page.context().newPage()
  await notice.goto(addressInBusiness(`/customers/${CUSTOMERS.ofBusinessB.id}`, businessB.id))
  await notice.getByRole('heading', { name: CUSTOMERS.ofBusinessB.fullName }).first().waitFor()
})

test('forward, to a record that a switch has left, says that the other business has none', async () => {
  const page = await panel.open('/customers')
  await page.locator('main a[href^="/customers/"]:has([data-slot=avatar])').first().click()
  await page.getByRole('switch').waitFor()
  await switchTo(page, businessB.name)
  await expect.poll(() => addressOf(page)).toBe('/customers')
  // The switch went back to the list, so the record of A still lies ahead in the history. Opened
  // under B, it has to end in a message and not in the data of A.
  await page.goForward()
  await page.getByText('اطلاعات مشتری باز نشد.').waitFor()
})

test('the page of the old business goes at once, and comes back when the new one does not open', async () => {
  const page = await panel.open('/settings/services')
  const cards = page.locator('[data-slot=service-card]')
  await cards.first().waitFor()
  const path = `/workspace/workspaces/${businessB.id}` as const
  const slow = await panel.control.fault({ path, do: 'hold' })
  await switchTo(page, businessB.name)
  // The read of B is still held here, so the cards went because of the choice itself and not
  // because of an answer.
  await expect.poll(() => cards.count()).toBe(0)

  // Set while the first read is still held, so that a new read of B would fail too.
  await panel.control.fault({ path, do: 'status', status: 500 })
  await switchTo(page, businessA.name)
  await cards.first().waitFor()
  // The late answer belongs to a choice she has since taken back. Letting it through must not move
  // the page to B.
  await slow.clear()
  expect(await shownWorkspace(page)).toBe(businessA.name)
})

test('who is added to a business after her sign-in is not asked to found one; taken out again, she can go on', async () => {
  const page = await panel.open('/home', { ...PHONE, as: { phone: phoneWithoutAccount } })
  await expect.poll(() => addressOf(page)).toMatch(/^\/onboarding/)

  const api = await panel.api()
  await api(`POST ${USERS}`, { phone: phoneWithoutAccount })
  await page.reload()
  await expect.poll(() => shownWorkspace(page)).toBe(businessA.name)

  // Removal needs the id of the user within the business, which is looked up by her phone number.
  const { users } = await api<{ users: { id: string; phone: string }[] }>(`GET ${USERS}`)
  await api(`DELETE ${USERS}/${users.find(({ phone }) => phone === phoneWithoutAccount)?.id}`)
  await page.reload()
  await expect.poll(() => addressOf(page)).toMatch(/^\/onboarding/)
  // She is back in the onboarding, but is told which business she lost, and can sign out instead
  // of founding one.
  await page.getByText(`دیگر به «${businessA.name}» دسترسی ندارید.`).waitFor()
  await button(page, 'خروج از حساب').waitFor()

  await api(`POST ${USERS}`, { phone: phoneWithoutAccount })
  // This time there is no reload: coming back to the open page has to be enough to find the new
  // membership.
  await comeBack(page)
  await expect.poll(() => shownWorkspace(page)).toBe(businessA.name)
})

test('who has begun to found a business goes on, also when another one adds her meanwhile', async () => {
  const page = await panel.open('/home', { ...PHONE, as: { phone: phoneWithoutAccount } })
  await hurryScript(page)
  // The first answer marks the founding as begun. Without it she would be led into A, as in the
  // test before.
  await answerName(page, 'سالن نرگس')
  await (await panel.api())(`POST ${USERS}`, { phone: phoneWithoutAccount })
  await comeBack(page)
  // The next question of the chat is still there after the return. The way into A opens only when
  // she asks for the panel.
  await button(page, 'سالن مو و زیبایی').click()
  await button(page, 'بازگشت به پنل').click()
  await expect.poll(() => shownWorkspace(page)).toBe(businessA.name)
})

test('from the setup of a further business the way back leads to the page where it began', async () => {
  const page = await panel.open('/home', PHONE)
  await hurryScript(page)
  // The entry for a new business sits in the same menu as the businesses, so `switchTo` can choose
  // it by its text.
  await switchTo(page, 'ایجاد مجموعهٔ جدید')
  await nameBusiness(page, 'سالن نرگس')
  await button(page, 'بازگشت به پنل').click()
  await expect.poll(() => shownWorkspace(page)).toBe(businessA.name)
  expect(addressOf(page)).toBe('/home')
})

test('who founds a business on another device is not asked here to found a second one', async () => {
  const page = await panel.open('/home', { ...PHONE, as: { phone: phoneWithoutAccount } })
  await hurryScript(page)
  // Makes sure that this device is already asking for a name when the other one founds the
  // business.
  await page.getByPlaceholder('نام مجموعه…').waitFor()
  // A second client for the same person, apart from the session of the page.
  const otherDevice = await panel.api({ phone: phoneWithoutAccount })
  await otherDevice('POST /workspace/workspaces', { name: 'سالن نرگس', businessType: 'salon' })
  await comeBack(page)
  await expect.poll(() => addressOf(page)).toBe('/home')
})
