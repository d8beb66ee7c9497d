// When the business and its people work.

import { PERSIAN_WEEKDAYS_LONG } from '@/core/dates/jalali'
import { instantToWireDay } from '@/core/dates/tehran'
import { getWeekDayFromJalaliDate } from '@/features/working-hours/availability'
import { WHOLE_DAY } from '@/features/working-hours/closures'
import { describeStaffDay } from '@/features/working-hours/day-ranges'
import { type DayRange, WEEKDAYS } from '@/features/working-hours/working-hours'
import { formatJalaliDay } from '@/kit/format/day-and-time'
import type { PlanDraft } from '../../records/assistant'
import { members } from '../../records/members'
import { openingRangesOf, staffDayOf, workingHours } from '../../records/working-hours'
import { doubtAbout } from '../doubt'
import { memberName, oneDay, visitsOf, visitsOn, wordDay } from '../facts'
import { type Week, wordRanges, wordWeekdays } from '../operations/calendar'
import { step } from '../operations/operation-list'
import { waitingDraftOf } from '../plans'
import {
  type Asking,
  answerTo,
  bullets,
  choices,
  count,
  form,
  options,
  order,
  paragraphs,
  type Reply,
  type Topics,
  wish,
} from '../reply'
import { SENTENCES } from '../sentences'
import {
  ANY_WEEKDAY,
  dayIn,
  EVERY_DAY,
  exactDayIn,
  mentions,
  readHours,
  WEEKDAY_WORDS,
  weekdaysIn,
  wordsForDay,
} from '../words'
import { isCancellable, readyToCancel } from './calendar'

const tools = ['get_working_hours']

/**
 * This is Saturday to Thursday only as long as WEEKDAYS starts with Saturday, because it simply
 * takes the first six entries.
 */
const SATURDAY_TO_THURSDAY = WEEKDAYS.slice(0, 6)
/**
 * Used when closed days are opened again without hours and no weekday is open whose hours could be
 * copied.
 */
const USUAL_DAY: DayRange = { startTime: '10:00', endTime: '20:00' }
const RECEIPT = { receiptLinks: [{ labelFa: 'ساعت کاری', path: '/settings/working-hours' }] }

const rangesOn = ({ store, workspace }: Asking, weekday: number) => openingRangesOf(store, workspace.id, weekday)

/**
 * A weekday without ranges is a closed one. This reading of an empty list holds throughout, also
 * in the steps that close days.
 */
const openDays = (asking: Asking) => WEEKDAYS.filter((day) => rangesOn(asking, day).length > 0)

function openingHours(asking: Asking): Reply {
  if (openDays(asking).length === 0)
    return { tools, text: 'هنوز ساعت کاری ثبت نکرده‌اید.', followUps: ['ساعت کاری را تنظیم کن'] }
  const lines = WEEKDAYS.map((day) => `**${PERSIAN_WEEKDAYS_LONG[day]}:** ${wordRanges(rangesOn(asking, day))}`)
  return { tools, text: paragraphs('ساعت کاری مجموعه این است:', bullets(lines)), followUps: [SENTENCES.freeTomorrow] }
}

/**
 * Shows where a member departs from the opening hours. Days in mode 'salon' are left out, so a
 * member with no other days joins to an empty string and gets the "same as the business" wording.
 */
function teamHours(asking: Asking): Reply {
  const lines = asking.store.list(members, { workspaceId: asking.workspace.id }).map((member) => {
    const own = openDays(asking)
      .map((day) => staffDayOf(asking.store, member, day))
      .filter(({ mode }) => mode !== 'salon')
      .map(
        (day) =>
          `${PERSIAN_WEEKDAYS_LONG[day.dayOfWeek]} ${describeStaffDay(day, rangesOn(asking, day.dayOfWeek)).text}`,
      )
    return `**${memberName(asking, member)}:** ${own.join('؛ ') || 'مثل مجموعه'}`
  })
  return {
    tools: ['list_staff', ...tools],
    text: paragraphs('همه با ساعت مجموعه کار می‌کنند، مگر روزهایی که اینجا آمده است:', bullets(lines)),
  }
}

/**
 * Both the first question and the retry after an unreadable answer, with a different lead. The
 * topic and the ids 'days' and 'hours' are what HOURS_TOPICS uses to read the answers back, so
 * they have to be renamed together.
 */
