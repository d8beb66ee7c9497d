/*
 * Runs the whole builder page against a fake server and checks what becomes of edits when requests
 * are slow, refused or overtaken by another device. Each test opens the page through
 * `openBuilder`, sets the answers it needs, acts through the visible controls and then waits for
 * the page to come to rest. Checks cover both the screen and the requests that were sent.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { currentPlace, replace } from '@/core/router/history'
import { toast } from '@/kit/feedback/toast'
import { FetchDefaultsProvider } from '@/shell/frame/guard/fetch-defaults-provider'
import { fakeServer, holdRequests } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import type { SurveyRecord } from '../model/survey'
import { surveyBuilderPath } from '../survey-paths'
import { SurveyBuilderPage } from './survey-builder-page'

const SURVEY = '/workspace/w1/surveys/s1'
const definition = { overall: { enabled: true, title: 'کلی' }, questions: [] }
/**
 * Published with the same definition as its draft, and active, so the page shows the receiving
 * switch that `rested` depends on.
 */
const survey: SurveyRecord = {
  id: 's1',
  title: 'قدیم',
  status: 'active',
  draft: { definition },
  published: { definition },
  currentVersion: 1,
  stats: { answered: 0, headlineAvg: null },
}

const name = () => screen.getByRole<HTMLInputElement>('textbox')
const type = (value: string) => fireEvent.change(name(), { target: { value } })
const button = (text: string) => screen.getByRole<HTMLButtonElement>('button', { name: text })
const saveButton = () => button('ذخیرهٔ پیش‌نویس')
/**
 * The switch is disabled while an action runs, so its being enabled again marks the end of a save,
 * publish or status change. An archived or unpublished survey has no such switch, and this would
 * time out.
 */
const rested = () =>
  waitFor(() => expect(screen.getByRole<HTMLButtonElement>('switch', { name: 'دریافت پاسخ' }).disabled).toBe(false))

/**
 * The address has to be in place before rendering, because the page takes the survey's id from the
 * query. Success toasts are replaced by a spy, so tests read messages from `told` instead of the
 * screen.
 */
async function openBuilder() {
  signInAs('owner')
  const server = fakeServer()
  server.answer(`GET ${SURVEY}`, survey)
  replace(surveyBuilderPath('s1'))
  await waitFor(() => expect(currentPlace().address).toBe(surveyBuilderPath('s1')))
  const told = vi.spyOn(toast, 'success').mockReturnValue('')
  render(<SurveyBuilderPage />, { wrapper: FetchDefaultsProvider })
  await screen.findByRole('textbox')
  return { server, told }
}

// The first row has a trailing space that the stored name lacks: the field takes over the stored
// name and nothing is left to save. In the second, typing went on during the save and must
// survive. In the third, the old name is typed back; it equals what was first loaded but not what
// is stored now, so it still counts as unsaved.
test.each([
  ['تازه ', 'تازه', true],
  ['تازه‌تر', 'تازه‌تر', false],
  ['قدیم', 'قدیم', false],
])(
  'a name that reads "%s" when the save is answered then reads "%s"; all is saved: %s',
  async (typed, shown, isSaved) => {
    await openBuilder()
    // Held back so that the second typing falls between the click on save and the server's answer.
    const answer = holdRequests(`PUT ${SURVEY}/draft`)
    type('تازه ')
    fireEvent.click(saveButton())
    type(typed)
    answer({ title: 'تازه' }, { ...survey, title: 'تازه' })
    await rested()
    expect(name().value).toBe(shown)
    expect(saveButton().disabled).toBe(isSaved)
  },
)

// The answer to the status change carries the old name, so taking it over whole would wipe out
// what was typed.
test('switching the survey off leaves unsaved edits as they are', async () => {
  const { server, told } = await openBuilder()
  server.answer(`PATCH ${SURVEY}`, { ...survey, status: 'paused' })
  type('تازه')
  fireEvent.click(screen.getByRole('switch', { name: 'دریافت پاسخ' }))
  await rested()
  expect(told.mock.calls).toEqual([['نظرسنجی خاموش شد']])
  expect(name().value).toBe('تازه')
  expect(saveButton().disabled).toBe(false)
})

