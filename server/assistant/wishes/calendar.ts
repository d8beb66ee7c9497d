// Visits: which there are, when there is room, and confirming or cancelling them.

import { PERSIAN_WEEKDAYS_LONG } from '@/core/dates/jalali'
import { instantToWire, instantToWireDay } from '@/core/dates/tehran'
import { addDaysToJalaliString } from '@/core/dates/wire'
import { isDepositBlockingConfirm } from '@/features/payments/deposit'
import { getWeekDayFromJalaliDate } from '@/features/working-hours/availability'
import { formatRanges } from '@/features/working-hours/day-ranges'
import type { DayRange } from '@/features/working-hours/working-hours'
import { formatTime } from '@/kit/format/day-and-time'
import { unclosedOrders } from '../../areas/order-list'
import { isKept } from '../../areas/period-figures'
import { freeSlots } from '../../books/availability'
import { waitingStatusOf } from '../../books/waitlist'
import { DAY } from '../../platform/clock'
import type { Stored } from '../../platform/store'
import { type Appointment, appointments, byStart } from '../../records/appointments'
import { customers } from '../../records/customers'
import { depositOf } from '../../records/deposits'
import { members } from '../../records/members'
import { orders } from '../../records/orders'
import { services } from '../../records/services'
import { waitlistEntries } from '../../records/waitlist'
import { doubtAbout, doubtAboutDay } from '../doubt'
import {
  customerName,
  isOn,
  memberName,
  nameAmong,
  namedCustomers,
  oneDay,
  thisMonth,
  thisWeek,
  visitsOf,
  visitsOn,
  wordDay,
  wordsForCustomers,
} from '../facts'
import { step } from '../operations/operation-list'
import {
  type Asking,
  bullets,
  button,
  choices,
  count,
  order,
  paragraphs,
  type Reply,
  someOf,
  tally,
  verbatim,
  wish,
} from '../reply'
import { SENTENCES } from '../sentences'
import { ANY_WEEKDAY, dayIn, mentions, wordsForDay } from '../words'

type Visit = Stored<Appointment>

const tools = ['list_appointments']

/**
 * Without the day, as under a heading that already names it, the filter drops the false value, so
 * no stray comma stands before the time. One order can hold several services, and their names are
 * joined.
 */
function wordVisit(asking: Asking, visit: Appointment, withDay = true) {
  const names = asking.store.linked(orders, visit.orderId).items.map(({ serviceName }) => serviceName)
  const when = [withDay && wordDay(asking, visit.startTime), formatTime(visit.startTime)].filter(Boolean).join('، ')
  return `**${when}** ${customerName(asking, visit.customerId)} · ${verbatim(names.join('، '))}`
}

const listed = (asking: Asking, visits: Visit[], withDay?: boolean) =>
  someOf(asking, visits, (visit) => wordVisit(asking, visit, withDay))

/**
 * Wire times are compared as strings, which works because both sides have the same format with the
 * largest unit first. A visit that starts at this very moment can no longer be cancelled.
 */
export const isCancellable = ({ now }: Asking, { status, startTime }: Appointment) =>
  (status === 'pending' || status === 'booked') && startTime > instantToWire(now)

/**
 * Deposits are looked up by order, so the visit's order id is passed on under the name id. A visit
 * without a deposit gives undefined.
 */
const depositStatusOf = ({ store }: Asking, { orderId: id, workspaceId }: Appointment) =>
  depositOf(store, { id, workspaceId })?.status

/** A receipt that waits stands in the way of cancelling, and would stop a plan halfway. */
export function readyToCancel(asking: Asking, visits: Visit[]) {
  // Splits the visits by whether a receipt is under review. Of five visits with two such receipts,
  // three are ready and the sentence speaks of two; with none held back, the sentence is false and
  // paragraphs leaves it out.
  const ready = visits.filter((visit) => depositStatusOf(asking, visit) !== 'under_review')
  const held =
    visits.length > ready.length && `${count(visits.length - ready.length)} نوبت تا بررسی رسید بیعانه‌اش لغو نمی‌شود.`
  return { ready, held }
}

