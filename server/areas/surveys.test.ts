/*
 * Exercises the survey endpoints as a signed-in owner against a test platform whose clock the
 * tests set themselves. The usual path is to publish a survey, choose it in the settings, close
 * visits, advance the clock until invitations come due, run the customer's commands, and read the
 * report. The helpers at the top all work on the one sample workspace. The last two tests turn to
 * the survey in which the owner is the one being asked.
 */
import { describe, expect, test } from 'vitest'
import { DAY, HOUR, MINUTE } from '../platform/clock'
import { smsWalletOf, smsWallets } from '../records/sms-wallets'
import { SURVEY_TEMPLATES } from '../records/survey-templates'
import { SAMPLE, SURVEYS, TEAM, VISITS } from '../seed/sample'
import { outcomeOf, testClient, testPlatform } from '../testing'
import { answerSurveyCommand, openSurveyCommand } from './survey-commands'

const platform = testPlatform()
const IN = `/workspace/${SAMPLE.businessA.id}`
const owner = () => platform.as(SAMPLE.owner)
/**
 * A PUT that carries only the fields to change: the route merges them into the stored settings.
 */
const change = (patch: object) => owner().put(`${IN}/survey-settings`, patch)
const reportOf = async ({ id }: { id: string }) => (await owner().get(`${IN}/surveys/${id}/report`)).data
/**
 * Expects 200 itself, so a visit that is closed twice must succeed both times.
 */
const close = async ({ orderId }: { orderId: string }) =>
  expect(outcomeOf(await owner().post(`/orders/${orderId}/quick-complete`))).toBe('200')

test('a draft may be faulty, and reaches customers only by a publishing that passes', async () => {
  const { data: created } = await owner().post(`${IN}/surveys`, { title: 'تازه', templateKey: 'quick' })
  const { definition } = SURVEY_TEMPLATES.quick
  // With no version yet, `currentVersion` is null and not 0.
  expect(created).toMatchObject({ status: 'draft', draft: { definition }, published: null, currentVersion: null })
  const path = `${IN}/surveys/${created.id}`
  // Activation by status needs a published version; the first publishing below activates the
  // survey by itself.
  expect(outcomeOf(await owner().patch(path, { status: 'active' }))).toBe('409 SURVEY_NOT_PUBLISHED')
  expect((await owner().post(`${path}/publish`)).data).toMatchObject({ status: 'active', currentVersion: 1 })

  await owner().patch(path, { status: 'paused' })
  // The empty title is valid in shape, so the draft saves, and only publishing objects to it.
  const faulty = { ...definition, questions: [{ id: 'q_a', type: 'text', title: '' }] }
  const { data: saved } = await owner().put(`${path}/draft`, { title: 'تازه', definition: faulty })
  // The faulty draft sits beside the published definition and does not touch it.
  expect(saved).toMatchObject({ draft: { definition: faulty }, published: { definition } })
  expect((await owner().post(`${path}/publish`)).error?.message).toBe('متن سؤال را بنویسید.')

  // The title is trimmed to an empty string, which the draft route accepts and publishing refuses.
  await owner().put(`${path}/draft`, { title: ' ', definition })
  expect(outcomeOf(await owner().post(`${path}/publish`))).toBe('400 SURVEY_INVALID')
  await owner().put(`${path}/draft`, { title: 'تازه', definition })
  // The draft equals version 1 again, so publishing adds no version.
  expect((await owner().post(`${path}/publish`)).data, 'the same questions').toMatchObject({ currentVersion: 1 })
  // Different questions do make version 2. The status stays 'paused': publishing again does not
  // resume a survey that was paused, unlike the first publishing of a draft.
  await owner().put(`${path}/draft`, { title: 'تازه', definition: { ...definition, questions: [] } })
  expect((await owner().post(`${path}/publish`)).data).toMatchObject({ status: 'paused', currentVersion: 2 })
})

test('settings merge the sending, replace the links, and send none but an active survey', async () => {
  await change({ mapLinks: { balad: 'https://example.com/a', neshan: 'https://example.com/b' } })
  // `mapLinks` is replaced as a whole, so balad and neshan are gone when the links are compared
  // below.
  await change({ mapLinks: { google: 'https://example.com/c' } })
  expect(outcomeOf(await change({ mapLinks: { google: 'javascript:alert(1)' } }))).toBe('400 VALIDATION_ERROR')
  // Turning the sending on needs an active survey: a draft, a paused one and none at all are
  // refused alike.
  for (const surveyId of [SURVEYS.draft.id, SURVEYS.paused.id, null])
    expect(outcomeOf(await change({ afterVisit: { enabled: true, surveyId } }))).toBe('400 SURVEY_NOT_ACTIVE')

  await owner().patch(`${IN}/surveys/${SURVEYS.active.id}`, { status: 'paused' })
  // The chosen survey has just been paused, yet the delay can change, because this patch neither
  // chooses a survey nor turns the sending on.
  const { data } = await change({ afterVisit: { delay: '60' } })
  expect(data.afterVisit).toEqual({ enabled: true, surveyId: SURVEYS.active.id, delay: '60' })
  expect(data.mapLinks).toEqual({ google: 'https://example.com/c' })
  // This patch does name the paused survey, but passes because it turns the sending off.
  expect(outcomeOf(await change({ afterVisit: { ...data.afterVisit, enabled: false } }))).toBe('200')
})

