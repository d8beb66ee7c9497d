/*
 * These tests cover the online booking rules, their link with deposit settings, who may change
 * them, and the waitlist. Business B serves for rule changes, while the permission and waitlist
 * tests use business A. Situations that are awkward to reach by request, such as a deposit policy,
 * an inactive card or a deleted customer, are written straight to the store, and the results are
 * read through the routes. The waitlist tests compare counts before and after, since the sample
 * already holds entries and messages.
 */
import { expect, test } from 'vitest'
import { DAY_MS } from '@/core/dates/jalali'
import { DEFAULT_DEPOSIT_SETTINGS, type DepositSettings } from '@/features/payments/deposit-settings'
import { chatOf } from '../assistant/testing'
import { booksClient } from '../books/testing'
import { customers } from '../records/customers'
import { depositPolicies } from '../records/deposit-settings'
import { sentNotifications } from '../records/notifications'
import { orders } from '../records/orders'
import { paymentMethods } from '../records/payment-methods'
import { waitlistEntries } from '../records/waitlist'
import { CUSTOMERS, PAYMENT_METHODS, SAMPLE, VISITS } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'

const platform = testPlatform()
const { owner, book, setStatus } = booksClient(platform)
const A = `/workspace/${SAMPLE.businessA.id}`
const B = `/workspace/${SAMPLE.businessB.id}`

/**
 * Settings are built from the defaults on each call, not from the previous ones, so a second call
 * resets whatever it does not name.
 */
function setDepositsOfB(settings: Partial<DepositSettings>) {
  const workspaceId = SAMPLE.businessB.id
  const [stored] = platform.store.list(depositPolicies, { workspaceId })
  // Spreading the stored policy first keeps its id, so an existing policy is replaced and not
  // doubled.
  platform.store.put(depositPolicies, {
    ...stored,
    workspaceId,
    settings: { ...DEFAULT_DEPOSIT_SETTINGS, ...settings },
  })
  const card = platform.store.linked(paymentMethods, PAYMENT_METHODS.card.id)
  // Deposits count only where an active card takes them, so business B gets a copy of the sample
  // card. The fixed id lets repeated calls overwrite that copy.
  platform.store.put(paymentMethods, { ...card, id: 'card-of-b', workspaceId })
}

test('a write changes only the fields sent, ends the default and answers what a read would', async () => {
  const { data: before } = await owner().get(`${B}/booking-rules`)
  const { data: after } = await owner().put(`${B}/booking-rules`, { horizonDays: 14, policyNote: '  خوش آمدید ' })
  expect([before.isDefault, after.isDefault]).toEqual([true, false])
  // The note comes back without its outer spaces, and the fields that were not sent equal the
  // earlier answer.
  expect(after.rules).toEqual({ ...before.rules, horizonDays: 14, policyNote: 'خوش آمدید' })
  expect(after.policyPreview).toContain('تا ۱۴ روز آینده می‌توانید نوبت بگیرید.')
  expect((await owner().get(`${B}/booking-rules`)).data).toEqual(after)
})

// A horizon of 13 days is refused while 14 is accepted above, so the value is not free within a
// range. Null is refused for the notice time but allowed for the approval timeout, and a gap of 0
// is valid. A no-show threshold needs an action with it, and the deposit action needs deposits to
// be on.
test.each([
  [{ horizonDays: 13 }, '400 VALIDATION_ERROR'],
  [{ minNoticeMinutes: null }, '400 VALIDATION_ERROR'],
  [{ dailyOnlineCap: 51 }, '400 VALIDATION_ERROR'],
  [{ policyNote: 'ن'.repeat(301) }, '400 VALIDATION_ERROR'],
  [{ noShowThreshold: 2 }, '422 NO_SHOW_RULE_INCOMPLETE'],
  [{ noShowThreshold: 2, noShowAction: 'deposit' }, '422 DEPOSITS_NOT_ENABLED'],
  [{ dailyOnlineCap: 7, maxGapMinutes: 0, approvalTimeoutMinutes: null }, '200'],
])('change %# is answered as it should be', async (changes, outcome) => {
  expect(outcomeOf(await owner().put(`${B}/booking-rules`, changes))).toBe(outcome)
})

