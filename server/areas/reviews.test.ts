/*
 * Plays the owner of a sample business against the review routes, with reviews arriving through
 * the survey command and time moved by the platform's control. Several tests share one path: a
 * review arrives, a setting or moderation touches it, the clock advances, and the state it settled
 * in is read back. The others check paging, who may read what, the public page and the notices
 * about low ratings.
 */
import { expect, test } from 'vitest'
import type { Review, ReviewPage } from '@/features/surveys/model/review'
import { DAY } from '../platform/clock'
import { deliveries } from '../records/app-devices'
import { SAMPLE } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'
import { answerSurveyCommand } from './survey-commands'

const platform = testPlatform()
const IN = `/workspace/${SAMPLE.businessA.id}`
const owner = () => platform.as(SAMPLE.owner)
const list = async (query = {}): Promise<ReviewPage> => (await owner().get(`${IN}/reviews`, query)).data
const moderate = (id: string, body: object) => owner().post(`${IN}/reviews/${id}/moderate`, body)
const arrive = async (score: number, consent = true) =>
  (await platform.control.run(answerSurveyCommand, { score, consent })).reviewId
/**
 * Searches just the first page. The list runs newest first, so a review that has just arrived is
 * on it; an older id could come back as undefined.
 */
const stateOf = async (reviewId: string) => (await list()).items.find(({ id }) => id === reviewId)?.publishState

test('pages neither repeat nor skip when a review arrives between them, and counts agree with the filters', async () => {
  const seen: Review[] = []
  // This page is read before the new review arrives. With 60 reviews in pages of 20, the loop
  // pushes two pages and stops at the third, whose cursor is null: 40 in seen plus 20 in page. The
  // newcomer has a higher serial than the cursor, so it shifts nothing.
  let page = await list()
  await arrive(5)
  for (; page.nextCursor; page = await list({ cursor: page.nextCursor })) seen.push(...page.items)
  expect(new Set([...seen, ...page.items].map(({ id }) => id)).size).toBe(60)
  expect(seen).toHaveLength(40)

  for (const filter of [{}, { stars: 5 }]) {
    for (const [state, count] of Object.entries((await list(filter)).counts))
      expect((await list({ ...filter, state, limit: 100 })).items, state).toHaveLength(count)
  }
  const { counts } = await list()
  // A count of zero would agree with an empty list and prove nothing in the unfiltered round of
  // the loop above.
  expect(Object.values(counts)).not.toContain(0)
  expect((await owner().get(`${IN}/reviews/summary`)).data).toMatchObject({
    count: 61,
    needsReplyCount: counts.needs_reply,
  })
})

test.each([
  ['auto_all', 2, 'published'],
  ['auto_high', 4, 'published'],
  ['auto_high', 3, 'pending'],
  ['manual', 5, 'pending'],
])('under %s a review of %i is %s after the waiting time, also once hidden', async (publishMode, score, state) => {
  // The review arrives before the settings change, so the mode and the waiting time must also hold
  // for reviews that are already waiting.
  const id = await arrive(score)
  await owner().put(`${IN}/survey-settings`, { publishMode, autoPublishAfterDays: 1 })
  expect(await stateOf(id)).toBe('pending')
  await platform.control.advance(DAY)
  expect(await stateOf(id)).toBe(state)

  // Poor scores need the acknowledged warning, or hiding is refused. A further day must not
  // publish a hidden review, and unhiding gives the state its mode and age call for: published for
  // a 2 under auto_all, pending for a 5 under manual.
  await moderate(id, { action: 'hide', reason: 'other', acknowledgedWarning: true })
  await platform.control.advance(DAY)
  expect(await stateOf(id)).toBe('hidden')
  expect((await moderate(id, { action: 'unhide' })).data).toMatchObject({ publishState: state, hideReason: null })
})

test('nothing of a review without consent becomes public', async () => {
  const id = await arrive(5, false)
  const reply = (visibility: string) => owner().put(`${IN}/reviews/${id}/reply`, { visibility, text: 'ممنون' })
  expect(outcomeOf(await moderate(id, { action: 'publish' }))).toBe('409 REVIEW_NO_CONSENT')
  expect(outcomeOf(await reply('public'))).toBe('409 REVIEW_NO_CONSENT')
  expect((await reply('private')).data.replies).toEqual({ private: { text: 'ممنون' } })
  // No acknowledgement is needed for a 5. Ten days later unhiding must still lead to not_public,
  // not to pending or published.
  await moderate(id, { action: 'hide', reason: 'other' })
  await platform.control.advance(10 * DAY)
  expect((await moderate(id, { action: 'unhide' })).data.publishState).toBe('not_public')
})