describe('after a visit', () => {
  /** A survey without a history, so that its report holds only what the test brings about. */
  async function sendNew(questions: object[] = [], delay = '120') {
    // The given questions replace those of the template; the rest of its definition stays.
    const definition = { ...SURVEY_TEMPLATES.quick.definition, questions }
    const { data: survey } = await owner().post(`${IN}/surveys`, { title: 'تازه', definition })
    await owner().post(`${IN}/surveys/${survey.id}/publish`)
    // Has to follow the publishing, as the settings refuse a survey that is not active. A cooldown
    // of 0 days keeps earlier invitations from holding these back.
    await change({ afterVisit: { enabled: true, surveyId: survey.id, delay }, customerCooldownDays: 0 })
    return survey
  }

  // 12:00 plus 120 minutes is 14:00. From 20:30 the same delay ends at 22:30, and from 21:00 one
  // of 240 minutes ends at 01:00; both are moved to 10:00 in the morning that follows.
  test.each([
    ['120', '2026-11-09T12:00', '2026-11-09T14:00'],
    ['next_morning', '2026-11-09T12:00', '2026-11-10T10:00'],
    ['120', '2026-11-09T20:30', '2026-11-10T10:00'],
    ['240', '2026-11-09T21:00', '2026-11-10T10:00'],
  ])('with the delay %s, one closed at %s is asked about at %s', async (delay, closedAt, sentAt) => {
    const survey = await sendNew([], delay)
    await platform.control.setClock(`${closedAt}:00+03:30`)
    await close(VISITS.leftBooked)
    // Closing the same visit again must not bring a second invitation: the count at the end is 1.
    await close(VISITS.leftBooked)
    // One minute before the expected time nothing may be sent; the advance of two minutes then
    // lands one minute after it, which pins the moment from both sides.
    await platform.control.setClock(Date.parse(`${sentAt}:00+03:30`) - MINUTE)
    expect((await reportOf(survey)).funnel.invited).toBe(0)
    await platform.control.advance(2 * MINUTE)
    expect((await reportOf(survey)).funnel.invited).toBe(1)
  })

  // Written straight to the store, keeping the wallet's other fields.
  const emptyWallet = () =>
    platform.store.put(smsWallets, { ...smsWalletOf(platform.store, SAMPLE.businessA.id), balance: 0 })

  // Each obstacle arises after the visit was closed, so the cases pass only if the conditions are
  // looked at again when the invitation comes due.
  test.each<[string, (surveyId: string) => unknown]>([
    ['sending was switched off meanwhile', () => change({ afterVisit: { enabled: false } })],
    ['the survey was paused', (id) => owner().patch(`${IN}/surveys/${id}`, { status: 'paused' })],
    ['the customer was asked lately', () => change({ customerCooldownDays: 90 })],
    ['the wallet is empty', emptyWallet],
  ])('nothing goes out when %s', async (_, hinder) => {
    const survey = await sendNew()
    await close(VISITS.leftBooked)
    await hinder(survey.id)
    // A whole day is far beyond the delay of 120 minutes, so 0 means not sent and not merely not
    // yet sent.
    await platform.control.advance(DAY)
    expect((await reportOf(survey)).funnel.invited).toBe(0)
  })

  test('the report counts what was sent, opened and answered', async () => {
    const choices = [
      { id: 'c_a', label: 'الف' },
      { id: 'c_b', label: 'ب' },
    ]
    // `q_why` shows only for an overall score of 3 or less, so one of the two answers below meets
    // its condition and the other does not.
    const survey = await sendNew([
      { id: 'q_staff', type: 'rating', title: '{staff}', perStaff: true, allowNa: true },
      { id: 'q_nps', type: 'nps', title: 'معرفی' },
      { id: 'q_many', type: 'multi', title: 'کدام', choices, allowOther: true },
      { id: 'q_why', type: 'text', title: 'چرا', visibleIf: { q: 'q_overall', op: 'lte', value: 3 } },
    ])
    for (const visit of [VISITS.leftBooked, VISITS.leftPaid, VISITS.leftUnpaid, VISITS.leftRunning]) await close(visit)
    // Three hours outlast the delay of 120 minutes, so all four invitations are out before the
    // first answer.
    await platform.control.advance(3 * HOUR)

    // No customer is named, so each call takes the newest invitation that is not finished, and the
    // second call reaches another one than the first.
    const answer = (score: number, answers: Record<string, number | string | string[]>) =>
      platform.control.run(answerSurveyCommand, { score, answers })
    // A score of 5 hides `q_why`; its text is sent all the same to show that it is dropped.
    await answer(5, { q_staff: 'na', q_nps: 7, q_many: ['c_a', 'other:پ'], q_why: 'پرسیده نشد' })
    await answer(2, { q_staff: 3, q_nps: 6, q_many: ['c_a'], q_why: 'دیر شد' })
    // Opens a third invitation without finishing it, and the fourth stays unopened: hence 3 opened
    // and 2 finished of 4.
    await platform.control.run(openSurveyCommand, {})

    // The headline is (5 + 2) / 2 = 3.5. The staff question counts both responses but averages 3,
    // since 'na' has no score. `q_why` counts 1, and only the text given with the score of 2 is
    // listed.
    expect(await reportOf(survey)).toMatchObject({
      funnel: { invited: 4, opened: 3, finished: 2 },
      headline: { count: 2, avg: 3.5, histogram: [0, 1, 0, 0, 1] },
      items: [
        { count: 2, avg: 3 },
        { avg: null, nps: { promoters: 0, passives: 1, detractors: 1, score: -50 } },
        { count: 2, choices: [{ count: 2 }, { count: 0 }, { label: 'سایر', count: 1 }] },
        { count: 1 },
      ],
      texts: [{ text: 'دیر شد' }],
    })

    // A later version changes nothing of what was answered.
    const definition = { ...SURVEY_TEMPLATES.quick.definition, questions: [] }
    await owner().put(`${IN}/surveys/${survey.id}/draft`, { title: 'تازه', definition })
    await owner().post(`${IN}/surveys/${survey.id}/publish`)
    // The first entry is skipped: the second is the earlier response, the one with the score of 5.
    const [, first] = (await owner().get(`${IN}/reviews`)).data.items
    // `toMatchObject` also compares the length of arrays, so three entries after the first prove
    // that the hidden `q_why` was not kept. The placeholder in the staff title is filled with the
    // member's name.
    expect(first.answers.slice(1)).toMatchObject([
      { title: TEAM.sara.fullName, display: 'نظری ندارم' },
      { display: '۷ از ۱۰' },
      { display: 'الف، سایر: پ' },
    ])
  })
})

