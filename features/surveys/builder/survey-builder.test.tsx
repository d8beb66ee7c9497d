/*
 * Drives the builder through the rendered page, by roles and Persian names, and tests
 * `tidyQuestion` directly. `build` wraps the builder in a parent that keeps its value, since the
 * builder is controlled and would not change without one. The first test follows a question from
 * the refused save to a later edit, the second covers the preview and a broken rule.
 */
import { fireEvent, render, screen, within } from '@testing-library/react'
import { useState } from 'react'
import { expect, test } from 'vitest'
import type { SurveyQuestion, SurveyValue } from '../model/survey-definition'
import { tidyQuestion } from './question-edits'
import { SurveyBuilder } from './survey-builder'

function build(questions: SurveyQuestion[]) {
  // An object is returned and not the array, because the array is replaced on each change. Tests
  // must read `seen.questions` again after an event.
  const seen = { questions }
  function Builder() {
    const [value, setValue] = useState<SurveyValue>({
      title: 'نام',
      definition: { overall: { enabled: true, title: 'کلی' }, questions },
    })
    // Written during render, so it holds the questions of the latest one.
    seen.questions = value.definition.questions
    return <SurveyBuilder value={value} onChange={setValue} audience="customer" />
  }
  render(<Builder />)
  return seen
}

/**
 * Looks the dialog up anew on each call, as it closes and opens again within a test. It throws
 * when there is no dialog.
 */
const sheet = () => within(screen.getByRole('dialog'))
/**
 * The button that opens the picker and the one that saves a new question have the same name, so
 * `inside` tells which is meant.
 */
const press = (name: string | RegExp, inside: Pick<typeof screen, 'getByRole'> = screen, role = 'button') =>
  fireEvent.click(inside.getByRole(role, { name }))
const fill = (name: string, value: string) =>
  fireEvent.change(sheet().getByRole('textbox', { name }), { target: { value } })

test('a new question is refused until it is whole, and a changed one keeps its ids and its place', async () => {
  const seen = build([{ id: 'q_first', type: 'date', title: 'کی؟' }])
  press('افزودن سؤال')
  await screen.findByRole('dialog')
  press(/^یک‌گزینه‌ای/, sheet())
  press('افزودن سؤال', sheet())
  const alerts = () => sheet().queryAllByRole('alert')
  // Both choices are blank, yet a single line speaks of them.
  expect(alerts().map((line) => line.textContent)).toEqual(['متن سؤال را بنویسید.', 'متن همهٔ گزینه‌ها را بنویسید.'])
  expect(seen.questions).toHaveLength(1)

  fill('متن سؤال', ' کدام؟ ')
  fill('متن گزینه ۱', 'الف')
  fill('متن گزینه ۲', 'ب')
  // The lines vanish while typing, before save is pressed again.
  expect(alerts()).toEqual([])
  press('افزودن سؤال', sheet())
  const added = seen.questions[1]
  expect(added).toMatchObject({ title: 'کدام؟', choices: [{ label: 'الف' }, { label: 'ب' }] })

  // The sheet has just been saved, so this waits until the row's button can be found.
  fireEvent.click(await screen.findByRole('button', { name: 'بالا بردن کدام؟' }))
  // The row's button begins with the title and goes on with the type. The anchor keeps out the
  // move buttons, which hold the same title further on in their names.
  press(/^کدام؟/)
  await screen.findByRole('dialog')
  fill('متن گزینه ۲', 'پ')
  press('ذخیرهٔ سؤال', sheet())
  const [kept, changed] = added?.choices ?? []
  // The question was moved up, so it is now at 0. Comparing with `added` shows that the question
  // and both choices kept their ids.
  expect(seen.questions[0]).toEqual({ ...added, choices: [kept, { ...changed, label: 'پ' }] })
  expect(seen.questions).toHaveLength(2)
})

test('the preview scores its answers, and a rule on the overall question breaks when that is switched off', () => {
  build([{ id: 'q_low', type: 'text', title: 'چرا؟', visibleIf: { q: 'q_overall', op: 'lte', value: 3 } }])
  press('۲ از ۵', screen, 'radio')
  screen.getByText('امتیاز این پاسخ‌ها: ۲٫۰ از ۵')
  press('امتیاز کلی', screen, 'switch')
  // `getByRole` also demands that this is the only alert on the page.
  expect(screen.getByRole('alert').textContent).toBe('شرط نمایش به سؤالی اشاره دارد که پیش از این سؤال نیست.')
})

test('tidying drops what is blank and what only scoring needs', () => {
  const question: SurveyQuestion = { id: 'q_a', type: 'boolean', title: '؟' }
  const loose = { help: ' ', unit: ' ', weight: 9, good: 'no', required: undefined } as const
  // `toStrictEqual` tells a missing key from one set to undefined, so it proves that the keys are
  // gone.
  expect(tidyQuestion({ ...question, ...loose, labels: { low: ' ', high: '' } })).toStrictEqual(question)
  expect(tidyQuestion({ ...question, scored: true, weight: 2, labels: { low: ' ', high: ' آری ' } })).toStrictEqual({
    ...question,
    scored: true,
    weight: 2,
    labels: { high: 'آری' },
  })
})
