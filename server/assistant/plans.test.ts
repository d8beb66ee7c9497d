/*
 * Takes plans through their life by way of the chat, from proposal to approval, run and undo, and
 * compares the answers with the rows in the store. A test asks a sentence, often changes a row,
 * the clock or a switch before it approves, and then checks both the status of the plan and what
 * really happened to the data. The order matters: a change made before the question would simply
 * become part of the proposal, and only one made after it tests the checks of approval and run.
 * Helpers that read the store are functions, so that every call sees the present rows.
 */
import { expect, test } from 'vitest'
import { toPersianDigits } from '@/core/digits'
import { setSmsWallet } from '../areas/sms-wallet'
import { MINUTE } from '../platform/clock'
import { appointments } from '../records/appointments'
import { automationOf } from '../records/automations'
import { credits } from '../records/credits'
import { customers } from '../records/customers'
import { sentNotifications } from '../records/notifications'
import { services } from '../records/services'
import { openingRangesOf, workingHours } from '../records/working-hours'
import { CUSTOMERS, SAMPLE, SERVICES, VISITS } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'
import { SENTENCES } from './sentences'
import { setAssistantCommand } from './switches'
import { chatOf } from './testing'

const platform = testPlatform()

const workspaceId = SAMPLE.businessA.id
/**
 * Thursday is 5 when the week is counted from Saturday as 0.
 */
const THURSDAY = 5
const NEW_PRICE = 'قیمت کوتاهی مو را ۷۰۰ هزار تومان کن'

const thursday = () => openingRangesOf(platform.store, workspaceId, THURSDAY)
const haircut = () => platform.store.linked(services, SERVICES.haircut.id)
const statusesOf = ({ steps }: { steps: { status: string }[] }) => steps.map(({ status }) => status).join(' ')

test('a plan changes nothing until it is approved, is spoken of once, and its undo brings the same rows back', async () => {
  const chat = await chatOf(platform)
  // The time of the last update is dropped, because closing the day and undoing it may touch that
  // even when the hours come back unchanged.
  const rows = () => platform.store.list(workingHours).map(({ updatedAt: _, ...row }) => row)
  const before = rows()
  const { plan } = await chat.ask(SENTENCES.closeThursdays)
  expect(rows()).toEqual(before)

  expect(await chat.run(plan)).toMatchObject({ status: 'succeeded', undo: { available: true } })
  expect(thursday()).toEqual([])
  // The first call is accepted and the second refused, which is how the test sees that the outcome
  // is spoken of only once. The calls are awaited from left to right.
  expect([(await chat.goOn(plan.id)).status, (await chat.goOn(plan.id)).status]).toEqual([200, 409])

  const { plan: undone } = (await chat.act(plan.id, 'undo')).data
  expect(undone).toMatchObject({ kind: 'undo', status: 'succeeded', id: expect.not.stringMatching(plan.id) })
  // Compared as sets, since the undo has to restore the same rows but not their order in the
  // store.
  expect(new Set(rows())).toEqual(new Set(before))
  expect(outcomeOf(await chat.act(plan.id, 'undo'))).toBe('409 AGENT_UNDO_UNAVAILABLE')
  // The list must have exactly this one entry: the undo is a plan with its own id, but the
  // activity shows only the original, now marked as compensated.
  expect((await chat.client.get(`${chat.agent}/plans`)).data.items).toMatchObject([
    { id: plan.id, status: 'compensated' },
  ])
})

// A plan is valid for 30 minutes, so 31 are enough to expire it. The other two cases end as stale,
// through a hash that differs or a basis that has moved.
test.each([
  ['another hash', 'stale', { hash: 'other' }],
  [
    'a price changed meanwhile',
    'stale',
    {},
    () => platform.store.put(services, { ...haircut(), estimatedPrice: 1000 }),
  ],
  ['half an hour', 'expired', {}, () => platform.control.advance(31 * MINUTE)],
])(
  'after %s the plan is %s and does not run',
  async (_what, status, approval, meanwhile = () => undefined as never) => {
    const chat = await chatOf(platform)
    const { plan } = await chat.ask(NEW_PRICE)
    await meanwhile()
    // The case's own hash, where it has one, comes last and replaces the right one. The answer is
    // not checked here, because the status is read back from the plan below.
    await chat.act(plan.id, 'approve', { hash: plan.hash, ...approval })
    expect((await chat.follow(plan.id)).plan.status).toBe(status)
    expect(haircut().estimatedPrice).not.toBe(700_000)
  },
)