test("the platform's survey keeps saved answers, can be put off, and stays finished", async () => {
  const query = `?workspaceId=${SAMPLE.businessA.id}`
  const pending = async () => (await owner().get(`/me/surveys/pending${query}`)).data.items
  // Relies on the sample data holding a pending survey for this owner.
  const [{ invitationId }] = await pending()
  const save = (answers: object, finish: boolean) =>
    owner().put(`/me/surveys/${invitationId}/answers${query}`, { answers, finish })

  // Saved without finishing, so the wish can be looked for once the survey returns.
  await save({ q_wish: 'گزارش' }, false)
  await owner().post(`/me/surveys/${invitationId}/later${query}`)
  expect(await pending()).toEqual([])
  // Putting off hides the survey for a time only: four days later it is pending again, with the
  // saved wish.
  await platform.control.advance(4 * DAY)
  expect(await pending()).toMatchObject([{ answers: { q_wish: 'گزارش' } }])

  // The saved wish alone is not enough to finish; with `q_overall` added, the next call goes
  // through.
  expect(outcomeOf(await save({}, true))).toBe('400 SURVEY_INCOMPLETE')
  await save({ q_overall: 4 }, true)
  // A late save without `finish` is answered with 200 but does not reopen the survey, as the empty
  // list after it shows.
  expect(outcomeOf(await save({ q_overall: 1 }, false))).toBe('200')
  expect(await pending()).toEqual([])
})

test("the support team, signed in as the owner, neither sees nor answers the platform's survey", async () => {
  const query = `?workspaceId=${SAMPLE.businessA.id}`
  // Read as the owner first, so that the support session addresses an invitation that exists and
  // is refused for what it is, not for a wrong id.
  const [{ invitationId }] = (await owner().get(`/me/surveys/pending${query}`)).data.items
  const code = await platform.control.supportCode(SAMPLE.businessA.id)
  const { data } = await platform.anonymous.post('/v2/auth/support-login', { code })
  const support = testClient(platform.origin, data.accessToken)
  const answers = await Promise.all([
    support.get(`/me/surveys/pending${query}`),
    support.post(`/me/surveys/${invitationId}/opened${query}`),
    support.post(`/me/surveys/${invitationId}/later${query}`),
    support.put(`/me/surveys/${invitationId}/answers${query}`, { answers: { q_overall: 5 }, finish: true }),
  ])
  // The block covers reading as well as opening, putting off and answering.
  expect(answers.map(outcomeOf)).toEqual(Array(4).fill('403 SUPPORT_SESSION_BLOCKED'))
})
