/*
 * These tests drive the automation routes over HTTP and then read the store to see which runs,
 * messages and credits resulted. Most of them follow one customer without visits: an action such
 * as a booking, a closed order or a moved clock happens, and the helpers list what it left behind.
 * Timed work depends on the clock being set first and a request being made after it. Expected
 * figures start from the sample data, so a test must not lean on what an earlier one changed.
 */
import { describe, expect, test } from 'vitest'
import type { Automation } from '@/features/automations/automation'
import { booksClient, IN_A, workspaceId } from '../books/testing'
import { DAY } from '../platform/clock'
import { type TemplateKey, templateOf } from '../records/automation-templates'
import { automationOf, automationRuns } from '../records/automations'
import { credits } from '../records/credits'
import { customers } from '../records/customers'
import { sentNotifications } from '../records/notifications'
import { smsCostOf, smsWalletOf } from '../records/sms-wallets'
import { CUSTOMERS, SAMPLE, SERVICES, SMS_BALANCES } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'
import { setSmsWallet } from './sms-wallet'

const platform = testPlatform()
const { owner, book, setStatus, order } = booksClient(platform)
const LIST = `/workspaces/${workspaceId}/automations`
const customerId = CUSTOMERS.withoutVisits.id

/**
 * The id is looked up at each call, because removing a template and adding it again gives a new
 * record. If the automation is absent, the path ends in "undefined".
 */
const pathOf = (key: TemplateKey) => `${LIST}/${automationOf(platform.store, workspaceId, key)?.id}`
const create = (key: TemplateKey, config = {}, list = LIST) =>
  owner().post(list, { automationTemplateId: templateOf(key).id, name: 'نام', config })

/**
 * Adding a template twice answers 409, so creation is skipped when the sample or an earlier step
 * already has it. The change afterwards is still needed, since a new automation can start switched
 * off.
 */
async function switchOn(key: TemplateKey, config?: object) {
  if (!automationOf(platform.store, workspaceId, key)) await create(key)
  await owner().patch(pathOf(key), { isEnabled: true, config })
}

/** Moves the clock to a time of November, and lets the server catch up. */
async function goTo(dayAndTime: string) {
  // The offset is Tehran time. Day 09 here is 1405-08-18 in the Jalali dates of the request
  // bodies, and day 10 is 1405-08-19.
  await platform.control.setClock(`2026-11-${dayAndTime}:00+03:30`)
  await owner().get(LIST)
}

// What has happened to the customer who had no visit.
const runs = (templateKey: TemplateKey) =>
  platform.store.list(automationRuns, { customerId, templateKey }).map((run) => run.skipReason ?? run.status)
/**
 * Messages of all templates are mixed here, so an empty list means that the customer received
 * nothing at all.
 */
const texts = () => platform.store.list(sentNotifications, { customerId }).map(({ content }) => content)
/**
 * Without a kind, wallet credits and vouchers are listed together. A credit that is no longer
 * active drops out, which is how a withdrawn one shows up as an empty list.
 */
const given = (kind?: 'wallet' | 'voucher') =>
  platform.store.list(credits, { customerId, kind, status: 'active' }).map(({ amount }) => amount)

/** A visit of this morning, closed now. */
async function serve(price = 600_000) {
  // The booking itself sends no notification, so whatever appears in the texts afterwards comes
  // from closing the order.
  const { data } = await book({
    startTime: '1405-08-18T09:00',
    endTime: '1405-08-18T09:45',
    services: [{ serviceId: SERVICES.haircut.id, price }],
    sendNotif: false,
  })
  // Handed back to the caller so that a test can close the same order a second time and check that
  // nothing is given or sent twice.
  const close = () => owner().post(`/orders/${data.orderId}/quick-complete`)
  expect(outcomeOf(await close())).toBe('200')
  return { orderId: data.orderId, close }
}

test('a template is added once, by an admin, and is free again when removed; its history stays', async () => {
  expect(outcomeOf(await create('credit_cashback'))).toBe('409 AUTOMATION_ALREADY_ADDED')
  expect(outcomeOf(await platform.as(SAMPLE.staff).delete(pathOf('credit_cashback')))).toBe('403 INSUFFICIENT_ROLE')
  expect(outcomeOf(await owner().delete(pathOf('appointment_confirmed_sms')))).toBe('409 AUTOMATION_NOT_REMOVABLE')

  // The 55 sent messages survive removal because the runs are not deleted with the automation. The
  // config loses its n, a setting that cashback does not use, and 10 percent shown as 60,000
  // implies a sample purchase of 600,000.
  await owner().delete(pathOf('credit_cashback'))
  const { automation } = (await create('credit_cashback', { percent: 10, n: 3 })).data
  expect(automation).toMatchObject({ isEnabled: false, stats30d: { sent: 55, topNotSentReasonFa: 'ساعت سکوت' } })
  expect(automation.config).toEqual({ percent: 10 })
  expect((await owner().get(`${LIST}/${automation.id}/preview`)).data.text).toContain('۱۰٪، ۶۰٬۰۰۰ تومان')
})