test('an undo does not overwrite a later change', async () => {
  const chat = await chatOf(platform)
  const { id } = await chat.run((await chat.ask(NEW_PRICE)).plan)
  expect(haircut().estimatedPrice).toBe(700_000)
  // The run left 700,000 as the basis of the step. The undo now finds 800,000, so it must refuse
  // instead of writing the older price over it.
  platform.store.put(services, { ...haircut(), estimatedPrice: 800_000 })
  expect(outcomeOf(await chat.act(id, 'undo'))).toBe('409 AGENT_UNDO_CONFLICT')
  expect(haircut().estimatedPrice).toBe(800_000)
})

test.each([
  ['has begun', () => platform.control.advance(15 * MINUTE)],
  [
    'was deleted',
    () => platform.as(SAMPLE.owner).delete(`/appointments/${VISITS.tomorrow.appointmentId}?workspaceId=${workspaceId}`),
  ],
])(
  'a visit that %s before the approval is not cancelled, and is left out when prepared again',
  async (_, meanwhile) => {
    // Sets the clock to 19 Aban, the day that the sample calls tomorrow, so "today's visits"
    // include the one that the second case deletes. The first case moves on to 14:05, past the
    // start of one visit but well within the 30 minutes that a plan is valid.
    await platform.control.setClock('2026-11-10T13:50:00+03:30')
    const chat = await chatOf(platform)
    const { plan } = await chat.ask('نوبت‌های امروز را لغو کن')
    await meanwhile()
    expect((await chat.run(plan)).status).toBe('stale')
    const again = await chat.ask('این پیشنهاد را دوباره آماده کن.')
    expect(again.plan.steps).toHaveLength(plan.steps.length - 1)
  },
)

test('a day off keeps its date in its name, for whoever approves it after midnight', async () => {
  const { plan } = await (await chatOf(platform)).ask(SENTENCES.closeTomorrow)
  // The sentence said "tomorrow", a word that would point to another day after midnight, so the
  // title has to carry the date itself.
  expect(plan.titleFa).toBe('سه‌شنبه ۱۹ آبان تعطیل شود؟')
})

test('money moves only with its own approval, once however often that is sent, and the undo voids it', async () => {
  const chat = await chatOf(platform)
  const given = () => platform.store.list(credits, { customerId: CUSTOMERS.withoutVisits.id })
  const { plan } = await chat.ask(SENTENCES.giveCredit)
  // Without step ids the credit, which needs its own approval, is left out. It is the only step,
  // so nothing remains and the approval is refused. The plan keeps waiting, which is why it can
  // still be run below.
  expect(outcomeOf(await chat.act(plan.id, 'approve', { hash: plan.hash }))).toBe('400 AGENT_PLAN_EMPTY')

  await chat.run(plan)
  // The second approval finds a plan that no longer waits and gets it back as it stands, so there
  // is one credit and not two.
  await chat.run(plan)
  expect(given()).toMatchObject([{ remainingAmount: 200_000, status: 'active' }])
  await chat.act(plan.id, 'undo')
  expect(given()).toMatchObject([{ status: 'voided' }])
})

test('a step that the books refuse fails with their words, and the plan does not call itself done', async () => {
  const chat = await chatOf(platform)
  const { plan } = await chat.ask(SENTENCES.giveCredit)
  // Done after the proposal, so the plan itself still looks right. The refusal comes when the step
  // runs, and its words about the inactive customer must reach the step.
  platform.store.put(customers, { ...platform.store.linked(customers, CUSTOMERS.withoutVisits.id), isActive: false })
  const failed = await chat.run(plan)
  expect(failed).toMatchObject({ status: 'partially_failed', steps: [{ errorFa: expect.stringContaining('غیرفعال') }] })
  expect(failed.doneFa).toBeUndefined()
})

test.each([
  ['retry', 'succeeded succeeded succeeded', true],
  ['skip', 'succeeded skipped succeeded', undefined],
])('a failed step stops the plan until %s', async (action, statuses, isOn) => {
  const chat = await chatOf(platform)
  // Counted from one, so it is the second of the three steps that fails, and the third must stay
  // pending behind it.
  await platform.control.run(setAssistantCommand, { failingStep: 2 })
  const failed = await chat.run((await chat.ask(SENTENCES.suggestedMessages)).plan)
  expect(statusesOf(failed)).toBe('succeeded failed pending')

  await chat.act(failed.id, `steps/${failed.steps[1].id}/${action}`)
  expect(statusesOf((await chat.follow(failed.id)).plan)).toBe(statuses)
  // This automation belongs to the failed step: the retry switches it on, while after a skip there
  // is no enabled value to find.
  expect(automationOf(platform.store, workspaceId, 'visit_thanks_sms')?.isEnabled).toBe(isOn)
})