function visitsOfDay(asking: Asking): Reply {
  // The doubt is settled before any visit is looked up. The date a week from now only serves as a
  // sample in the question that the reply may suggest.
  const doubt = doubtAboutDay(asking, `نوبت‌های ${wordDay(asking, asking.now + 7 * DAY)} چیست؟`)
  if (doubt) return doubt
  // A message without a readable day means today here, whereas the question about free hours falls
  // back to tomorrow.
  const day = dayIn(asking.text, asking.now) ?? instantToWireDay(asking.now)
  const visits = visitsOn(asking, oneDay(day)).filter(isKept)
  const dayWord = wordDay(asking, day)
  if (visits.length === 0)
    return { tools, text: `برای ${dayWord} نوبتی ثبت نشده است.`, followUps: [SENTENCES.freeTomorrow] }
  const waiting = visits.filter(({ status }) => status === 'pending')
  return {
    tools,
    text: paragraphs(
      `${dayWord} ${count(visits)} نوبت در تقویم است:`,
      listed(asking, visits, false),
      waiting.length > 0 && `${count(waiting)} تا از این‌ها هنوز منتظر تأیید است.`,
    ),
    followUps: [SENTENCES.freeTomorrow, SENTENCES.weekSales],
  }
}

/**
 * Works out per colleague when there is room. The slots of every active service are pooled and
 * sorted, then each colleague's own slots are joined into continuous ranges.
 */
function freeHours(asking: Asking): Reply {
  const { store, now, workspace } = asking
  const doubt = doubtAboutDay(asking, `${wordDay(asking, now + 7 * DAY)} کدام ساعت‌ها خالی است؟`)
  if (doubt) return doubt
  const day = dayIn(asking.text, now) ?? instantToWireDay(now + DAY)
  const slots = store
    .list(services, { workspaceId: workspace.id, isActive: true })
    .flatMap((service) => freeSlots(store, service, day, now))
    .sort((a, b) => a.startTime.localeCompare(b.startTime))
  const lines = store.list(members, { workspaceId: workspace.id }).flatMap((member) => {
    const ranges: DayRange[] = []
    // Joining only against the last range is enough because the slots are sorted by start. Slots
    // of 09:00–09:30, 09:15–10:00 and 11:00–11:30 become 09:00–10:00 and 11:00–11:30. The strict
    // comparison also joins slots that merely touch.
    for (const slot of slots.filter(({ staffIds }) => staffIds.includes(member.id))) {
      // Characters 11 to 15 of a wire time are its hours and minutes.
      const [startTime, endTime] = [slot.startTime.slice(11, 16), slot.endTime.slice(11, 16)]
      const last = ranges.at(-1)
      if (!last || last.endTime < startTime) ranges.push({ startTime, endTime })
      else if (last.endTime < endTime) last.endTime = endTime
    }
    // An empty array vanishes in flatMap, so colleagues without room are left out, and no lines at
    // all means that nobody has any.
    return ranges.length > 0 ? `**${memberName(asking, member)}:** ${formatRanges(ranges)}` : []
  })
  const dayWord = wordDay(asking, day)
  return {
    tools: ['list_available_slots'],
    text:
      lines.length === 0
        ? `${dayWord} وقت خالی ندارید: یا تقویم پر است، یا آن روز کسی کار نمی‌کند.`
        : paragraphs(`${dayWord} این ساعت‌ها خالی است:`, bullets(lines)),
    followUps: ['نوبت‌های فردا چیست؟', 'پرکارترین روز این هفته کدام است؟'],
  }
}

function cancelled(asking: Asking): Reply {
  const visits = visitsOn(asking, thisWeek(asking)).filter((visit) => !isKept(visit))
  if (visits.length === 0) return { tools, text: 'این هفته هیچ نوبتی لغو نشده است.' }
  return { tools, text: paragraphs(`این هفته ${count(visits)} نوبت لغو شده است:`, listed(asking, visits)) }
}

