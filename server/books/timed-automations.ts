// The automations that the clock sets off. Nothing is planned ahead: they look at the books as they are when due.

import { instantToWire, instantToWireDay, wireToInstant } from '@/core/dates/tehran'
import { addDaysToJalaliString } from '@/core/dates/wire'
import { formatTime } from '@/kit/format/day-and-time'
import { DAY, HOUR, MINUTE } from '../platform/clock'
import type { Store } from '../platform/store'
import { appointments, byStart } from '../records/appointments'
import { type TemplateKey, templateOf } from '../records/automation-templates'
import { automations } from '../records/automations'
import { credits } from '../records/credits'
import { customers } from '../records/customers'
import type { PlannedSms } from '../records/sms-wallets'
import { systemAct } from './act'
import { fire, isQuietHour, type Message, textOf } from './automations'
import { benefitOf, giveByRule } from './credit-rules'

/** The books are read once in this time at most, and not at every request. */
const TICK = 15 * MINUTE
/** After a longer silence, what is older than this stays unsent. */
const LONGEST_CATCH_UP = 31 * DAY
const SOON = 2 * HOUR

/** Later than `after`, up to and with `until`. */
interface Period {
  store: Store
  workspaceId: string
  /**
   * Left out while `until` is included, so the `until` of one run can be the `after` of the next,
   * and a message due exactly then is sent once.
   */
  after: number
  until: number
}

/**
 * Each message carries its own due time, because a period can span several days and a late run
 * still sends in the order in which things were due.
 */
type Timer = (period: Period) => (Message & { at: number })[]

const dailyAt =
  (time: string, messagesOf: (day: string, period: Period) => Message[]): Timer =>
  (period) => {
    const due: ReturnType<Timer> = []
    // For a time of 20:00 and an `after` of 19:45, the first turn is the same evening. With an
    // `after` of exactly 20:00 that turn belongs to the run before, so the loop starts a day
    // later.
    const first = wireToInstant(`${instantToWireDay(period.after)}T${time}`) ?? 0
    for (let at = first > period.after ? first : first + DAY; at <= period.until; at += DAY)
      due.push(...messagesOf(instantToWireDay(at), period).map((message) => ({ ...message, at })))
    return due
  }

const bookedOf = ({ store, workspaceId }: Period) => store.list(appointments, { status: 'booked', workspaceId })

/**
 * The booked visits of the day after `day`, earliest first; both evening automations rely on that
 * order.
 */
const bookedAfter = (day: string, period: Period) => {
  const next = addDaysToJalaliString(day, 1)
  return bookedOf(period)
    .filter(({ startTime }) => startTime.startsWith(next))
    .sort(byStart)
}

const reachable = ({ store, workspaceId }: Period) => store.list(customers, { workspaceId, isActive: true })

/** Whose last visit was just that many days ago, with none booked since. */
const awayFor = (days: number) =>
  dailyAt('11:00', (day, period) => {
    const lastDay = addDaysToJalaliString(day, -days)
    const since = period.store
      .list(appointments, { workspaceId: period.workspaceId })
      .filter(({ startTime, status }) => startTime >= lastDay && status !== 'cancelled')
    const away = new Set<string>()
    for (const { customerId, startTime, status } of since.sort(byStart)) {
      // Sorting puts the visits of `lastDay` first. A completed one adds the customer, and a later
      // visit that is not cancelled takes her out again, even if it still lies ahead. Without the
      // sort, a later visit could be handled before the one that adds her.
      if (!startTime.startsWith(lastDay)) away.delete(customerId)
      else if (status === 'completed') away.add(customerId)
    }
    return reachable(period).flatMap(({ id }) => (away.has(id) ? { customerId: id } : []))
  })

/** Who was born on the leap day celebrates on the last day of a shorter year. */
function isBirthday(birthDate: string, day: string) {
  // The day before the first of the year is 12-29 in a common year and 12-30 in a leap year, so
  // this birthday comes once in both.
  const isYearsEnd = () => addDaysToJalaliString(day, 1).endsWith('-01-01')
  // `day.slice(4)` cuts off the year: 1405-08-19 leaves -08-19, which the birth date must end
  // with.
  return birthDate.endsWith('-12-30') ? isYearsEnd() : birthDate.endsWith(day.slice(4))
}