export function askHours(lead: string): Reply {
  return {
    text: lead,
    topic: 'hours',
    parts: [
      form(
        {
          id: 'days',
          header: 'روزها',
          prompt: 'چه روزهایی باز هستید؟',
          options: options('شنبه تا پنج‌شنبه', 'شنبه تا چهارشنبه', 'هر روز'),
        },
        {
          id: 'hours',
          header: 'ساعت',
          prompt: 'از چه ساعتی تا چه ساعتی؟',
          options: options('۱۰ تا ۲۰', '۹ تا ۱۸', '۹ تا ۲۱', '۱۴ تا ۲۲'),
        },
      ),
    ],
  }
}

/** The opening hours that wait for approval. */
function proposedWeeks({ store, session }: Asking) {
  const steps = waitingDraftOf(store, session.id)?.steps ?? []
  // The cast is sound because of the filter before it: args has the shape of a Week for this
  // operation, not for others a draft may hold.
  const weeks = steps.filter(({ op }) => op === 'working_hours.set_week').map(({ args }) => args as Week)
  // A waiting proposal that does nothing but close days counts as no proposal. One waiting step
  // that closes Fridays therefore gives an empty list, and new hours are not merged into it.
  return weeks.some(({ ranges }) => ranges.length > 0) ? weeks : []
}

/**
 * Walking through WEEKDAYS gives the days in week order and without duplicates, however the steps
 * are arranged. Days the proposal closes are not included.
 */
const proposedDays = (asking: Asking) =>
  WEEKDAYS.filter((day) => proposedWeeks(asking).some((one) => one.ranges.length > 0 && one.weekdays.includes(day)))

/**
 * closed holds weekday numbers, so the date in the first ten characters of startTime is turned
 * into its weekday before comparing. An empty closed list matches no visit and gives no warning.
 */
function bookedWarnings(asking: Asking, closed: number[]) {
  const booked = visitsOf(asking).filter(
    (visit) => isCancellable(asking, visit) && closed.includes(getWeekDayFromJalaliDate(visit.startTime.slice(0, 10))),
  )
  return booked.length > 0 ? [`${count(booked)} نوبت که از قبل برای این روزها ثبت شده سر جایش می‌ماند.`] : []
}

/**
 * Builds one plan from the new hours and whatever else has to stay or close with them. Empty
 * ranges are allowed: close passes them to take days out of a waiting proposal.
 */
function openingPlan(asking: Asking, named: number[], ranges: DayRange[], closesOthers: boolean): Reply {
  const open = openDays(asking)
  // New hours correct the proposal that waits: all of its open days, or only those that are named.
  const weekdays = [named, proposedDays(asking), open, SATURDAY_TO_THURSDAY].find((days) => days.length > 0) ?? []
  // With closesOthers, days that are open now but not chosen become a closed week. Otherwise the
  // waiting proposal is carried over without the days being rewritten. If it holds Saturday to
  // Thursday 10 to 20 and Thursday is now 10 to 14, the result is Thursday with the new hours and
  // Saturday to Wednesday with the old. The weeks are copied, so the stored draft keeps its own
  // lists.
  const others = (closesOthers ? [{ weekdays: open, ranges: [] }] : proposedWeeks(asking))
    .map((one) => ({ ...one, weekdays: one.weekdays.filter((day) => !weekdays.includes(day)) }))
    .filter((one) => one.weekdays.length > 0)
  // The chosen days were removed from the others, so no later step can overwrite the hours set by
  // the first one.
  const weeks: Week[] = [{ weekdays, ranges }, ...others]
  const week = weeks.map((one) => `${wordWeekdays(one.weekdays)}، ${wordRanges(one.ranges)}`).join('؛ ')
  const plan: PlanDraft = {
    ...RECEIPT,
    goalFa: `ساعت کاری ${week}`,
    titleFa: 'ساعت کاری ثبت شود؟',
    doneFa: 'ساعت کاری ثبت شد.',
    primaryActionFa: 'ثبت کن',
    warnings: bookedWarnings(
      asking,
      weeks.filter((one) => one.ranges.length === 0).flatMap((one) => one.weekdays),
    ),
    steps: weeks.map((one) => step('working_hours.set_week', one)),
    afterwards: `ساعت کاری از این به بعد: ${week}.`,
  }
  return { tools: ['parse_working_hours'], text: `ساعت کاری را این‌طور آماده کردم: **${week}**.`, plan, topic: 'hours' }
}

const HOURS_WORDS = 'ساعت|ساعات|کار|باز|بازیم|هستیم|است|می‌کنیم|عوض|تنظیم|ثبت|تغییر|بده|نه'

/**
 * Takes what is left of the message after the hours were read. Words outside these two groups lead
 * to a doubt instead of a plan built on half the sentence.
 */