function busiestDays(asking: Asking): Reply {
  const isThisWeek = mentions(asking.text, 'این هفته')
  const today = instantToWireDay(asking.now)
  // 56 days are eight whole weeks, so no weekday gets an extra turn in the comparison. Only a
  // question that names this week looks at the current week instead.
  const days = isThisWeek ? thisWeek(asking) : { from: addDaysToJalaliString(today, -56), before: today }
  const perDay = tally(visitsOn(asking, days).flatMap((visit) => (isKept(visit) ? visit.startTime.slice(0, 10) : [])))
  // The second tally adds up weekdays across dates. Each date is replaced by as many copies of its
  // weekday as it had visits: two Saturdays with 3 and 4 visits give seven copies, hence 7 for
  // Saturday.
  const ranking = tally(perDay.flatMap(([day, visits]) => Array<number>(visits).fill(getWeekDayFromJalaliDate(day))))
  const period = isThisWeek ? 'این هفته' : 'در هشت هفتهٔ گذشته'
  // This relies on tally returning the largest count first. Without any visit there is no first
  // pair, and the reply says so.
  const [top] = ranking
  if (!top) return { tools, text: `${period} نوبتی ثبت نشده است.` }
  return {
    tools,
    text: paragraphs(
      `${period} **${PERSIAN_WEEKDAYS_LONG[top[0]]}** با ${count(top[1])} نوبت از همه پرکارتر است.`,
      bullets(ranking.slice(1).map(([day, visits]) => `${PERSIAN_WEEKDAYS_LONG[day]}: ${count(visits)} نوبت`)),
    ),
  }
}

const requestsOf = ({ store, workspace }: Asking) =>
  store.list(appointments, { status: 'pending', workspaceId: workspace.id }).sort(byStart)

/**
 * The suggested follow-up is worded to match the confirm order in the table at the end, so
 * choosing it leads straight to a plan for these same requests.
 */
function requests(asking: Asking): Reply {
  const waiting = requestsOf(asking)
  if (waiting.length === 0) return { tools, text: 'هیچ نوبتی منتظر تأیید نیست.' }
  return {
    tools,
    text: paragraphs(`${count(waiting)} نوبت منتظر تأیید شماست:`, listed(asking, waiting)),
    parts: [button('دیدن درخواست‌ها', '/appointments/pending')],
    followUps: ['همهٔ درخواست‌ها را تأیید کن'],
  }
}

/** Which visits an order is about: by day and by customer, and by nothing else. */
function readVisitOrder(asking: Asking, verbs: string, example: string) {
  const { text, now } = asking
  const day = dayIn(text, now)
  const named = namedCustomers(asking, text)
  // Gathers the words that the reading accounts for: the verb, general words for visits, the day
  // and the customers found. The doubt is judged against this list, so a new way of phrasing an
  // order has to be added here as well.
  const known = [verbs, 'نوبت|درخواست|وقت|همه|تمام|کل', wordsForDay(day, now), wordsForCustomers(named)]
  // A condition that the message leaves out does not restrict. With a day and a name both must
  // hold, while with neither every visit is meant.
  const isMeant = ({ startTime, customerId }: Appointment) =>
    (!day || isOn(oneDay(day), startTime)) && (named.length === 0 || named.some(({ id }) => id === customerId))
  return { day, named, isMeant, doubt: doubtAbout(text, known, example) }
}

/**
 * Proposes and changes nothing itself: the reply carries one step per request, and openingOf turns
 * the draft into a plan. Requests held up by their deposit are kept out of the steps and only
 * counted in the text.
 */
function confirm(asking: Asking): Reply {
  const { isMeant, doubt } = readVisitOrder(asking, 'تأیید|منتظر|در انتظار', 'نوبت (نام مشتری) را تأیید کن')
  if (doubt) return doubt
  const waiting = requestsOf(asking).filter(isMeant)
  const ready = waiting.filter((visit) => !isDepositBlockingConfirm(depositStatusOf(asking, visit)))
  const held =
    waiting.length > ready.length && `${count(waiting.length - ready.length)} درخواست اول باید بیعانه‌اش روشن شود.`
  if (ready.length === 0) return { tools, text: paragraphs('درخواستی نیست که الان بشود تأییدش کرد.', held) }
  return {
    tools,
    text: paragraphs(`${count(ready)} درخواست آمادهٔ تأیید است.`, held),
    plan: {
      goalFa: 'تأیید درخواست‌های نوبت',
      primaryActionFa: 'تأیید کن',
      steps: ready.map(({ id }) => step('appointments.confirm', { appointmentId: id })),
      receiptLinks: [{ labelFa: 'تقویم', path: '/calendar' }],
      afterwards: 'نوبت‌ها قطعی شد و در تقویم است.',
    },
  }
}

