/*
 * These tests follow platform billing from a purchase or wallet top-up to what it delivers. A
 * purchase yields an invoice, a payment is created and started on it, the bank page is paid, and
 * the payer returns with a query that tells the outcome. The effect is then read back as invoice
 * status, subscription or wallet balance. The tests expect the sample's starting state: two of
 * them top up the same invoice and both count from the original balance.
 */
import { expect, test } from 'vitest'
import { DAY } from '../platform/clock'
import { newId } from '../platform/ids'
import { COUPONS, PLANS, PLATFORM_BILLS, PLATFORM_METHODS, SAMPLE, SMS_BALANCES } from '../seed/sample'
import { outcomeOf, testClient, testPlatform } from '../testing'
import { setPlatformMethodCommand, settleTransferCommand } from './platform-invoices'

const platform = testPlatform()
const workspaceId = SAMPLE.businessA.id
const INVOICES = `/workspace/${workspaceId}/platform-invoices`
const SUBSCRIPTION = `/subscriptions/workspace/${workspaceId}`
const TOP_UP = PLATFORM_BILLS.unpaidTopUp.invoiceId
/**
 * The basis of each purchase; tests override single fields to reach one particular refusal or
 * plan.
 */
const CHOICE = { workspaceId, planId: PLANS.basic.id, billingCycle: 'monthly', userCount: 2, creditId: COUPONS.any.id }

// A session of its own for each request: none would outlast a yearly term.
const owner = () =>
  testClient(
    platform.origin,
    platform.control.signIn(SAMPLE.owner.phone).then(({ accessToken }) => accessToken),
  )
const read = async (path: string, query?: Record<string, string>) => (await owner().get(path, query)).data
/**
 * Each call gets a fresh idempotency key, so repeated calls are separate purchases. The overrides
 * are spread last, which lets a test fix the key and send the same purchase twice.
 */
const buy = (more = {}) => owner().post('/subscriptions', { ...CHOICE, idempotencyKey: newId(), ...more })
const statusOf = async (invoiceId: string) => (await read(`${INVOICES}/${invoiceId}`)).invoice.status
const balance = async () => Number((await read(`/wallets/workspace/${workspaceId}`)).wallet.balance)

async function start(
  invoiceId: string,
  method = PLATFORM_METHODS.bank,
  returnUrl = `${platform.origin}/back?next=%2Fx`,
) {
  // Paying takes two requests, one that creates the payment and one that starts it. If the first
  // is refused its answer is returned as it is, so a test can check the outcome without knowing
  // which step failed.
  const created = await owner().post(`${INVOICES}/${invoiceId}/payments`, { paymentMethodId: method.id })
  if (created.error) return created
  return owner().post(`${INVOICES}/${invoiceId}/payments/${created.data.payment.id}/start`, { returnUrl })
}

/** The query with which the bank sends the payer back. */
async function payAtBank({ data }: Awaited<ReturnType<typeof start>>) {
  // The redirect is not followed, because its Location header holds the query under test. Without
  // that header the URL constructor throws and the test fails.
  const { headers } = await fetch(`${data.checkoutUrl}/paid`, { method: 'POST', redirect: 'manual' })
  return Object.fromEntries(new URL(headers.get('Location') ?? '').searchParams)
}

test('a quote adds the seats, takes off the coupon and taxes the rest', async () => {
  // The coupon takes 20 percent of 410,000, which is 82,000. Tax is 10 percent of the remaining
  // 328,000, or 32,800, and both together make 360,800.
  expect((await owner().post('/subscriptions/quote', CHOICE)).data).toEqual({
    subtotalAmount: '410000',
    discountAmount: '82000',
    taxAmount: '32800',
    totalAmount: '360800',
  })
})

test.each([
  [{ creditId: COUPONS.used.id }, '409 CREDIT_ALREADY_USED'],
  [{ creditId: COUPONS.bound.id }, '422 CREDIT_NOT_ELIGIBLE'],
  [{ workspaceId: SAMPLE.businessB.id }, '404 CREDIT_NOT_FOUND'],
  [{ planId: PLANS.premium.id }, '422 BILLING_CYCLE_NOT_ALLOWED'],
])('a purchase with %o is refused: %s', async (change, outcome) => {
  expect(outcomeOf(await buy(change))).toBe(outcome)
})