const TIMERS: Partial<Record<TemplateKey, Timer>> = {
  appointment_reminder_night: dailyAt('20:00', (day, period) => {
    // One message for a customer, about her first visit of the day.
    const firsts = new Map<string, Message>()
    // The visits come sorted, so the first one seen for a customer is her earliest.
    for (const { customerId, startTime } of bookedAfter(day, period))
      if (!firsts.has(customerId)) firsts.set(customerId, { customerId, time: formatTime(startTime) })
    return [...firsts.values()]
  }),

  appointment_reminder_soon(period) {
    // The window is moved two hours ahead, to the start times whose reminder falls within the
    // period. Both ends are in wire form, so they compare with `startTime` as text.
    const [after, until] = [instantToWire(period.after + SOON), instantToWire(period.until + SOON)]
    return bookedOf(period)
      .filter(({ startTime }) => startTime > after && startTime <= until)
      .flatMap(({ customerId, startTime, createdAt }) => {
        const at = (wireToInstant(startTime) ?? 0) - SOON
        // A visit at 18:00 has its reminder at 16:00. If it was booked at 16:30, that moment had
        // already passed and no reminder is made.
        return createdAt < at ? { at, customerId, time: formatTime(startTime) } : []
      })
  },

  owner_tomorrow_sms: dailyAt('21:00', (day, period) => {
    const visits = bookedAfter(day, period)
    // One message with the number of visits and the time of the first; a null customer marks it as
    // meant for the business. A day without visits sends nothing.
    return visits[0] ? [{ customerId: null, count: visits.length, time: formatTime(visits[0].startTime) }] : []
  }),

  customer_invitation_sms: awayFor(45),

  credit_winback: awayFor(60),

  credit_birthday: dailyAt('10:00', (day, period) =>
    reachable(period).flatMap(({ id, birthDate }) => (isBirthday(birthDate, day) ? { customerId: id } : [])),
  ),

  credit_expiring: dailyAt('11:00', (day, { store, workspaceId }) => {
    // On the 5th this finds credits whose last day is the 8th. Each credit makes its own message,
    // so a customer with two of them gets two.
    const lastDay = addDaysToJalaliString(day, 3)
    return store
      .list(credits, { status: 'active', heldAmount: 0, workspaceId })
      .filter(({ expiresAt }) => expiresAt !== null && instantToWireDay(expiresAt) === lastDay)
      .map((credit) => ({ customerId: credit.customerId, benefit: benefitOf(store, credit) }))
  }),
}

/**
 * Automations whose template has no timer here are left out, so their `settledUntil` is not
 * touched by the clock.
 */
const runningTimers = (store: Store, workspaceId: string) =>
  store.list(automations, { workspaceId, isEnabled: true }).filter(({ templateKey }) => templateKey in TIMERS)

type Running = ReturnType<typeof runningTimers>[number]

/** In the order of sending, which decides who is still reached when the wallet runs out. */
function dueOf(store: Store, running: Running[], periodOf: (automation: Running) => [after: number, until: number]) {
  const due = running.flatMap((automation) => {
    const [after, until] = periodOf(automation)
    const messages =
      TIMERS[automation.templateKey]?.({ store, workspaceId: automation.workspaceId, after, until }) ?? []
    return messages.map((message) => ({ automation, message }))
  })
  // The sort is stable: messages due at the same instant keep the order of their automations.
  return due.sort((a, b) => a.message.at - b.message.at)
}

export function runDueAutomations(store: Store, workspaceId: string, now: number) {
  // Rounded down to the quarter hour: 10:07 gives 10:00. A second call at 10:12 gets the same
  // `until`, finds nothing behind and sends nothing.
  const until = now - (now % TICK)
  const behind = runningTimers(store, workspaceId).filter(({ settledUntil }) => settledUntil < until)
  // An automation last settled 40 days ago starts from 31 days ago; one settled yesterday starts
  // from there.
  const due = dueOf(store, behind, ({ settledUntil }) => [Math.max(settledUntil, until - LONGEST_CATCH_UP), until])

  for (const { automation, message } of due) {
    // The act is dated to when the message was due, not to `now`, so a late run still acts as of
    // that moment.
    const act = systemAct(store, message.at)
    // A template with an amount in its default config gives credit through its rule; the others
    // only send their message.
    const givesCredit = templateOf(automation.templateKey).defaultConfig?.amount !== undefined
    if (givesCredit && message.customerId) giveByRule(act, automation, message.customerId)
    else fire(act, workspaceId, automation.templateKey, message)
  }
  // Settled after the sending, and also for automations that had no message. An error thrown on
  // the way leaves them unsettled, so their period is taken up again by the next run.
  for (const automation of behind) store.put(automations, { ...automation, settledUntil: until })
}

/** What the clock still brings today and tomorrow: tonight's reminders are paid before tomorrow's. */
export function dueUntilTomorrow(store: Store, workspaceId: string, now: number): PlannedSms[] {
  // The midnight that ends today; the period runs one day beyond it, to the end of tomorrow. On
  // the 5th, a message at 20:00 that day has `isToday` true and one at 20:00 on the 6th has it
  // false. Nothing is sent or settled here, so this can be called as often as needed.
  const midnight = wireToInstant(`${instantToWireDay(now + DAY)}T00:00`) ?? now
  return dueOf(store, runningTimers(store, workspaceId), ({ settledUntil }) => [settledUntil, midnight + DAY])
    .filter(({ message }) => !isQuietHour(message.at))
    .map(({ automation, message }) => ({
      recipientId: message.customerId ?? workspaceId,
      text: textOf(store, automation, message),
      isToday: message.at <= midnight,
    }))
}
