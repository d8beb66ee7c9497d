/*
 * Gives business A its surveys, then replays how customers were invited after completed visits,
 * answered, and had their reviews handled. It reads appointments and orders, so the visits must
 * have been replayed before. Surveys and settings are stored first, invitations are made from
 * oldest to newest, and the latest answered ones are matched with the stories in LATEST and
 * EARLIER. Each action gets an Act with its own past moment, and the due reviews are published
 * last, at the real time of seeding.
 */
import { wireToInstant } from '@/core/dates/tehran'
import type { Act } from '../books/act'
import { hideReview, publishDueReviews, publishReview, replyToReview } from '../books/reviews'
import { answerInvitation, askOwner, invite, openInvitation, publishSurvey, surveyedVisitOf } from '../books/surveys'
import { answersOf, type Opinion } from '../outside/survey-respondent'
import { HOUR } from '../platform/clock'
import type { Store, Stored } from '../platform/store'
import { appointments, byStart } from '../records/appointments'
import { orders } from '../records/orders'
import { reviews, type StoredReview } from '../records/reviews'
import { SURVEY_TEMPLATES, type SurveyTemplateKey } from '../records/survey-templates'
import { definitionOf, putSurveySettings, surveySettingsOf, surveys } from '../records/surveys'
import type { Seed } from './context'
import { SAMPLE, SURVEYS } from './sample'
import { BY } from './timeline'

const workspaceId = SAMPLE.businessA.id
const REVIEW_COUNT = 60

/**
 * One thing the business does with a review. It must return the stored result, because the next
 * handler works on that: noted writes back the whole row it was given, so an outdated review would
 * undo an earlier reply.
 */
type Handle = (act: Act, review: Stored<StoredReview>) => Stored<StoredReview>

interface Story extends Opinion {
  isPrivate?: boolean
  handled?: Handle[]
}

const published: Handle = ({ store }, review) => publishReview(store, review)
const hidden: Handle = ({ store }, review) => hideReview(store, review, 'personal_data', true)

const replied =
  (text: string, visibility: 'public' | 'private' = 'public'): Handle =>
  (act, review) =>
    replyToReview(act, review, visibility, text)

const noted =
  (followupState: StoredReview['followupState'], internalNote: string): Handle =>
  ({ store }, review) =>
    store.put(reviews, { ...review, followupState, internalNote })

/** The newest reviews, newest first, so that the first page shows every state. */
// biome-ignore format: a table, one review a line
const LATEST: Story[] = [
  { score: 5, comment: 'همان چیزی شد که می‌خواستم. سر وقت هم شروع کردند.' },
  { score: 2, comment: 'چهل دقیقه منتظر ماندم و کسی توضیحی نداد.', handled: [noted('open', 'آن روز دو نوبت روی هم افتاده بود.')] },
  { score: 4, comment: 'کارشان تمیز است.\nفقط جای پارک سخت پیدا می‌شود.', handled: [published, replied('ممنون از شما. کوچهٔ پشتی معمولاً جا دارد.')] },
  { score: 3, comment: 'بد نبود، ولی قیمت بیشتر از چیزی شد که گفته بودند.', isPrivate: true, handled: [replied('حق با شماست. برای توضیح تماس می‌گیریم.', 'private'), noted('contacted', 'مابه‌التفاوت در نوبت بعد کم شود.')] },
  { score: 5, comment: 'عالی بود. من همسایهٔ پلاک ۱۲، واحد ۳ هستم؛ سر بزنید.', handled: [hidden] },
  { score: 3, comment: 'نتیجه خوب بود اما سالن خیلی شلوغ بود.', handled: [published] },
]

/** The older ones, round and round. */
const EARLIER: Story[] = [
  { score: 5, comment: 'با حوصله و دقیق کار می‌کنند.', handled: [replied('خوشحالیم که راضی بودید.')] },
  { score: 5 },
  { score: 4, comment: 'راضی بودم. کاش پنجشنبه‌ها وقت بیشتری داشتید.' },
  { score: 5, comment: 'محیط آرام و تمیز، برخورد عالی.', handled: [replied('لطف دارید. منتظرتان هستیم.')] },
  { score: 4, isPrivate: true },
  { score: 5, comment: 'دو سال است فقط همین‌جا می‌آیم.', handled: [replied('ممنون که همراه ما هستید.')] },
  { score: 3, comment: 'کمی عجله‌ای تمام شد.', handled: [published, replied('ببخشید. دفعهٔ بعد جبران می‌کنیم.')] },
  { score: 5, comment: 'پیش از شروع همه‌چیز را توضیح دادند.' },
  { score: 4, handled: [replied('ممنون از امتیازتان.')] },
  { score: 5, comment: 'نوبت گرفتن راحت بود و معطل نشدم.' },
  { score: 5, comment: 'به دوستانم هم معرفی کردم.', handled: [replied('از معرفی‌تان ممنونیم.')] },
  { score: 4, comment: 'خوب بود؛ صدای موسیقی کمی بلند بود.' },
  { score: 1, comment: 'از نتیجه راضی نبودم.', isPrivate: true, handled: [noted('resolved', 'رایگان ترمیم شد.')] },
]

