/*
 * Drives the reply dock through keys and button presses, and checks what reaches its callbacks and
 * what stays on screen. showDock wraps the dock in a conversation element whose value decides
 * whether keys count while nothing holds the focus, and its change function rerenders the same
 * tree, so the dock's state and the text in the composer live on between steps. The last two tests
 * call the device-setup state functions directly, without rendering.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { samplePlan } from '@/testing/sample-plan'
import type { Question } from '../model/message-parts'
import { PlanCard } from '../plans/plan-card'
import { installStepState, notificationStepState } from './device-setup-steps'
import { ReplyDock, type ReplyDockProps } from './reply-dock'

/**
 * The second option has no value, so its label stands in for one: picking both in question b sends
 * 'one' and 'b2'.
 */
const question = (id: string, fields: Partial<Question> = {}): Question => ({
  id,
  header: '',
  prompt: id,
  multiple: false,
  allowOther: true,
  options: [{ labelFa: `${id}1`, value: 'one' }, { labelFa: `${id}2` }],
  ...fields,
})

function showDock(fields: Partial<ReplyDockProps>, surface = 'page') {
  const [onAnswer, onSkipQuestions, other] = [vi.fn(), vi.fn(), vi.fn()]
  // Changes are laid over the first fields each time and do not add up, so a prop given in one
  // change is gone in the next unless it is repeated.
  const draw = (changes: Partial<ReplyDockProps> = {}) => (
    <div data-vorli-conversation={surface}>
      <ReplyDock
        isSending={false}
        composer={<textarea />}
        renderPlanCard={(plan, options) => (
          <PlanCard plan={plan} onApprove={other} onCancel={other} onUndo={other} onRetry={other} {...options} />
        )}
        onFocusComposer={other}
        {...{ onAnswer, onSkipQuestions, ...fields, ...changes }}
      />
    </div>
  )
  const { rerender } = render(draw())
  return { onAnswer, onSkipQuestions, change: (changes: Partial<ReplyDockProps>) => rerender(draw(changes)) }
}

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }))
const key = (name: string) => fireEvent.keyDown(document.body, { key: name })
const write = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } })

test('a form sends its words and its values, in the order of the options', () => {
  const questions = [question('a', { header: 'الف' }), question('b', { multiple: true })]
  const { onAnswer } = showDock({ questionPart: { id: 'f', questions } })
  // Key 3 is past the two options and does nothing, 1 picks a1 and moves on to b, and Enter stays
  // there because b has no pick yet.
  key('3')
  key('1')
  key('Enter')
  // Back at a, the written answer replaces the pick a1, which is why its values are sent empty.
  press('سؤال قبلی')
  press('چیز دیگری…')
  write(' خودم ')
  press('بعدی')
  // An Arabic 2 and a Persian 1 count like Latin digits. They pick b2 before b1, yet the answer
  // lists b1 first.
  key('٢')
  key('۱')
  expect(onAnswer).not.toHaveBeenCalled()
  press('ارسال (۲)')
  const items = [
    { questionId: 'a', values: [], other: 'خودم' },
    { questionId: 'b', values: ['one', 'b2'] },
  ]
  expect(onAnswer.mock.calls).toEqual([['الف: خودم · b1، b2', { partId: 'f', items }]])
})

test('a form made of choices sends only words, and in the side panel leaves the page its keys', () => {
  const questionPart = { id: 'legacy-choices:m1:0', questions: [question('a')] }
  const { onAnswer, onSkipQuestions } = showDock({ questionPart }, 'panel')
  // Nothing in the panel holds the focus, so both keys are left to the page; with 'page' the 1
  // would have answered a1.
  key('1')
  key('Escape')
  press('a2')
  expect(onAnswer.mock.calls).toEqual([['a2', undefined]])
  expect(onSkipQuestions).not.toHaveBeenCalled()
})

test('the approval bar hides the composer without emptying it, and comes back after a message', () => {
  const { change } = showDock({})
  write('نیمه‌کاره')
  const dockPlan = samplePlan()
  change({ dockPlan })
  // Looked up anew on each call, since the bar is removed and later built again.
  const bar = () => screen.getByRole('button', { name: 'انجام بده' }).closest('[data-slot=approval-bar]')
  expect(bar()).not.toBeNull()
  // The textarea is still mounted under a hidden parent, which a query by role passes over.
  expect(screen.queryByRole('textbox')).toBeNull()

  press('تغییر')
  expect(screen.getByRole<HTMLTextAreaElement>('textbox').value).toBe('نیمه‌کاره')
  screen.getByRole('button', { name: 'بازگشت به تأیید' })
  // Sending also forgets the choice to write, so the bar returns by itself once isSending is
  // false.
  change({ dockPlan, isSending: true })
  expect(bar()).toBeNull()
  change({ dockPlan })
  expect(bar()).not.toBeNull()
})

// Each row is laid over a supported device with no permission asked and no subscription. A denied
// permission outweighs a subscription, a subscription outweighs an unavailable server, and a
// server state still undefined reads as checking.
test.each([
  [{ subscribed: true, permission: 'granted', serverAvailable: false }, 'done'],
  [{ subscribed: true, permission: 'denied', serverAvailable: true }, 'denied'],
  [{ permission: 'granted', serverAvailable: false }, 'unsupported'],
  [{}, 'checking'],
  [{ serverAvailable: true }, 'available'],
] as const)('notifications with %j are %s', (facts, state) =>
  expect(notificationStepState({ support: 'supported', permission: 'default', subscribed: false, ...facts })).toBe(
    state,
  ),
)

test("inside another app's browser nothing counts as installed", () =>
  expect(installStepState({ flow: 'in-app-browser', markedDone: true })).toBe('in-app-browser'))