/** "نوبت‌های من", "نوبت‌های فردام": the colleagues keep theirs. */
function saysMine({ text, now }: Asking, day: string | undefined) {
  // Builds every possessive form of each word. For tomorrow these are the word followed by "من",
  // the same with a joining "ی", and the short form ending in "م". Empty pieces are removed first,
  // or a message without a day would match on the bare pronoun.
  const owned = ['نوبت', 'نوبت‌های', ...wordsForDay(day, now).split('|').filter(Boolean)]
  const mine = owned.flatMap((word) => [`${word} من.`, `${word}ی من.`, `${word}م.`])
  return mentions(text, ['نوبتام.', ...mine].join('|'))
}

/**
 * One service by this member is enough, so a visit shared with a colleague counts as the member's
 * own.
 */
const isOwn = ({ store, member }: Asking, { orderId }: Visit) =>
  store.linked(orders, orderId).items.some(({ staffId }) => staffId === member.id)

/**
 * Narrows the coming visits down step by step and offers a plan only when the target is clear: a
 * whole day, or exactly one customer. In other cases the reply asks whose visit is meant.
 */
function cancel(asking: Asking): Reply {
  const { day, named, isMeant, doubt } = readVisitOrder(asking, 'لغو|کنسل', 'نوبت فردای (نام مشتری) را لغو کن')
  if (doubt) return doubt
  // A named customer outweighs the possessive, so that customer's visit is found even when a
  // colleague serves it.
  const isOnlyMine = named.length === 0 && saysMine(asking, day)
  const coming = visitsOf(asking)
    .filter((visit) => isCancellable(asking, visit) && isMeant(visit) && (!isOnlyMine || isOwn(asking, visit)))
    .sort(byStart)
  if (coming.length === 0) return { tools, text: 'نوبتی با این مشخصات پیدا نکردم که بشود لغوش کرد.' }

  // The plural or a word for all means every match, unless the message also speaks of one single
  // visit.
  const isAll = mentions(asking.text, 'نوبت‌ها|همه') && !mentions(asking.text, 'یک نوبت|یه نوبت')
  const isWholeDay = day !== undefined && named.length === 0 && isAll
  if (!isWholeDay && named.length !== 1) {
    const all = asking.store.list(customers, { workspaceId: asking.workspace.id })
    // The set keeps one entry per name, however many visits that customer has. Each choice is a
    // complete order with the day and the name, so sending it comes back through this method with
    // a single customer.
    const names = new Set(coming.map(({ customerId }) => nameAmong(all, asking.store.linked(customers, customerId))))
    const when = day ? `${wordDay(asking, day)} ` : ''
    const sentences = [...names].map((name) => `${when}نوبت ${name} را لغو کن`)
    return { tools, text: 'این‌ها نزدیک‌ترین نوبت‌ها هستند.', parts: [choices('نوبت چه کسی لغو شود؟', sentences)] }
  }
  // The list is sorted by start, so an order for one customer in the singular takes the nearest
  // visit. With three visits coming up, only the first is proposed, and all three need the plural
  // or a word for all.
  const { ready, held } = readyToCancel(asking, isAll ? coming : coming.slice(0, 1))
  if (ready.length === 0) return { tools, text: paragraphs(held) }
  return {
    tools,
    text: paragraphs('لغو این نوبت‌ها را آماده کردم:', listed(asking, ready), held),
    plan: {
      goalFa: 'لغو نوبت',
      primaryActionFa: 'لغو کن',
      steps: ready.map(({ id }) => step('appointments.cancel', { appointmentId: id })),
      receiptLinks: [{ labelFa: 'تقویم', path: '/calendar' }],
      afterwards: 'لغو شد و آن وقت در تقویم آزاد است.',
    },
  }
}