test('the free-cancellation limit is one value for rules and deposits, and the proposal leaves it alone', async () => {
  setDepositsOfB({ enabled: true, amountType: 'percent', amountValue: 30, refundableUntilHours: 12 })
  const { data: view } = await owner().get(`${B}/booking-rules`)
  // The 12 hours were written as the refund limit of the deposits and appear here as the
  // free-cancellation limit. The recommended rules repeat the current value and propose no other.
  expect([view.rules.freeCancelUntilHours, view.recommended.freeCancelUntilHours]).toEqual([12, 12])
  expect(view.deposit).toEqual({ enabled: true, summary: '۳۰ درصد مبلغ نوبت از همهٔ مشتری‌ها' })

  const { data: changed } = await owner().put(`${B}/booking-rules`, { freeCancelUntilHours: 48 })
  expect(changed.policyPreview).toContain('اگر تا ۲ روز قبل لغو کنید، بیعانه برمی‌گردد.')
  const { settings } = (await owner().get(`${B}/deposit-settings`)).data
  // The change made through the rules has reached the deposit settings, while the amount of 30 is
  // untouched. The customer text above states the 48 hours as 2 days.
  expect(settings).toMatchObject({ enabled: true, amountValue: 30, refundableUntilHours: 48 })
})

test('once deposits are off, a no-show deposit blocks no other change and is announced to nobody', async () => {
  setDepositsOfB({ enabled: true })
  const { data: before } = await owner().put(`${B}/booking-rules`, { noShowThreshold: 2, noShowAction: 'deposit' })
  setDepositsOfB({ enabled: false })
  // Choosing the deposit action with deposits off is normally refused, as the table above shows.
  // Here it is already the stored choice, so sending it again along with a new threshold has to
  // pass.
  const after = await owner().put(`${B}/booking-rules`, { noShowThreshold: 3, noShowAction: 'deposit' })
  expect(outcomeOf(after)).toBe('200')
  // The preview is a list of sentences, joined so that one search covers them all. The no-show
  // sentence is there while deposits are on and gone once they are off.
  const announced = [before, after.data].map(({ policyPreview }) => policyPreview.join().includes('بار نیامدن'))
  expect(announced).toEqual([true, false])
})

test('without a card that takes them, deposits are announced to no customer and called on by no assistant', async () => {
  const announced = async () => (await owner().get(`${A}/booking-rules`)).data.policyPreview.join().includes('بیعانه')
  expect(await announced()).toBe(true)
  const card = platform.store.linked(paymentMethods, PAYMENT_METHODS.card.id)
  // Only the card changes, not the deposit settings, so the vanished announcement is due to the
  // card alone.
  platform.store.put(paymentMethods, { ...card, isActive: false })
  expect(await announced()).toBe(false)
  const { parts } = await (await chatOf(platform)).ask('بیعانه را روشن کن')
  // The assistant answers with a button to the deposit setup, because switching deposits on would
  // have no effect without a card.
  expect(parts).toMatchObject([{ buttons: [{ href: '/settings/deposit/setup' }] }])
})

test('staff read the rules; the owner and admins change them and the switches of their own members', async () => {
  const switchOf = (memberId: string) => `${A}/staff/${memberId}/online-booking`
  const [staff, admin] = [platform.as(SAMPLE.staff), platform.as(SAMPLE.admin)]
  // The requests run one after another, in the order of the expected statuses. The last names a
  // member of business B under a path of business A and gets 404, not 403.
  const answers = [
    await staff.get(`${A}/booking-rules`),
    await staff.put(`${A}/booking-rules`, { horizonDays: 7 }),
    await staff.put(switchOf(SAMPLE.staff.memberId), { onlineBookable: false }),
    await admin.put(`${A}/booking-rules`, { horizonDays: 7 }),
    await admin.put(switchOf(SAMPLE.staff.memberId), { onlineAudience: 'returning' }),
    await owner().put(switchOf(SAMPLE.businessB.ownerMemberId), { onlineBookable: false }),
  ]
  expect(answers.map(({ status }) => status)).toEqual([200, 403, 403, 200, 200, 404])
  const { data } = await owner().put(switchOf(SAMPLE.staff.memberId), { onlineBookable: false })
  // The audience set by the admin above is still there, so a write of one switch leaves the other
  // as it was.
  expect(data).toEqual({ onlineBookable: false, onlineAudience: 'returning' })
})

