// Which visits the sample has: a table of those with a story, and ordinary ones that fill the days around them.

import { minutesToTime, timeToMinutes } from '@/core/dates/time-of-day'
import type { Line } from '../books/order-items'
import { MINUTE } from '../platform/clock'
import type { Store } from '../platform/store'
import { services } from '../records/services'
import { type SeedContext, seededPicker } from './context'
import { guest, VISITING_CUSTOMER_IDS } from './customers'
import { CUSTOMERS, SAMPLE, SERVICES, TEAM, VISITS, visitIds } from './sample'
import type { Step } from './timeline'
import * as told from './visit-stories'

const { maryam, sara, elham, negar, parisa, shirin, mahsa } = TEAM
const { haircut, blowDry, rootColour, highlights, keratin, manicure, gelPolish, pedicure, facial, threading } = SERVICES
const { cancelled } = told

/** What a service that is priced in person came to. */
const AGREED_PRICE = 3_800_000

export type Work = [service: { id: string }, staff: { memberId: string }]

/**
 * One visit as a table row. The first number counts working days from today and becomes a calendar
 * day only in visitSteps. Without a story the visit takes the usual course; without ids they are
 * derived from day, time and customer, so that combination must not occur twice.
 */
type Plan = [
  workingDay: number,
  time: string,
  customerId: string,
  work: Work[],
  story?: told.Story,
  ids?: ReturnType<typeof visitIds>,
  notes?: string,
]

const regular = CUSTOMERS.regular.id
const ownerInB = { memberId: SAMPLE.businessB.ownerMemberId }

// biome-ignore format: a table, one visit a line
const PLANNED: Plan[] = [
  [-56, '18:00', CUSTOMERS.inactive.id, [[haircut, sara]], told.usual, VISITS.paidLongAgo],
  [-20, '18:30', CUSTOMERS.blocked.id, [[gelPolish, negar]], cancelled('no_show')],
  [-9, '18:30', CUSTOMERS.blocked.id, [[manicure, negar]], cancelled('no_show', told.depositPaid), VISITS.depositForfeited],
  [-8, '18:30', guest(4), [[facial, shirin]], cancelled('deposit_unpaid')],
  [-6, '18:30', guest(9), [[haircut, sara]], cancelled('expired')],
  [-5, '18:30', guest(12), [[pedicure, parisa]], cancelled('by_business')],
  [-4, '16:00', guest(11), [[rootColour, elham]], told.paidButOpen(500_000), VISITS.leftPartlyPaid],
  [-4, '18:30', guest(15), [[rootColour, elham]], cancelled('rejected')],
  [-3, '18:30', regular, [[blowDry, sara]], cancelled('by_customer')],
  [-2, '18:30', guest(20), [[threading, mahsa]], told.booked, VISITS.leftBooked],
  [-1, '17:00', guest(16), [[haircut, maryam]], told.paidButOpen(), VISITS.leftPaid],
  [-1, '17:30', guest(14), [[facial, shirin]], told.depositPaid, VISITS.leftWithDeposit],
  [-1, '18:00', guest(17), [[gelPolish, parisa]], told.invoiced, VISITS.leftUnpaid],
  [-1, '18:30', guest(22), [[haircut, sara], [blowDry, sara]], told.arrived, VISITS.leftRunning],
  [-7, '18:00', guest(6), [[rootColour, maryam]], told.eventful, VISITS.longHistory],

  [0, '09:00', guest(0), [[haircut, sara]]],
  [0, '09:30', guest(7), [[manicure, negar]]],
  [0, '10:30', regular, [[rootColour, maryam], [haircut, maryam]], told.usual, VISITS.runningOfRegular, 'رنگ بدون آمونیاک'],
  [0, '11:00', guest(3), [[facial, shirin]], told.usual, VISITS.running],
  [0, '12:00', guest(10), [[gelPolish, parisa]]],
  [0, '14:00', guest(13), [[highlights, elham]], told.usual, undefined, 'عکس رنگ دلخواهش را می‌آورد.'],
  [0, '15:00', guest(5), [[threading, mahsa]], cancelled('by_customer')],
  [0, '16:00', guest(2), [[haircut, sara], [blowDry, sara]], told.usual, VISITS.laterToday],
  [0, '17:30', guest(19), [[manicure, parisa], [pedicure, parisa]]],
  [0, '18:30', guest(24), [[haircut, maryam]]],

  [1, '09:30', guest(1), [[keratin, elham]]],
  [1, '11:00', guest(6), [[gelPolish, negar]]],
  [1, '15:00', guest(8), [[haircut, sara]], told.usual, VISITS.tomorrow],
  [1, '17:00', guest(25), [[facial, shirin]], told.requested, VISITS.request, 'پوستم حساس است.'],
  [2, '10:00', guest(11), [[rootColour, maryam]]],
  [2, '11:00', guest(20), [[facial, shirin]], told.depositPaid, VISITS.depositPaid],
  [2, '15:00', guest(12), [[rootColour, elham]], told.depositToReview, VISITS.depositToReview],
  [2, '16:30', guest(23), [[manicure, negar]], told.requested],
  [2, '18:00', guest(14), [[threading, mahsa]]],
  [3, '10:00', guest(16), [[rootColour, SAMPLE.onLeave]]],
  [3, '11:30', guest(22), [[gelPolish, negar]], told.awaitingDeposit, VISITS.awaitingDeposit],
  [3, '16:00', guest(18), [[blowDry, SAMPLE.onLeave]]],
  [3, '17:00', guest(15), [[pedicure, parisa]], cancelled('by_business', told.depositPaid), VISITS.depositToRefund],
  [4, '11:00', guest(21), [[haircut, sara]]],
  [4, '15:30', guest(9), [[pedicure, parisa]], told.requested],
  [5, '10:00', guest(24), [[haircut, maryam]], told.depositSentTwice, VISITS.depositSentTwice],
  [5, '14:30', guest(4), [[facial, shirin]]],
  [7, '17:00', regular, [[gelPolish, negar]], told.withHeldCredit, VISITS.withHeldCredit],

  [-6, '19:00', CUSTOMERS.ofBusinessB.id, [[SERVICES.lashLift, ownerInB]]],
  [2, '19:00', CUSTOMERS.ofBusinessB.id, [[SERVICES.browLift, ownerInB]]],
]

