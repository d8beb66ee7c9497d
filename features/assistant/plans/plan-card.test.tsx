/*
 * Renders the whole card, works it through its buttons, checkboxes and fields, and checks what
 * reaches the handlers. The first tests cover which steps an approval names, the later ones
 * sending and failure, deadlines, and corrected prices. In the expected calls, steps are s1, s2
 * and so on in the order given, and the hash is h1 unless a test sets another.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { AppError } from '@/core/errors/app-error'
import { samplePlan } from '@/testing/sample-plan'
import { PLAN_ACTION_FAILED, PLAN_ACTIONS_DISABLED, PLAN_BANNER_COPY } from '../model/plan-copy'
import type { PlanView } from '../model/plan-view'
import { PlanCard } from './plan-card'

/**
 * `other` stands in for the handlers that no test looks at. `change` rerenders the same mounted
 * card, so that its state meets a new plan, as it would when the plan is updated on screen.
 */
function showCard(plan: PlanView) {
  const [onApprove, onRevise, other] = [vi.fn(), vi.fn(), vi.fn()]
  const handlers = { onApprove, onRevise, onCancel: other, onEdit: other, onUndo: other, onRetry: other }
  const { rerender } = render(<PlanCard plan={plan} {...handlers} />)
  return { onApprove, onRevise, change: (next: PlanView) => rerender(<PlanCard plan={next} {...handlers} />) }
}

/**
 * The async `act` lets promises started by the click settle before the next assertion. `getByRole`
 * throws unless exactly one element matches, so each press also checks that the control is there.
 */
const press = (name: string | RegExp, role = 'button') => act(async () => screen.getByRole(role, { name }).click())
/**
 * Anchored at the start only, because the label may go on with a count.
 */
const APPROVE = /^انجام بده/
const CONFIRM = /تأیید جداگانه/

test('money is given only after its own tick, which counts for one version of the plan', async () => {
  const steps = [{ money: true }, { tier: 'T3' }, {}]
  const { onApprove, change } = showCard(samplePlan(steps))
  await press(CONFIRM, 'checkbox')
  // Same steps under a new hash: the tick given to h1 must not carry over to h2.
  change(samplePlan(steps, { hash: 'h2' }))
  await press(APPROVE)
  expect(onApprove).not.toHaveBeenCalled()
  // The refused press leads the owner to the box that is missing its tick.
  expect(document.activeElement).toBe(screen.getByRole('checkbox', { checked: false }))

  await press(CONFIRM, 'checkbox')
  await press(APPROVE)
  expect(onApprove.mock.calls).toEqual([['h2', { stepIds: ['s1', 's2'], skipStepIds: [] }]])
})

test('the second button approves without the steps that need their own approval, ticked or not', async () => {
  const { onApprove } = showCard(
    samplePlan([{ money: true }, { tier: 'T3' }, {}], { primaryActionWithoutOwnFa: 'فقط بقیه' }),
  )
  // The tick is there to show that it makes no difference to this button: s1 is skipped all the
  // same.
  await press(CONFIRM, 'checkbox')
  await press('فقط بقیه')
  expect(onApprove.mock.calls).toEqual([['h1', { stepIds: [], skipStepIds: ['s1', 's2'] }]])
})

test('an unticked group is left out, money and all, and nothing is sent when no group is left', async () => {
  const { onApprove } = showCard(
    samplePlan([{ groupFa: 'الف' }, { groupFa: 'دوم', money: true }, { groupFa: 'دوم', tier: 'T3' }]),
  )
  await press(/^الف/, 'checkbox')
  await press(/^دوم/, 'checkbox')
  await press(APPROVE)
  expect(onApprove).not.toHaveBeenCalled()

  await press(/^الف/, 'checkbox')
  // The label counts one task, s1. It needs no approval of its own and is not listed, while s2 and
  // s3 of the unticked group are skipped.
  await press('انجام بده · ۱ کار')
  expect(onApprove.mock.calls).toEqual([['h1', { stepIds: [], skipStepIds: ['s2', 's3'] }]])
})