test('a paid purchase queues behind the running term, spends its coupon, and begins when its time comes', async () => {
  const { invoiceId } = (await buy({ idempotencyKey: 'one' })).data
  // The same key must lead to the same invoice and not to a second purchase.
  expect((await buy({ idempotencyKey: 'one' })).data.invoiceId).toBe(invoiceId)
  const started = await start(invoiceId)
  // The return address already carried a query of its own. It has to survive, with the payment id
  // added beside it.
  expect(await payAtBank(started)).toEqual({ next: '/x', paymentId: started.data.payment.id })

  // Payment alone does not start the new term: the invoice is paid, plan 3 is still running and
  // plan 2 waits in reserve.
  expect(await statusOf(invoiceId)).toBe('PAID')
  expect(await read(SUBSCRIPTION)).toMatchObject({
    subscription: { planNumber: 3 },
    reservedSubscription: { planNumber: 2 },
  })
  expect((await read(`${SUBSCRIPTION}/credits`)).credits).toContainEqual(
    expect.objectContaining({ id: COUPONS.any.id, isUsed: true }),
  )
  // The coupon is left out because it has just been spent, and using it again would be refused for
  // a different reason.
  expect(outcomeOf(await buy({ creditId: null }))).toBe('409 SUBSCRIPTION_LIMIT_EXCEEDED')

  // By now the running term has ended and the reserved one has taken over, with 29 days left. The
  // seat count of 2 comes from the purchase, and the invoice moves from paid to settled.
  await platform.control.advance(241 * DAY)
  expect(await read(SUBSCRIPTION)).toMatchObject({
    isActive: true,
    daysRemaining: 29,
    workspace: { allowedStaffCount: 2 },
  })
  expect(await statusOf(invoiceId)).toBe('SETTLED')
  const { history } = await read(`${SUBSCRIPTION}/history`)
  // The history is newest first. Read from the bottom: the old term was created, the lower plan
  // was reserved, the old term expired and the reserved one became active.
  expect(history.map(({ action, newStatus }: Record<string, string>) => `${action} ${newStatus}`)).toEqual([
    'status_changed active',
    'status_changed expired',
    'downgraded reserved',
    'created active',
  ])
})

test('a free purchase is active at once, once, and its answer carries the subscription', async () => {
  // The running term has to be over, or the free plan would queue behind it and not start at once.
  await platform.control.advance(241 * DAY)
  const free = { planId: PLANS.starter.id, userCount: 0, creditId: null, idempotencyKey: 'one' }
  await buy(free)
  // A repeat with the same key still reports the activation and the subscription. The empty
  // reservation below shows that it did not queue a second term.
  expect(await buy(free)).toMatchObject({
    data: { autoActivated: true },
    subscription: { planNumber: 4, isActive: true },
  })
  expect((await read(SUBSCRIPTION)).reservedSubscription).toBeNull()
})

test('a queued term that cost nothing gives way to a purchase, once that is paid', async () => {
  const free = { planId: PLANS.starter.id, userCount: 0, creditId: null }
  await buy(free)
  const { invoiceId } = (await buy()).data
  // The unpaid invoice leaves the free term in its place; the swap happens after the payment
  // further down.
  expect((await read(SUBSCRIPTION)).reservedSubscription).toMatchObject({ planNumber: 4 })
  await payAtBank(await start(invoiceId))
  expect((await read(SUBSCRIPTION)).reservedSubscription).toMatchObject({ planNumber: 2, userCount: 2 })
  await platform.control.advance(241 * DAY)
  expect((await read(SUBSCRIPTION)).subscription).toMatchObject({ planNumber: 2, status: 'active' })
  // The paid term has begun, so the reserved place is free again and another purchase is accepted.
  expect(outcomeOf(await buy(free))).toBe('200')
})

test('a new purchase withdraws the earlier one, whose page at the bank then takes no money', async () => {
  const first = (await buy()).data.invoiceId
  const leftOpen = await start(first)
  // Buying again cancels the first invoice while its bank page is still open. Paying on that page
  // fails, and since the second purchase is never paid, nothing is reserved.
  await buy({ userCount: 3 })
  expect((await payAtBank(leftOpen)).status).toBe('failed')
  expect(await statusOf(first)).toBe('CANCELLED')
  expect((await read(SUBSCRIPTION)).reservedSubscription).toBeNull()
})

