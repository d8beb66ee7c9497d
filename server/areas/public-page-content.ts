/*
 * Gathers what a business's public page shows into one plain object. The entry function starts
 * from a page record and its workspace, narrows the active services once, and lets separate
 * helpers work out the team, the rating with its quoted reviews, and the opening hours. Because
 * the team is matched against that same narrowed list, a member's services are ones the page also
 * offers. A single `now` runs through it, so due reviews, today's hours and the open flag are
 * judged at one moment.
 */
import { instantToWire, instantToWireDay } from '@/core/dates/tehran'
import type { MapPoint } from '@/features/map/map-point'
import type { PageThemeConfig } from '@/features/page-look/page-theme-config'
import type { ContactInfo } from '@/features/public-page/workspace-online'
import { STAFF_MARK } from '@/features/surveys/model/survey-answers'
import { scoreResponse } from '@/features/surveys/model/survey-score'
import { fillSurveyText } from '@/features/surveys/model/survey-text'
import { getWeekDayFromJalaliDate, isTimeWithinRanges } from '@/features/working-hours/availability'
import { type DayRange, WEEKDAYS } from '@/features/working-hours/working-hours'
import { recommendedLookOf } from '../books/online-page'
import type { Store, Stored } from '../platform/store'
import { customers } from '../records/customers'
import { members, personOf } from '../records/members'
import type { OnlinePage } from '../records/online-pages'
import { autoPublishAt, averageHeadlineOf, averageOf, reviews, type StoredReview } from '../records/reviews'
import { type Service, services, staffServices } from '../records/services'
import { surveySettingsOf, surveys } from '../records/surveys'
import { openingRangesOf, openRangesOn } from '../records/working-hours'
import { type Workspace, workspaces } from '../records/workspaces'
import { linesOf, policyOf } from './policy-preview'
import { commentOf } from './review-answers'

/** Fewer would tell more about a single customer than about the business. */
const LEAST_REVIEWS = 3
const REVIEWS_SHOWN = 4

/** In a question about the member who served the customer: its average is that of all members. */
const WHOLE_STAFF = 'همکاران ما'

type ShownService = Pick<
  Stored<Service>,
  'id' | 'name' | 'description' | 'estimatedDuration' | 'priceType' | 'estimatedPrice'
>

/** All that the page in `site/` draws. Anybody may read it, so it holds nothing but what is shown. */
export interface PublicPageContent {
  /**
   * Apart from being passed on in the content, it changes one thing: a preview prefers the draft
   * look over the published one.
   */
  isPreview: boolean
  now: number
  look: PageThemeConfig
  name: string
  tagline: string | null
  /** The pictures are addresses. */
  logo: string | null
  hero: string | null
  gallery: string[]
  services: ShownService[]
  /** `parts` are what the owner's chosen survey asks one by one. */
  rating: { average: number; count: number; parts: { label: string; average: number }[] } | null
  reviews: { id: string; name: string; score: number | null; comment: string; reply: string | null }[]
  team: { id: string; name: string; services: string[] }[]
  city: string | null
  address: string | null
  /**
   * Null unless both coordinates are set.
   */
  point: MapPoint | null
  about: string | null
  contactInfo: ContactInfo | null
  /** Of booking, with the owner's own note. */
  rules: string[]
  /** From Saturday on. */
  hours: DayRange[][]
  /**
   * The weekday number of the current date, comparable with the entries of WEEKDAYS.
   */
  today: number
  isOpen: boolean
}

type Reviews = Pick<PublicPageContent, 'rating' | 'reviews'>

/**
 * Removes the member from a scored item's id but keeps a matrix row that follows, because the
 * match stops before the next `#`. Question `q1` with the mark, member `m7` and then `#r2` becomes
 * `q1#r2`, the same key that the parts below are built with.
 */
const MEMBER_IN_ITEM = new RegExp(`${STAFF_MARK}[^#]*`)

/** A question that was asked about each member has one average for all of them. */
function ratingPartsOf(store: Store, workspaceName: string, surveyId: string | null, shown: StoredReview[]) {
  // The latest version supplies the questions and labels, and also scores reviews that were
  // answered earlier. With no survey chosen, or one without versions, there are no parts.
  const definition = store.get(surveys, surveyId)?.versions.at(-1)
  if (!definition) return []
  // Only reviews of the chosen survey count here, though the headline average covers the others
  // too. The normalized score is stretched to a scale of 1 to 5: 0 gives 1, 0.5 gives 3 and 1
  // gives 5.
  const scores = shown
    .filter((review) => review.surveyId === surveyId)
    .flatMap(({ answers }) => scoreResponse(definition, answers).items)
    .map(({ itemId, normalized }) => ({ part: itemId.replace(MEMBER_IN_ITEM, ''), score: 1 + 4 * normalized }))

  // A matrix yields one part per row, any other question a single part. Their order here is the
  // order on the page.
  const parts = definition.questions.flatMap(({ id, type, title, rows = [] }) =>
    type === 'rating_matrix'
      ? rows.map((row) => ({ part: `${id}#${row.id}`, label: row.label }))
      : { part: id, label: fillSurveyText(title, { workspace: workspaceName, staff: WHOLE_STAFF }) },
  )
  // A part whose average is null, such as a question type that yields no scores, is left out
  // instead of being shown empty.
  return parts.flatMap(({ part, label }) => {
    const average = averageOf(scores.filter((one) => one.part === part).map(({ score }) => score))
    return average === null ? [] : { label, average }
  })
}