test.each([
  [new AppError('خاموش', { code: 'AGENT_ACTIONS_DISABLED' }), PLAN_ACTIONS_DISABLED],
  [new AppError('Failed to fetch', { isNetworkError: true }), PLAN_ACTION_FAILED],
  [new AppError('اجازه ندارید.'), 'اجازه ندارید.'],
])('an approval is sent once, and its failure (%s) frees the button', async (failure, shown) => {
  const { onApprove } = showCard(samplePlan())
  // The promise executor runs at once and puts `reject` here, so the test decides when the request
  // fails. Until then the card is busy, and the second press has to be dropped.
  let fail = (_: unknown) => {}
  onApprove.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)))
  await press(APPROVE)
  await press(APPROVE)
  expect(onApprove).toHaveBeenCalledTimes(1)

  await act(async () => fail(failure))
  expect(screen.getByRole('alert').textContent).toBe(shown)
  // The mocked promise served one call only; this one returns undefined, succeeds, and must clear
  // the old alert.
  await press(APPROVE)
  expect(onApprove).toHaveBeenCalledTimes(2)
  expect(screen.queryByRole('alert')).toBeNull()
})

test('the offers to approve and to undo end by the clock', () => {
  // The deadline is in the Persian calendar and Tehran time: 1404-02-10 is 30 April 2025, and
  // 14:30 there is 11:00 UTC. The clock therefore starts ten seconds before it, and the 15 seconds
  // below end five seconds after. Only dates and intervals are faked.
  vi.useFakeTimers({ now: Date.UTC(2025, 3, 30, 10, 59, 50), toFake: ['Date', 'setInterval', 'clearInterval'] })
  const deadline = '1404-02-10T14:30'
  showCard(samplePlan([{}], { expiresAt: deadline }))
  showCard(samplePlan([{}], { status: 'succeeded', undo: { available: true, until: deadline } }))
  const offers = () => screen.queryAllByRole('button', { name: /^(انجام بده|برگرداندن)/ })
  expect(offers()).toHaveLength(2)

  act(() => vi.advanceTimersByTime(15_000))
  expect(offers()).toEqual([])
  expect(screen.getAllByRole('heading')[0]?.textContent).toContain(PLAN_BANNER_COPY.expired)
})

test('a guessed price is corrected in place, and only a new value is sent', async () => {
  const details = [{ labelFa: 'قیمت پیشنهادی', valueFa: '۱۰۰' }]
  const { onRevise } = showCard(samplePlan([{ summaryFa: 'ثبت «رنگ»', details }]))
  // The first value is unchanged and the second is abandoned with Escape, so neither is sent. The
  // third is sent without its surrounding spaces.
  for (const [value, key] of [
    ['۱۰۰', 'Enter'],
    ['۳۰۰', 'Escape'],
    [' ۲۰۰ ', 'Enter'],
  ]) {
    await press(/^۱۰۰/)
    fireEvent.change(screen.getByRole('textbox'), { target: { value } })
    fireEvent.keyDown(screen.getByRole('textbox'), { key })
  }
  expect(onRevise.mock.calls).toEqual([['قیمت «رنگ» را ۲۰۰ کن.']])
})

test('what was typed over the guesses is sent in place of the approval, however the fields were left', async () => {
  const guessed = (name: string, valueFa: string) => ({
    summaryFa: `ثبت «${name}»`,
    details: [{ labelFa: 'قیمت پیشنهادی', valueFa }],
  })
  const { onApprove, onRevise } = showCard(samplePlan([guessed('رنگ', '۴۰۰'), guessed('براشینگ', '۵۰۰')]))
  onRevise.mockResolvedValue(true)
  const type = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } })
  await press(/^۴۰۰/)
  type('۸۰۰')
  // One field is left by blur, while the other is still open when the button is pressed, as a
  // scripted click moves no focus. Both values must end up in one message.
  fireEvent.blur(screen.getByRole('textbox'))
  await press(/^۵۰۰/)
  type('۹۰۰')
  await press(APPROVE)
  expect(onRevise.mock.calls).toEqual([['قیمت «رنگ» را ۸۰۰ کن. قیمت «براشینگ» را ۹۰۰ کن.']])
  expect(onApprove).not.toHaveBeenCalled()

  // Once it was answered, the plan is approved as it stands.
  await press(APPROVE)
  expect(onApprove).toHaveBeenCalledTimes(1)
})