const doubtAboutHours = (rest: string) =>
  doubtAbout(rest, [WEEKDAY_WORDS, HOURS_WORDS], 'ساعت کاری شنبه تا چهارشنبه را ۹ تا ۱۸ کن')

function setHours(asking: Asking): Reply {
  const weekdays = weekdaysIn(asking.text)
  // With no open weekday this falls back to weekday 0, which is then closed as well, so usual is
  // empty and USUAL_DAY takes over below.
  const usual = rangesOn(asking, openDays(asking)[0] ?? 0)
  // Hours may be left out only when the named days are all closed now. "Open Friday" then copies
  // the first open day, for example Saturday's 9 to 18. If one of the named days is already open,
  // it is unclear what should change and the form is shown.
  const opensAgain = weekdays.length > 0 && weekdays.every((day) => rangesOn(asking, day).length === 0)
  const { ranges, rest } = readHours(asking.text)
  const meant = ranges ?? (opensAgain ? (usual.length > 0 ? usual : [USUAL_DAY]) : undefined)
  if (!meant) return askHours('دو سؤال کوتاه دارم تا ساعت کاری را آماده کنم.')
  // The last argument is false because a sentence about some days says nothing about the others,
  // which stay as they are.
  return doubtAboutHours(rest) ?? openingPlan(asking, weekdays, meant, false)
}

/**
 * Closes a single date through a closure and leaves the weekly hours alone; repeated closing is
 * handled in close.
 */
function closeDay(asking: Asking, date: string): Reply {
  const dayWord = wordDay(asking, date)
  // The days are compared as strings, which follows the calendar as long as both are written year
  // first with padded months and days. Today itself still passes.
  if (date < instantToWireDay(asking.now)) return { text: `${dayWord} گذشته است و تعطیل نمی‌شود.` }
  // Looks for an active whole-day block on the business itself. A closure that belongs to another
  // entity does not make the day count as closed.
  const dayOff = { ...WHOLE_DAY, entityId: asking.workspace.id, format: 'block', date, isActive: true } as const
  if (asking.store.list(workingHours, dayOff).length > 0)
    return { tools, text: `${dayWord} همین الان هم تعطیل است؛ چیزی را عوض نکردم.` }
  const visits = visitsOn(asking, oneDay(date)).filter((visit) => isCancellable(asking, visit))
  // Visits in ready become cancel steps, and held goes into the reply as text. The closure step
  // comes first, so three ready visits make a plan of four steps.
  const { ready, held } = readyToCancel(asking, visits)
  // Without a visit to cancel there is nothing to choose, so the second action stays undefined and
  // the first is worded as closing alone.
  const hasVisits = ready.length > 0
  // "Tomorrow" would be another day on a card that is still there after midnight.
  const dayName = formatJalaliDay(date, { now: asking.now, relative: false })
  return {
    tools: ['list_appointments'],
    text: paragraphs(
      `تعطیلی ${dayWord} را آماده کردم.`,
      hasVisits && `آن روز ${count(visits)} نوبت دارید. می‌توانید همراه تعطیلی لغوشان کنید، یا نگهشان دارید.`,
      held,
    ),
    plan: {
      ...RECEIPT,
      goalFa: `تعطیلی ${dayName}`,
      titleFa: `${dayName} تعطیل شود؟`,
      primaryActionFa: hasVisits ? 'تعطیل و لغو کن' : 'تعطیل کن',
      primaryActionWithoutOwnFa: hasVisits ? 'فقط تعطیل کن' : undefined,
      steps: [
        step('working_hours.add_closure', { date }),
        ...ready.map(({ id }) => step('appointments.cancel', { appointmentId: id })),
      ],
      afterwards: 'آن روز بسته شد و کسی برایش نوبت آنلاین نمی‌گیرد.',
    },
  }
}

/**
 * Separates closing one date from closing a weekday for good. Doubtful words are dealt with before
 * either path, so no plan is prepared from a sentence that was only partly understood.
 */