function reviewsOf(store: Store, workspace: Stored<Workspace>, now: number): Reviews {
  const settings = surveySettingsOf(store, workspace.id)
  // A review counts once it is published or its automatic publishing time has come. A null time
  // becomes Infinity, so such a review waits for an explicit publish.
  const published = store
    .list(reviews, { workspaceId: workspace.id })
    .filter((review) => review.publishState === 'published' || (autoPublishAt(review, settings) ?? Infinity) <= now)
  // With two published reviews neither the average nor the quotes appear; the third brings both,
  // provided the owner shows the section.
  if (!settings.showSection || published.length < LEAST_REVIEWS) return { rating: null, reviews: [] }

  const average = averageHeadlineOf(published)
  const parts = ratingPartsOf(store, workspace.name, settings.pageSurveyId, published)
  // Runs through the list backwards on a copy, so `published` keeps its order. Reviews without a
  // comment drop out before the cut to four, yet they still count in the rating.
  const quoted = published.toReversed().flatMap((review) => {
    const { id, headline: score, replies } = review
    const comment = commentOf(store, review)
    const name = store.linked(customers, review.customerId).firstName
    return comment ? { id, name, score, comment, reply: replies.public?.text ?? null } : []
  })
  return {
    rating: average ? { average, count: published.length, parts } : null,
    reviews: quoted.slice(0, REVIEWS_SHOWN),
  }
}

function teamOf(store: Store, workspaceId: string, offered: ShownService[]) {
  return store.list(members, { workspaceId, onlineBookable: true }).flatMap((member) => {
    // Read by member alone; the match with the offered services is what limits the result to
    // active services of this workspace. A member with no name or no matching service is left off
    // the page.
    const rows = store.list(staffServices, { userId: member.id, isActive: true })
    const own = offered.filter(({ id }) => rows.some(({ serviceId }) => serviceId === id))
    const name = personOf(store, member).fullName
    return name && own.length > 0 ? { id: member.id, name, services: own.map((service) => service.name) } : []
  })
}

/** Today's are those of the date: on a day off the usual ones would bring customers to a closed door. */
function hoursOf(store: Store, workspaceId: string, now: number) {
  const date = instantToWireDay(now)
  const today = getWeekDayFromJalaliDate(date)
  const open = openRangesOn(store, workspaceId, date)
  const hours = WEEKDAYS.map((weekday) => (weekday === today ? open : openingRangesOf(store, workspaceId, weekday)))
  // Characters 11 to 15 of the wire time are its hours and minutes, such as `14:30`. They are
  // checked against today's date-specific ranges, so a day off reads as closed.
  return { hours, today, isOpen: isTimeWithinRanges(instantToWire(now).slice(11, 16), open) }
}

/**
 * Does not check whether the page is active; the caller decides that by the record it passes in.
 * The look falls back from draft (in a preview) to published to the recommended one, so there is
 * always a look to draw. Picture keys get a leading slash to become addresses.
 */
export function publicPageContent(store: Store, page: OnlinePage, now: number, isPreview: boolean): PublicPageContent {
  const { workspaceId, tagline, city, address, latitude, longitude, about, contactInfo } = page
  const workspace = store.linked(workspaces, workspaceId)
  const offered = store.list(services, { workspaceId, isActive: true }).map((service): ShownService => {
    // Copied field by field because the type alone would not remove the record's other fields, and
    // they would travel into the public page's JSON.
    const { id, name, description, estimatedDuration, priceType, estimatedPrice } = service
    return { id, name, description, estimatedDuration, priceType, estimatedPrice }
  })
  return {
    ...{ isPreview, now, tagline, city, address, about, contactInfo },
    look: (isPreview ? page.draft : null) ?? page.published ?? recommendedLookOf(workspace),
    name: workspace.name,
    logo: page.logo && `/${page.logo}`,
    hero: page.heroImage && `/${page.heroImage}`,
    gallery: page.galleryImages.map((key) => `/${key}`),
    services: offered,
    team: teamOf(store, workspaceId, offered),
    rules: linesOf(policyOf(store, workspace)),
    point: latitude !== null && longitude !== null ? { latitude, longitude } : null,
    ...reviewsOf(store, workspace, now),
    ...hoursOf(store, workspaceId, now),
  }
}