// Publishing and previewing both save the draft first. When that save is refused, neither the
// publish request nor the change of page may follow, and the typed name has to stay.
test('a draft that could not be saved is neither published nor previewed', async () => {
  const { server, told } = await openBuilder()
  server.refuse(`PUT ${SURVEY}/draft`, 500, 'INTERNAL_ERROR')
  type('تازه')
  fireEvent.click(button('انتشار تغییرها'))
  await rested()
  fireEvent.click(screen.getByRole('link', { name: 'پیش‌نمایش' }))
  await rested()

  // One attempt comes from the publish button and one from the preview link.
  expect(server.sent(`PUT ${SURVEY}/draft`)).toHaveLength(2)
  expect(server.sent(`POST ${SURVEY}/publish`)).toEqual([])
  expect(told).not.toHaveBeenCalled()
  expect(currentPlace().address).toBe(surveyBuilderPath('s1'))
  expect(name().value).toBe('تازه')
})

// The address is checked only after the second save, so a departure that was merely put off by the
// typing would be noticed too.
test('who types on while the survey is being published stays, also after her next save', async () => {
  const { server, told } = await openBuilder()
  server.answer(`PUT ${SURVEY}/draft`, ({ body }) => ({ ...survey, title: (body as SurveyRecord).title }))
  const answer = holdRequests(`POST ${SURVEY}/publish`)
  type('تازه')
  fireEvent.click(button('انتشار تغییرها'))
  // Typing resumes only once the publish request is out, when the draft with the earlier name has
  // already been stored.
  await waitFor(() => expect(server.sent(`POST ${SURVEY}/publish`)).toHaveLength(1))
  type('تازه‌تر')
  answer({}, { ...survey, title: 'تازه' })
  await rested()
  expect(name().value).toBe('تازه‌تر')

  fireEvent.click(saveButton())
  await rested()
  expect(told.mock.calls.map(([text]) => text)).toEqual(['نظرسنجی منتشر شد', 'پیش‌نویس ذخیره شد'])
  expect(currentPlace().address).toBe(surveyBuilderPath('s1'))
})

// `toEqual` treats a property that is `undefined` like a missing one, so the first row accepts a
// toast whose options hold no description.
test.each([
  ['s1', undefined],
  ['another', expect.stringContaining('بعد از نوبت فرستاده نمی‌شود')],
])('while visits are followed by the survey %s, publishing s1 also says: %s', async (surveyId, description) => {
  // Answered before the page is rendered, so that the settings are there when it first asks for
  // them.
  fakeServer().answer('GET /workspace/w1/survey-settings', { afterVisit: { enabled: true, surveyId } })
  const { server, told } = await openBuilder()
  server.answer(`PUT ${SURVEY}/draft`, survey)
  server.answer(`POST ${SURVEY}/publish`, survey)
  type('تازه')
  fireEvent.click(button('انتشار تغییرها'))
  await waitFor(() => expect(told.mock.calls).toEqual([['نظرسنجی منتشر شد', { description }]]))
})

// After the page has loaded, the stored draft gets a question and another name, while the owner
// only turns the overall rating off. The save must send the newer name and question together with
// her one change. In the second row the page has not reloaded, so the newer draft can come only
// from the fetch made while saving.
test.each([
  ['and is seen after a return to the panel', true],
  ['while nobody has left this one', false],
])('a question that another device has added is kept by the save of older edits, %s', async (_, isSeen) => {
  const { server } = await openBuilder()
  const question = { id: 'q_new', type: 'text' as const, title: 'چرا؟' }
  const grown = { ...definition, questions: [question] }
  server.answer(`GET ${SURVEY}`, { ...survey, title: 'دیگر', draft: { definition: grown } })
  server.answer(`PUT ${SURVEY}/draft`, ({ body }) => ({ ...survey, ...(body as object), draft: body }))
  fireEvent.click(screen.getByRole('switch', { name: 'امتیاز کلی' }))

  if (isSeen) {
    // The clock moves on by a minute so that the focus event counts as a return that loads the
    // survey again.
    vi.setSystemTime(Date.now() + 60_000)
    window.dispatchEvent(new Event('focus'))
    await screen.findByText('چرا؟')
    expect(name().value).toBe('دیگر')
  }
  fireEvent.click(saveButton())
  await rested()
  expect(server.sent(`PUT ${SURVEY}/draft`).map(({ body }) => body)).toEqual([
    { title: 'دیگر', definition: { ...grown, overall: { ...definition.overall, enabled: false } } },
  ])
})