test('the first message that a business adds brings the built-in ones into its list, a credit rule does not', async () => {
  const list = `/workspaces/${SAMPLE.businessB.id}/automations`
  const removable = async () =>
    (await owner().get(list)).data.automations.map(({ display }: Automation) => display?.removable)
  // The credit rule stands alone at first. Adding a message then brings in three entries that
  // cannot be removed, ahead of the two that were added.
  await create('credit_birthday', {}, list)
  expect(await removable()).toEqual([true])
  await create('visit_thanks_sms', {}, list)
  expect(await removable()).toEqual([false, false, false, true, true])
})

test('a confirmation is paid from the wallet, or skipped with its reason and left out of the histories', async () => {
  await book()
  const [text = ''] = texts()
  expect(smsWalletOf(platform.store, workspaceId).balance).toBe(SMS_BALANCES.businessA - smsCostOf(text).costToman)

  // Three bookings meet three situations: a funded wallet, an empty one, and a disabled
  // automation. The runs are listed oldest first, so their order in the expectation follows the
  // order of these steps.
  await platform.control.run(setSmsWallet, { balance: 0 })
  const unpaid = (await book()).data
  await owner().patch(pathOf('appointment_confirmed_sms'), { isEnabled: false })
  await book()

  expect(runs('appointment_confirmed_sms')).toEqual(['completed', 'INSUFFICIENT_WALLET_BALANCE', 'AUTOMATION_DISABLED'])
  expect(texts()).toEqual([text])
  expect(JSON.stringify(await order(unpaid))).not.toContain('"sms"')
  const { wallet } = (await owner().get(`${LIST}/summary`)).data
  // One run is counted as blocked, the unpaid one. The run skipped because the automation was off
  // does not add to it.
  expect(wallet).toMatchObject({ state: 'empty', blockedCount7d: 1 })
  expect(wallet.atRiskTomorrow).toBeGreaterThan(0)
})

describe('the reminder of the night before', () => {
  const KEY = 'appointment_reminder_night'

  test('goes out once at 20:00, for the first visit of the day that still stands', async () => {
    const at = (time: string) => ({
      startTime: `1405-08-19T${time}:00`,
      endTime: `1405-08-19T${time}:45`,
      sendNotif: false,
    })
    // The 10:00 visit is cancelled and 19:00 is booked before 12:00, so neither the earliest
    // booking nor the earliest hour gives the right answer by accident. The reminder has to name
    // 12:00.
    await setStatus((await book(at('10'))).data.id, 'cancelled', { sendNotif: false })
    await book(at('19'))
    await book(at('12'))
    await goTo('09T19:59')
    expect(runs(KEY)).toEqual([])

    // No request arrives at 20:00 itself. The run is settled at 23:30 yet is dated 20:00, the
    // moment it was due, and the request of the next morning must not produce a second one.
    await goTo('09T23:30')
    await goTo('10T08:30')
    expect(texts()).toEqual([expect.stringContaining('فردا ساعت ۱۲:۰۰')])
    expect((await owner().get(`${pathOf(KEY)}/runs`)).data.runs[0].startedAt).toBe('1405-08-18T20:00:00')
  })

  test('is not made up for when it is switched on later', async () => {
    await book()
    // The automation is off while 20:00 passes and comes on at 20:30. Not even a skipped run may
    // be recorded for the missed moment.
    await owner().patch(pathOf(KEY), { isEnabled: false })
    await goTo('09T20:30')
    await switchOn(KEY)
    await goTo('09T21:00')
    expect(runs(KEY)).toEqual([])
  })
})

// 3 percent of 650,000 is 19,500, which becomes 19,000. 15 percent of 600,000 is 90,000, which the
// cap lowers to 50,000. An order of 600,000 stays below the minimum of 1,000,000 and earns
// nothing.
test.each([
  ['rounded down', { percent: 3 }, 650_000, [19_000]],
  ['capped', { percent: 15, cap: 50_000 }, 600_000, [50_000]],
  ['under the minimum', { minOrderAmount: 1_000_000 }, 600_000, []],
])('cashback %s, once for an order', async (_, config, price, amounts) => {
  await switchOn('credit_cashback', config)
  // The order is closed twice, and the amounts must still show a single credit.
  await (await serve(price)).close()
  expect(given('wallet')).toEqual(amounts)
  expect(texts()).toHaveLength(amounts.length)
})