test('a poor review is hidden only after a warning with the true figures', async () => {
  const id = await arrive(3)
  const { items } = await list({ limit: 100 })
  // The new review of 3 counts as low itself, and as it is still pending it lowers the published
  // share. With 61 reviews, 50 of them published, transparency would be 50 / 61.
  const low = items.filter(({ headline }) => Number(headline) <= 3)
  const shown = (among: Review[]) => among.filter(({ publishState }) => publishState === 'published').length

  expect((await moderate(id, { action: 'hide', reason: 'abuse' })).error).toMatchObject({
    code: 'SURVEY_HIDE_WARNING',
    details: { transparency: shown(items) / items.length, lowCount: low.length, shownLowCount: shown(low) },
  })
  // The refusal must leave the review as it was.
  expect(await stateOf(id)).toBe('pending')
})

test("the two replies are separate texts, and the team reads neither the private one nor the owner's note", async () => {
  const path = `${IN}/reviews/${await arrive(5)}`
  await owner().put(`${path}/reply`, { visibility: 'public', text: 'برای همه' })
  await owner().put(`${path}/reply`, { visibility: 'private', text: 'برای شما' })
  expect((await owner().delete(`${path}/reply/public`)).data.replies).toEqual({ private: { text: 'برای شما' } })

  expect((await owner().patch(path, { internalNote: 'با سارا حرف بزنم' })).data.internalNote).toBe('با سارا حرف بزنم')
  const [seenByStaff] = (await platform.as(SAMPLE.staff).get(`${IN}/reviews`)).data.items
  expect(seenByStaff).toMatchObject({ internalNote: null, replies: {} })
  // toMatchObject compares subsets, so the empty replies above would also accept a private reply;
  // the key needs its own check.
  expect(seenByStaff.replies).not.toHaveProperty('private')
})

test('the public page has reviews only while the owner wants them, and from the third on', async () => {
  const shown = async () => {
    const markup = await (await fetch(`${platform.outsideOrigin}/w/${SAMPLE.slug}`)).text()
    const { rating, reviews } = JSON.parse(markup.match(/<script id="content"[^>]*>(.*?)<\/script>/)?.[1] ?? '')
    return { rating, quotes: reviews.length }
  }
  const change = (patch: object) => owner().put(`${IN}/survey-settings`, patch)
  const none = { rating: null, quotes: 0 }
  const labels = ['کیفیت کار', 'وقت‌شناسی', 'نظافت', 'برخورد همکاران ما چطور بود؟']
  const parts = labels.map((label) => ({ label, average: expect.any(Number) }))
  // The limit lies above the number of sample reviews, so items.length can stand for the whole
  // published count.
  const { items } = await list({ state: 'published', limit: 100 })

  expect(await shown()).toMatchObject({ rating: { count: items.length, parts }, quotes: 4 })
  await change({ pageSurveyId: null })
  expect((await shown()).rating.parts).toEqual([])
  await change({ showSection: false })
  expect(await shown()).toEqual(none)

  await change({ showSection: true, publishMode: 'manual' })
  // Hiding from index 3 on leaves three published reviews, the fewest that still show. Hiding one
  // more leaves two, and both rating and quotes disappear. Manual mode keeps waiting reviews from
  // being published meanwhile.
  for (const { id } of items.slice(3))
    await moderate(id, { action: 'hide', reason: 'other', acknowledgedWarning: true })
  expect((await shown()).rating.count).toBe(3)
  await moderate(items[0]?.id ?? '', { action: 'hide', reason: 'other', acknowledgedWarning: true })
  expect(await shown()).toEqual(none)
})

test('a poor rating is told to the owner and the admins, a good one to nobody', async () => {
  for (const score of [4, 3]) await arrive(score)
  // One entry per recipient, from the 3 alone; a notice for the 4 would lengthen the list.
  const told = platform.store.list(deliveries, { type: 'customer_low_rating' }).map(({ accountId }) => accountId)
  expect(told).toEqual([SAMPLE.owner.accountId, SAMPLE.admin.accountId])
})