// biome-ignore format: a table, one booking a line
export const USUAL_WORK: Work[][] = [
  [[haircut, sara]],
  [[haircut, maryam]],
  [[haircut, sara], [blowDry, sara]],
  [[rootColour, elham]],
  [[rootColour, maryam], [blowDry, elham]],
  [[manicure, negar]],
  [[gelPolish, negar]],
  [[gelPolish, parisa], [pedicure, parisa]],
  [[manicure, parisa]],
  [[facial, shirin]],
  [[threading, mahsa]],
]

/**
 * Looks the services up in the store, so they must be seeded before. A price of 0 falls through to
 * AGREED_PRICE: keratin, which is priced in person, comes to 3,800,000 here.
 */
export function linesOf(store: Store, work: Work[]): Line[] {
  return work.map(([{ id }, { memberId }]) => {
    const service = store.linked(services, id)
    return { service, staffId: memberId, price: service.estimatedPrice || AGREED_PRICE }
  })
}

/**
 * The lines are taken one after the other: a haircut of 45 minutes and a blow-dry of 30 make 75.
 * The buffer after a service is not counted.
 */
export const minutesOf = (lines: Line[]) => lines.reduce((sum, { service }) => sum + service.estimatedDuration, 0)

/** Minutes after midnight. Ordinary visits leave Thursday's break and the last hour free on every day. */
const [MORNING_END, AFTERNOON_START, AFTERNOON_END] = [13 * 60, 14 * 60, 19 * 60]
/**
 * Every half hour from 9:00 (540) to 18:30 (540 + 19 × 30 = 1110).
 */
const STARTS = Array.from({ length: 20 }, (_, index) => 9 * 60 + index * 30)

/** Busy in the week on either side of today, calm beyond. */
const ordinaryVisitsOn = (day: number) => (Math.abs(day) <= 6 ? 7 : 2)