test('at night the cashback is given and counted without its message, and it goes with its order', async () => {
  await goTo('09T22:30')
  const { orderId } = await serve()
  // 30,000 is 5 percent of the default price of 600,000. The run carries a skip reason because its
  // message was held back, yet the sent count still rises from 55 to 56 since the credit was
  // given.
  expect([given(), runs('credit_cashback'), texts()]).toEqual([[30_000], ['QUIET_HOURS'], []])
  expect((await owner().get(pathOf('credit_cashback'))).data.automation.stats30d.sent).toBe(56)

  const active = async () => (await owner().get(`${LIST}/credit-report`)).data.activeToman
  const before = await active()
  // Deleting the order withdraws its credit, so the total of active credit falls by exactly
  // 30,000.
  await owner().delete(`/orders/${orderId}`)
  expect([given(), before - (await active())]).toEqual([[], 30_000])
})

test('the first visit, every third one and a cancellation by the business each earn their voucher', async () => {
  await switchOn('credit_first_visit', { amount: 10_000 })
  await switchOn('credit_stamp_card', { amount: 20_000, n: 3 })
  await switchOn('credit_cancel_compensation', { amount: 30_000 })
  // Of four visits the first earns 10,000 and the third 20,000; the second and fourth earn
  // nothing. The cancellation attributed to the customer earns nothing either, while the one sent
  // without a reason earns 30,000.
  for (let visit = 0; visit < 4; visit++) await serve()
  await setStatus((await book()).data.id, 'cancelled', { cancelReason: 'by_customer' })
  await setStatus((await book()).data.id, 'cancelled')
  expect(given('voucher')).toEqual([10_000, 20_000, 30_000])
})

test('the clock brings the early reminder, the birthday credit, the notice of its end and both invitations', async () => {
  const keys = [
    'appointment_reminder_soon',
    'credit_birthday',
    'credit_expiring',
    'customer_invitation_sms',
    'credit_winback',
  ] as const
  // With cashback gone, the completed visit brings no credit of its own that could add a second
  // expiry notice.
  await owner().delete(pathOf('credit_cashback'))
  for (const key of keys) await switchOn(key)
  // The birthday falls on 20 Aban, two days after the sample's today, so the clock reaches it in
  // the steps below.
  platform.store.put(customers, { ...platform.store.linked(customers, customerId), birthDate: '1370-08-20' })
  const visit = (await book()).data
  // The early reminder needs a visit that is still ahead, so the clock moves before the visit is
  // marked completed.
  await goTo('10T17:20')
  await setStatus(visit.id, 'completed')

  // Sixty days pass in three steps with a request after each, so due work is settled along the way
  // and not in one leap.
  for (let step = 0; step < 3; step++) {
    await platform.control.advance(20 * DAY)
    await owner().get(LIST)
  }
  expect(keys.map(runs)).toEqual(keys.map(() => ['completed']))
})

test('the owner hears of tomorrow once, at 21:00, and a customer is thanked once for a visit', async () => {
  await switchOn('owner_tomorrow_sms')
  await switchOn('visit_thanks_sms')
  await (await serve()).close()
  expect(runs('visit_thanks_sms')).toEqual(['completed'])

  const { title } = templateOf('owner_tomorrow_sms')
  // The summary goes to a member and has no customer, so it is found by its title and not through
  // the texts helper.
  const summaries = () => platform.store.list(sentNotifications, { workspaceId, title })
  await goTo('09T20:59')
  expect(summaries()).toEqual([])
  await goTo('09T21:00')
  await goTo('10T09:00')
  // Matching against an array also compares its length, so this proves that the next morning added
  // no second summary.
  expect(summaries()).toMatchObject([{ customerId: null, memberId: expect.any(String) }])
})

test('a credit given by hand is announced where the business has added that notice, or with a message of its own', async () => {
  const give = (description?: string) =>
    owner().post(`${IN_A}/customers/${customerId}/credits`, { kind: 'wallet', amount: 70_000, description })
  // The first credit has neither the notice installed nor words of its own, so it stays silent.
  // The second is announced because of its description. The third is announced once the notice has
  // been added, without a separate step to switch it on.
  await give()
  expect(texts()).toEqual([])
  await give('تولدتان مبارک')
  await create('credit_issued')
  await give()
  expect(texts()).toEqual([
    expect.stringMatching(/۷۰٬۰۰۰ تومان.*\nتولدتان مبارک\n/),
    expect.stringMatching(/۷۰٬۰۰۰ تومان/),
  ])
})