function close(asking: Asking): Reply {
  const { text, now } = asking
  const date = dayIn(text, now)
  if (!date) {
    return {
      text: 'کدام روز؟ مثلاً یکی از این‌ها را بگویید.',
      followUps: [SENTENCES.closeTomorrow, SENTENCES.closeFridays],
    }
  }
  // An exact day or the word "this" means a single date. A bare weekday name is not enough and
  // goes on to the weekly part.
  const isOnce = exactDayIn(text, now) !== undefined || mentions(text, 'این.')
  // For a single date, just the words for that date are known; for a weekly closing, the weekday
  // words are.
  const doubt = doubtAbout(
    text,
    ['تعطیل|کل|تمام', isOnce ? wordsForDay(date, now) : WEEKDAY_WORDS],
    SENTENCES.closeTomorrow,
  )
  if (doubt) return doubt
  if (isOnce) return closeDay(asking, date)

  const named = weekdaysIn(text)
  const name = PERSIAN_WEEKDAYS_LONG[getWeekDayFromJalaliDate(date)]
  // One weekday without a plural or "every" can mean either, so both readings are offered as full
  // sentences. The first comes back with "this" and goes to closeDay. The second depends on
  // wordWeekdays giving the plural for a single day, or the same question would return.
  if (named.length === 1 && !mentions(text, `${name}ها|هر.`)) {
    const sentences = [`این ${name} را تعطیل کن`, `${wordWeekdays(named)} را تعطیل کن`]
    return { text: 'فقط همین یک بار، یا هر هفته؟', parts: [choices('کدام؟', sentences)], reason: 'off_topic' }
  }
  // Days that are already closed need no step; if nothing is left, the reply further down says so.
  const weekdays = named.filter((day) => rangesOn(asking, day).length > 0)
  const proposed = proposedDays(asking)
  // Suppose Saturday to Thursday waits for approval and Thursdays are to be closed: five of six
  // days are left, so the proposal is rebuilt with Thursday closed. Closing a day that is already
  // closed and not in the proposal leaves the count unchanged and does not touch it. If no
  // proposed day is left, the closing gets a plan of its own.
  const left = proposed.filter((day) => !named.includes(day))
  // The proposal that waits keeps its other days.
  if (left.length > 0 && (weekdays.length > 0 || left.length < proposed.length))
    return openingPlan(asking, named, [], false)
  if (weekdays.length === 0) return { tools, text: `${wordWeekdays(named)} همین الان هم تعطیل است؛ چیزی را عوض نکردم.` }

  const days = wordWeekdays(weekdays)
  return {
    tools,
    text: `تعطیلی ${days} را آماده کردم. تا تأیید نکنید چیزی عوض نمی‌شود.`,
    plan: {
      ...RECEIPT,
      goalFa: `تعطیل کردن ${days}`,
      titleFa: `${days} تعطیل شود؟`,
      doneFa: `${days} تعطیل شد.`,
      primaryActionFa: 'تعطیل کن',
      warnings: bookedWarnings(asking, weekdays),
      steps: [step('working_hours.set_week', { weekdays, ranges: [] })],
      afterwards: `از این به بعد کسی برای ${days} نوبت آنلاین نمی‌گیرد.`,
    },
  }
}

/**
 * Opening a day and changing the hours share setHours, which tells them apart by whether the text
 * contains hours. The opening order also requires a weekday or "every day".
 */
export const HOURS_WISHES = [
  wish(['ساعت کار|ساعات کار|ساعت‌های کار'], openingHours),
  wish(['ساعت کار|ساعات کار|ساعت‌های کار', 'همکار'], teamHours),
  order(['تعطیل کن.|تعطیل کنید'], close),
  order(['باز کن.', `${ANY_WEEKDAY}|${EVERY_DAY}`], setHours),
  order(['ساعت کار|ساعات کار', 'کن.|بکن.|کنید|بگذار.|بذار.'], setHours),
]

export const HOURS_TOPICS: Topics = {
  hours(asking) {
    const { ranges, rest } = readHours(answerTo(asking, 'hours'))
    // Without form answers this returns undefined, not a reply, so a message that has no hours in
    // it is not treated as a failed answer to the form.
    if (!ranges) return asking.answers && askHours('ساعت را نتوانستم بخوانم. آن را مثل «۹ تا ۱۸» بنویسید.')
    const days = answerTo(asking, 'days')
    // In the form the days are a separate answer and have to be added, or unknown words in them
    // would go unnoticed.
    const doubt = doubtAboutHours(asking.answers ? `${days} ${rest}` : rest)
    // askHours is spread last, so the form and its topic are kept with the doubt's text, and the
    // next answer comes back here.
    if (doubt) return { ...doubt, ...askHours(doubt.text) }
    // The form asks for the open days as a whole, so open days that were not chosen get closed:
    // choosing Saturday to Wednesday closes an open Thursday. Typed hours leave the other days
    // alone.
    return openingPlan(asking, weekdaysIn(days), ranges, asking.answers !== undefined)
  },
}