/** Tests of leave count the visits that these members have on these days. */
function takesMoreWork(member: Work[1], day: number, start: number) {
  // Members are compared as objects, which works because USUAL_WORK holds the very objects of
  // TEAM. These limits bind only the ordinary visits; rows of PLANNED are never checked against
  // them.
  if (member === sara) return day < 0 || day === 2 || day === 3
  if (member === mahsa) return day !== 0 && start >= AFTERNOON_START
  return member !== SAMPLE.onLeave || (day !== 1 && day !== 3)
}

/**
 * Tells whether an ordinary visit can be added to a day. The others must all be of that same day,
 * since only times of day are compared.
 */
function fits(store: Store, [day, time, customerId, work]: Plan, others: Plan[]) {
  const spanOf = (time: string, work: Work[]) =>
    [timeToMinutes(time), timeToMinutes(time) + minutesOf(linesOf(store, work))] as const
  const [start, end] = spanOf(time, work)
  const clashes = ([, otherTime, otherCustomerId, otherWork]: Plan) => {
    const [otherStart, otherEnd] = spanOf(otherTime, otherWork)
    // A shared member counts as busy for the whole of both visits, even if she does only one of
    // the lines. In the rootColour and blowDry booking, maryam and elham are both taken for 120
    // minutes.
    const sharesMember = work.some(([, member]) => otherWork.some(([, other]) => other === member))
    // The same customer never comes twice on a day, whatever the times. For members, touching is
    // no overlap: a visit that ends at 10:30 lets the next one start at 10:30.
    return otherCustomerId === customerId || (sharesMember && start < otherEnd && otherStart < end)
  }
  // A visit has to lie wholly before or after the break. A rootColour of 90 minutes fits at 11:30,
  // ending at 13:00, but not at 12:00; at 18:30 only work of 30 minutes still ends by 19:00.
  return (
    (end <= MORNING_END || (start >= AFTERNOON_START && end <= AFTERNOON_END)) &&
    work.every(([, member]) => takesMoreWork(member, day, start)) &&
    !others.some(clashes)
  )
}

/**
 * Draws random plans and keeps those that fit. The picks come from one seeded sequence, so an
 * extra pick, another order of picks or a changed list shifts the visits that follow, and with
 * them whatever relies on the sample.
 */
function ordinaryVisits(store: Store) {
  const pick = seededPicker(1405)
  const ordinary: Plan[] = []
  for (let day = -48; day <= 12; day++) {
    const planned = PLANNED.filter(([plannedDay]) => plannedDay === day)
    const added: Plan[] = []
    // Planned visits don't count towards the quota, so the 13 days from -6 to 6 get 7 more each
    // and the other 48 days 2 each, 187 in all. The loop ends only when the quota is met, so table
    // and limits must leave enough room on every day.
    while (added.length < ordinaryVisitsOn(day)) {
      // Gives the regular customer the first ordinary visit on days -4, -8 and so on to -48.
      // PLANNED must not have her on such a day: she would clash with herself on every try and the
      // loop would not end.
      const isRegular = day < 0 && day % 4 === 0 && added.length === 0
      const plan: Plan = [
        day,
        minutesToTime(pick(STARTS)),
        isRegular ? regular : pick(VISITING_CUSTOMER_IDS),
        pick(USUAL_WORK),
      ]
      if (fits(store, plan, [...planned, ...added])) added.push(plan)
    }
    ordinary.push(...added)
  }
  return ordinary
}

/**
 * Turns planned and ordinary visits into one list of steps, grouped by visit and not by time.
 * Nothing is booked yet: replay later sorts the steps, drops those after now and runs the rest.
 */
export function visitSteps({ store, now, instant, workingDay }: SeedContext): Step[] {
  return [...PLANNED, ...ordinaryVisits(store)].flatMap(
    ([nth, time, customerId, work, story = told.usual, ids, notes]) => {
      const lines = linesOf(store, work)
      // The working day is resolved here, so a visit moves with the calendar while its distance in
      // working days stays the same.
      const start = instant(workingDay(nth), time)
      const end = start + minutesOf(lines) * MINUTE
      return story({ ...(ids ?? visitIds(`${nth}/${time}/${customerId}`)), customerId, lines, notes, start, end, now })
    },
  )
}