function unclosed(asking: Asking): Reply {
  const { store, workspace, now } = asking
  // The open orders decide, and the visit is fetched through each of them. An order whose visit
  // cannot be found drops out instead of breaking the list.
  const visits = unclosedOrders(store, workspace.id, now).flatMap(
    (order) => store.get(appointments, order.appointmentId) ?? [],
  )
  if (visits.length === 0) return { tools, text: 'همهٔ نوبت‌های گذشته بسته شده‌اند.' }
  return {
    tools,
    text: paragraphs(`${count(visits)} نوبت گذشته هنوز بسته نشده است:`, listed(asking, visits)),
    parts: [button('بستن نوبت‌ها', '/settle')],
  }
}

function visitsPerMember(asking: Asking): Reply {
  const { store, workspace } = asking
  // The set counts a colleague once per visit, even with two services in it. A visit shared by two
  // colleagues counts for both, so the lines can add up to more than the number of visits.
  const served = visitsOn(asking, thisMonth(asking))
    .filter(isKept)
    .flatMap(({ orderId }) => [...new Set(store.linked(orders, orderId).items.map(({ staffId }) => staffId))])
  // Goes through the members and not through the visits, so someone without any this month still
  // gets a line, at the end.
  const lines = store
    .list(members, { workspaceId: workspace.id })
    .map((member) => ({ member, visits: served.filter((id) => id === member.id).length }))
    .sort((a, b) => b.visits - a.visits)
    .map(({ member, visits }) => `${memberName(asking, member)}: ${visits ? `${count(visits)} نوبت` : 'بدون نوبت'}`)
  return { tools: ['list_staff', ...tools], text: paragraphs('نوبت‌های این ماه، بدون لغوشده‌ها:', bullets(lines)) }
}

function waitlist(asking: Asking): Reply {
  const { store, workspace, now } = asking
  // The status is worked out for the present moment, not simply read from the entry. People who
  // have been notified still count as waiting.
  const waiting = store
    .list(waitlistEntries, { workspaceId: workspace.id })
    .filter((entry) => ['waiting', 'notified'].includes(waitingStatusOf(store, entry, now)))
  if (waiting.length === 0) return { tools, text: 'الان کسی در فهرست انتظار نیست.' }
  const lines = someOf(
    asking,
    waiting,
    ({ customerId, day }) => `${customerName(asking, customerId)}، برای ${wordDay(asking, day)}`,
  )
  return { tools, text: paragraphs(`${count(waiting)} نفر در فهرست انتظارند:`, lines) }
}

/**
 * The entries made with order come first in wishIn, whatever their fit. "Cancel tomorrow's visits"
 * also matches the listing of a day, and must reach the cancelling instead. A plain wish whose
 * message holds a change verb is turned down by replyTo, so anything added here that changes data
 * has to be an order.
 */
export const CALENDAR_WISHES = [
  wish(['نوبت|برنامه', `امروز|فردا|پس‌فردا|دیروز|${ANY_WEEKDAY}`], visitsOfDay),
  wish(['خالی|وقت آزاد', 'ساعت|وقت|جا'], freeHours),
  wish(['نوبت', 'لغوشده|کنسل‌شده'], cancelled),
  wish(['پرکارترین|شلوغ‌ترین|بیشتر نوبت', 'روز'], busiestDays),
  wish(['نوبت|درخواست', 'تأیید نشده|منتظر تأیید|در انتظار تأیید'], requests),
  order(['نوبت|درخواست', 'تأیید کن.'], confirm),
  order(['نوبت', 'لغو کن.|کنسل کن.'], cancel),
  wish(['نوبت', 'بسته نشده|باز مانده'], unclosed),
  wish(['همکار', 'چند نوبت'], visitsPerMember),
  wish(['فهرست انتظار|لیست انتظار', 'چند نفر|چه کسانی|کی.'], waitlist),
]