test('who waits for a time is told when a visit leaves it', async () => {
  const waiters = () => platform.store.list(waitlistEntries, { status: 'waiting', day: '1405-08-19' }).length
  const texts = () => platform.store.list(sentNotifications, { customerId: CUSTOMERS.regular.id }).length
  const before = [waiters(), texts()]
  const { appointmentId, orderId } = VISITS.request
  const moveTo = (day: string, until: string, from = '17:00') =>
    owner().put(`/appointments/${appointmentId}`, { startTime: `${day}T${from}`, endTime: `${day}T${until}` })

  // The steps down to the first comparison must leave the waiters and the message count unchanged,
  // even though visits are cancelled or moved.
  await setStatus(VISITS.tomorrow.appointmentId, 'cancelled')
  await moveTo('1405-08-19', '18:30')
  // Its services last until 17:15.
  await moveTo('1405-08-19', '16:30', '16:00')
  // The leave covers 09:00 to 20:00 of that day. When the visit then moves to the next day, the
  // time it leaves cannot be booked, so nobody is told.
  const leave = { period: 'once', date: '1405-08-19', startTime: '09:00', endTime: '20:00' }
  // The leave has to be for the person who performs the visit, so the id is taken from the order's
  // first item.
  const { staffId } = platform.store.linked(orders, orderId).items[0]!
  const { data } = await owner().post(`/working-hours/user/${staffId}`, { workspaceId: SAMPLE.businessA.id, ...leave })
  await moveTo('1405-08-20', '18:30')
  expect([waiters(), texts()]).toEqual(before)

  // Half an hour after the doors close.
  await moveTo('1405-08-19', '20:30')
  // The leave must be removed before the cancellation, or the freed time would still be blocked.
  // Now one waiter fewer and one message more are expected.
  await owner().delete(`/working-hours/${data.workingHours.id}`)
  await setStatus(appointmentId, 'cancelled')
  expect([waiters(), texts()]).toEqual([before[0]! - 1, before[1]! + 1])
})

test('who was given a visit on the day no longer waits for one, until it is cancelled', async () => {
  const customerId = CUSTOMERS.regular.id
  const status = async () => (await owner().get(`${A}/waitlist`)).data.items[0].status
  const texts = () => platform.store.list(sentNotifications, { customerId }).length
  const { data: visit } = await book({ customerId })
  // Counted after the booking, so a message about the booking itself does not disturb the
  // comparison.
  const before = texts()
  // This frees a time on the day, but the customer already has a visit then and is not told about
  // it.
  await setStatus(VISITS.request.appointmentId, 'cancelled')
  expect([await status(), texts()]).toEqual(['booked', before])
  // The entry returns to waiting by itself once the customer's visit is gone; nobody has to enter
  // it again.
  await setStatus(visit.id, 'cancelled')
  expect(await status()).toBe('waiting')
})

test('waiting runs out with its day, leaves the list a week later, and names no deleted customer', async () => {
  const list = async () => (await owner().get(`${A}/waitlist`)).data.items as { status: string; customer: unknown }[]
  const statuses = async () => (await list()).map(({ status }) => status)
  expect(await statuses()).toEqual(['waiting', 'notified', 'booked', 'waiting', 'cancelled', 'expired'])

  platform.store.put(customers, { ...platform.store.linked(customers, CUSTOMERS.regular.id), deletedAt: 1 })
  // The entry remains in the list with its customer set to null, so a reader of the list must
  // handle that.
  expect((await list())[0]?.customer).toBeNull()

  await platform.control.advance(2 * DAY_MS)
  // A request of that day has run out too.
  expect(await statuses()).toEqual(['notified', 'cancelled', 'expired', 'expired', 'booked', 'expired'])
  // Nine days have passed in total. Entries whose day is more than a week gone have dropped out,
  // and two of the six remain.
  await platform.control.advance(7 * DAY_MS)
  expect(await statuses()).toEqual(['expired', 'cancelled'])
})