test('a top-up is credited once, however many pages are open, and then can be neither paid nor cancelled', async () => {
  // Both payments are started before either is paid. The newer one is then paid twice and the
  // older one last, which covers a repeated return as well as a rival page.
  const [older, newer] = [await start(TOP_UP), await start(TOP_UP, PLATFORM_METHODS.instalments)]
  await payAtBank(newer)
  await payAtBank(newer)
  expect((await payAtBank(older)).status).toBe('failed')
  expect(await balance()).toBe(SMS_BALANCES.businessA + 200_000)
  expect(outcomeOf(await start(TOP_UP))).toBe('409 INVOICE_NOT_PAYABLE')
  expect(outcomeOf(await owner().post(`${INVOICES}/${TOP_UP}/cancel`, {}))).toBe('409 INVOICE_NOT_CANCELLABLE')
  // The total counts this top-up and one that was already paid in the sample.
  expect((await read(INVOICES, { status: 'PAID', itemType: 'WALLET_TOP_UP' })).pagination.total).toBe(2)
})

test('a transfer has no gateway and keeps its invoice from being cancelled; a part of it delivers nothing', async () => {
  const { data } = await start(TOP_UP, PLATFORM_METHODS.transfer)
  // A transfer offers no page to visit, so there is no checkout address, and the invoice stays
  // issued until the money is confirmed.
  expect([data.checkoutUrl, await statusOf(TOP_UP)]).toEqual([undefined, 'ISSUED'])
  expect((await owner().post(`${INVOICES}/${TOP_UP}/cancel`, {})).status).toBe(409)

  await platform.control.run(settleTransferCommand, { amount: 50_000 })
  expect([await statusOf(TOP_UP), await balance()]).toEqual(['PARTIAL_PAID', SMS_BALANCES.businessA])
  // This payment from the sample was made out for the full amount. After 50,000 has arrived it no
  // longer fits what is owed, so it cannot be started.
  const whole = `${INVOICES}/${TOP_UP}/payments/${PLATFORM_BILLS.unpaidTopUp.paymentId}/start`
  expect(outcomeOf(await owner().post(whole, { returnUrl: platform.origin }))).toBe('422 INVALID_PAYMENT_AMOUNT')

  const rest = await start(TOP_UP)
  // 200,000 less the 50,000 already received leaves 150,000. The wallet is credited with the whole
  // 200,000 once this rest is paid.
  expect(rest.data.payment.amount).toBe(150_000)
  await payAtBank(rest)
  expect(await balance()).toBe(SMS_BALANCES.businessA + 200_000)
})

test.each([
  ['off', '422 PAYMENT_METHOD_FORBIDDEN'],
  ['unconfigured', '422 PLATFORM_GATEWAY_NOT_CONFIGURED'],
  ['unreachable', '422 GATEWAY_INITIATE_FAILED'],
] as const)('a gateway that is %s answers %s and leaves no payment open', async (state, outcome) => {
  await platform.control.run(setPlatformMethodCommand, { state })
  expect(outcomeOf(await start(TOP_UP))).toBe(outcome)
  // Payments of the invoice are checked one by one, so an attempt that stayed open after the
  // refusal would show up here.
  for (const { status } of (await read(`${INVOICES}/${TOP_UP}`)).payments) expect(status).toBe('FAILED')
})

test('the payer is sent back to the panel only, and a silent gateway verifies nothing', async () => {
  // Passing undefined keeps the default bank method and changes just the return address, which
  // lies outside the platform's own origin.
  expect(outcomeOf(await start(TOP_UP, undefined, 'https://example.com/'))).toBe('400 INVALID_RETURN_URL')
  const { payment } = (await start(TOP_UP)).data
  // The gateway fails after the payment has started. Reading the payment asks for verification, so
  // the read itself reports the failure and does not present the payment as settled.
  await platform.control.run(setPlatformMethodCommand, { state: 'unreachable' })
  expect(outcomeOf(await owner().get(`${INVOICES}/${TOP_UP}/payments/${payment.id}`))).toBe('422 GATEWAY_VERIFY_FAILED')
})