test('of a day off, only the cancellation that was approved by itself happens, with the SMS that was shown', async () => {
  const chat = await chatOf(platform)
  const cancelled = () => platform.store.list(appointments, { status: 'cancelled' }).length
  const before = cancelled()
  const { plan } = await chat.ask(SENTENCES.closeTomorrow)
  const [, first] = plan.steps
  // The first step, the day off itself, needs no approval of its own and runs anyway. Of the
  // cancellations only the one named here runs, which makes two done out of all the steps.
  await chat.act(plan.id, 'approve', { hash: plan.hash, stepIds: [first.id] })
  await chat.follow(plan.id)
  const [activity] = (await chat.client.get(`${chat.agent}/plans`)).data.items
  expect(activity.doneFa).toContain(toPersianDigits(`2 از ${plan.steps.length} کار`))
  expect(cancelled()).toBe(before + 1)
  expect(platform.store.linked(appointments, VISITS.tomorrow.appointmentId).status).toBe('booked')
  expect(platform.store.list(sentNotifications).map(({ content }) => content)).toContain(first.sms.text)
})

test('a day off can be undone, but not as a whole when visits were cancelled with it', async () => {
  const chat = await chatOf(platform)
  const { plan } = await chat.ask(SENTENCES.closeTomorrow)
  // An empty list leaves out every cancellation, so only the closing of the day runs, and that can
  // be reverted.
  await chat.act(plan.id, 'approve', { hash: plan.hash, stepIds: [] })
  expect((await chat.follow(plan.id)).plan.undo).toMatchObject({ available: true })
  expect(outcomeOf(await chat.act(plan.id, 'undo'))).toBe('200')

  const { id, undo } = await chat.run((await chat.ask(SENTENCES.closeTomorrow)).plan)
  // This time cancellations ran as well. One step that cannot be reverted is enough to withdraw
  // the undo of the whole plan.
  expect(undo).toBeUndefined()
  expect(outcomeOf(await chat.act(id, 'undo'))).toBe('409 AGENT_UNDO_UNAVAILABLE')
})

test('SMS that the wallet cannot pay for are foretold, and not counted as sent', async () => {
  const chat = await chatOf(platform)
  const sent = () => platform.store.list(sentNotifications).length
  const before = sent()
  await platform.control.run(setSmsWallet, { balance: 500 })
  const { plan } = await chat.ask(SENTENCES.cancelTomorrow)
  expect(plan.warnings).toContainEqual(expect.stringContaining('کیف پول پیامک'))
  const { status, steps } = await chat.run(plan)
  expect(status).toBe('succeeded')
  // A step keeps its SMS after the run only if the wallet paid for it, so the steps that still
  // have one must equal the messages that really went out.
  expect(steps.filter(({ sms }: { sms?: object }) => sms)).toHaveLength(sent() - before)
})

test('a corrected guess replaces the waiting plan, and the service is made at that price', async () => {
  const chat = await chatOf(platform)
  const { plan: guessed } = await chat.ask(SENTENCES.addService)
  await chat.run((await chat.ask('قیمت «لیفت مژه» را ۱٬۲۵۰٬۰۰۰ تومان کن.')).plan)
  // The corrected plan withdrew the guessed one when it was proposed, so approving the old one
  // only reports that it is cancelled and makes no second service.
  expect((await chat.run(guessed)).status).toBe('cancelled')
  expect(platform.store.list(services, { workspaceId, name: 'لیفت مژه' })).toMatchObject([
    { estimatedPrice: 1_250_000 },
  ])
})

test('nobody is offered or may run what their role or the switch forbids', async () => {
  const asked = [
    await (await chatOf(platform, SAMPLE.staff)).ask(SENTENCES.closeThursdays),
    await (await chatOf(platform, SAMPLE.admin)).ask(SENTENCES.giveCredit),
  ]
  const chat = await chatOf(platform)
  const { plan } = await chat.ask(SENTENCES.closeThursdays)
  // Switched off after the plan was proposed, so that both ways are tested: a new request gets no
  // plan, and a waiting plan with the right hash can no longer be approved.
  await platform.control.run(setAssistantCommand, { actionsEnabled: false })
  asked.push(await chat.ask(SENTENCES.remember))
  expect(asked.map((told) => told.plan)).toEqual([undefined, undefined, undefined])
  expect(outcomeOf(await chat.act(plan.id, 'approve', { hash: plan.hash }))).toBe('409 AGENT_ACTIONS_DISABLED')
})
