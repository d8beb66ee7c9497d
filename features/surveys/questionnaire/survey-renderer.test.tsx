/*
 * Exercises SurveyRenderer through what a reader sees and presses, in list and stepper mode. A
 * small host component keeps the answers, as a page would, and the tests compare them with the
 * screen and the callbacks. Together they cover missing answers, free text, half-typed numbers and
 * steps that depend on earlier answers.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { type ComponentProps, useState } from 'react'
import { expect, test, vi } from 'vitest'
import type { SurveyAnswers } from '../model/survey-answers'
import type { SurveyQuestion } from '../model/survey-definition'
import { SurveyRenderer } from './survey-renderer'

const choices = [
  { id: 'c_a', label: 'الف' },
  { id: 'c_b', label: 'ب' },
]

/**
 * The returned object is refreshed on each render, so read seen.answers after the event and do not
 * copy it early. The overall question is switched off, which leaves just the questions passed in;
 * extra props come last and can override the mode.
 */
function ask(questions: SurveyQuestion[], props: Partial<ComponentProps<typeof SurveyRenderer>> = {}) {
  const seen = { answers: {} as SurveyAnswers, onFinish: vi.fn() }
  const definition = { overall: { enabled: false, title: '' }, questions }
  function Survey() {
    const [answers, setAnswers] = useState<SurveyAnswers>({})
    seen.answers = answers
    return (
      <SurveyRenderer
        mode="list"
        definition={definition}
        answers={answers}
        onChange={setAnswers}
        onFinish={seen.onFinish}
        {...props}
      />
    )
  }
  render(<Survey />)
  return seen
}

const press = (name: string, role = 'button') => fireEvent.click(screen.getByRole(role, { name }))
/**
 * Needs exactly one textbox on screen, since getByRole throws on none or several.
 */
const type = (value: string) => fireEvent.change(screen.getByRole('textbox'), { target: { value } })

test('the list tells what is missing only after a refused finish, and no longer once it is answered', () => {
  const seen = ask([{ id: 'q_a', type: 'single', title: 'کدام؟', required: true, choices, allowOther: true }])
  // "Other" without text is chosen but still incomplete, which is why the finish below is refused.
  press('سایر', 'radio')
  expect(screen.queryByRole('alert')).toBeNull()
  press('ثبت نظر')
  expect(screen.getByRole('alert').textContent).toBe('به این سؤال جواب بدهید.')
  expect(seen.onFinish).not.toHaveBeenCalled()

  type('پ')
  expect(screen.queryByRole('alert')).toBeNull()
  press('ثبت نظر')
  expect(seen.answers).toEqual({ q_a: { choice: 'other', other: 'پ' } })
  expect(seen.onFinish).toHaveBeenCalledOnce()
})

test('several choices keep their order with the free text last, and leave no key when none is left', () => {
  const seen = ask([{ id: 'q_a', type: 'multi', title: 'کدام؟', choices, allowOther: true }])
  press('ب')
  press('سایر')
  type('پ')
  press('الف')
  expect(seen.answers).toEqual({ q_a: ['c_b', 'c_a', 'other:پ'] })
  // Strict equality matters after this: an answer left behind as a key with the value undefined
  // would fail the check.
  for (const tile of ['سایر', 'ب', 'الف']) press(tile)
  expect(seen.answers).toStrictEqual({})
})

test.each([
  ['-', '-', {}],
  ['۱.', '۱.', { q_a: 1 }],
  ['-٢٫٥', '-۲.۵', { q_a: -2.5 }],
])('the number typed as %s stays on screen as %s', (typed, shown, answers) => {
  // The negative min is what allows the minus sign to be typed.
  const seen = ask([{ id: 'q_a', type: 'number', title: 'چند؟', min: -5 }])
  // Starts from a real answer, so "-" must remove the 7 and not merely fail to add a number.
  type('7')
  type(typed)
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe(shown)
  expect(seen.answers).toStrictEqual(answers)
})

test('the steps wait for a required answer, follow the rules, and hand the focus to each new title', () => {
  const onStepChange = vi.fn()
  const seen = ask(
    [
      { id: 'q_a', type: 'nps', title: 'چند؟', required: true },
      { id: 'q_low', type: 'text', title: 'چرا؟', required: true, visibleIf: { q: 'q_a', op: 'lte', value: 6 } },
      { id: 'q_last', type: 'boolean', title: 'باز هم؟' },
    ],
    { mode: 'stepper', onStepChange },
  )
  const next = () => screen.getByRole<HTMLButtonElement>('button', { name: 'ادامه' })
  expect(next().disabled).toBe(true)
  // Zero has to count as an answer to a required question. It also meets the "at most 6" rule, so
  // the follow-up question appears and there are three steps.
  press('۰ از ۱۰', 'radio')
  press('ادامه')
  expect(document.activeElement?.textContent).toBe('چرا؟')
  // Spaces alone do not satisfy a required text, although they are stored as typed.
  type('  ')
  expect(next().disabled).toBe(true)

  press('قدم قبل')
  // Nine breaks the rule, so the follow-up drops out and the next step is the last question.
  press('۹ از ۱۰', 'radio')
  press('ادامه')
  press('خیر', 'radio')
  press('ثبت نظر')
  // Each call holds the zero-based step and the number of steps: forward to 1 of 3, back to 0 of
  // 3, then forward to 1 of 2 once the follow-up is gone.
  expect(onStepChange.mock.calls).toEqual([
    [1, 3],
    [0, 3],
    [1, 2],
  ])
  // The hidden question's text stays in the answers, and a "no" is kept as false rather than
  // dropped.
  expect(seen.answers).toEqual({ q_a: 9, q_low: '  ', q_last: false })
  expect(seen.onFinish).toHaveBeenCalledOnce()
})