/**
 * Stores an unpublished survey with no versions and returns the row, which publishSurvey can take
 * directly.
 */
function putSurvey(store: Store, { id, name }: (typeof SURVEYS)['active'], template: SurveyTemplateKey) {
  const draft = SURVEY_TEMPLATES[template].definition
  return store.put(surveys, { id, workspaceId, title: name, status: 'draft', draft, versions: [] })
}

/** Business B has no survey yet. */
export const seedSurveys: Seed = ({ store, now }) => {
  const actAt = (at: number): Act => ({ store, now: at, actor: BY.owner, isQuiet: true })

  // Published first and paused afterwards, so that it has gone through publication like the active
  // one; the status after the spread replaces the one publishSurvey returned.
  store.put(surveys, { ...publishSurvey(store, putSurvey(store, SURVEYS.paused, 'loyalty')), status: 'paused' })
  putSurvey(store, SURVEYS.draft, 'first_visit')
  const { id: surveyId } = publishSurvey(store, putSurvey(store, SURVEYS.active, 'full_visit'))
  putSurveySettings(store, workspaceId, {
    ...surveySettingsOf(store, workspaceId),
    afterVisit: { enabled: true, surveyId, delay: '120' },
    customerCooldownDays: 7,
    publishMode: 'auto_high',
    autoPublishAfterDays: 3,
    pageSurveyId: surveyId,
  })

  const invitations = store
    .list(appointments, { workspaceId, status: 'completed' })
    .sort(byStart)
    .flatMap(({ orderId, customerId, endTime }) => {
      const order = store.linked(orders, orderId)
      // An end time that can't be read counts as now, which puts sentAt in the future, so the next
      // check drops the visit.
      const sentAt = (wireToInstant(endTime) ?? now) + 2 * HOUR
      // Leaves room for the whole story: a visit that ended at 12:00 is invited at 14:00, answered
      // at 15:00 and handled at 16:00, so it takes part only from 16:00 on. Otherwise reviews
      // would carry times that are still to come.
      if (order.isOpen || sentAt + 2 * HOUR > now) return []
      return invite(actAt(sentAt), surveyedVisitOf(store, order, customerId)) ?? []
    })
    .sort((a, b) => a.createdAt - b.createdAt)

  // One in five invitations stays unanswered (places 2, 7, 12 and so on), and of the rest the
  // newest 60 get a review, or fewer if there are not that many. The oldest-first order above is
  // what makes slice pick the newest.
  const answered = invitations.filter((_, place) => place % 5 !== 2).slice(-REVIEW_COUNT)
  // Opening goes by a different rhythm than answering, so places 2 and 12 are opened without an
  // answer, while 7 and 17 get neither.
  for (const [place, invitation] of invitations.entries()) if (place % 2 === 0) openInvitation(store, invitation)
  for (const [turn, invitation] of answered.entries()) {
    // Age 0 is the newest. With 60 answers the last turn takes LATEST[0], ages 0 to 5 use up
    // LATEST, and age 6 goes on with EARLIER[6]; the 13 earlier stories repeat from there, so age
    // 13 takes EARLIER[0].
    const age = answered.length - 1 - turn
    const story = LATEST[age] ?? EARLIER[age % EARLIER.length] ?? { score: 5 }
    const answers = answersOf(definitionOf(store, invitation), invitation, story, turn)
    const act = actAt(invitation.createdAt + HOUR)
    let review = answerInvitation(act, invitation, answers, !story.isPrivate)
    // The handlers of one story share the same moment, an hour after the answer, so only their
    // order in the list tells which came first.
    for (const handle of story.handled ?? []) review = handle(actAt(act.now + HOUR), review)
  }
  // Comes after the handling, so that it meets the reviews in the state their stories left them
  // in.
  publishDueReviews(store, workspaceId, now)

  askOwner(store, workspaceId)
}
