// What several wishes look up and put into words.

import { instantToWire, instantToWireDay } from '@/core/dates/tehran'
import { addDaysToJalaliString, getFirstDayOfMonth, getLastDayOfMonth } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import { getWeekDayFromJalaliDate } from '@/features/working-hours/availability'
import { formatJalaliDay } from '@/kit/format/day-and-time'
import type { Days } from '../areas/period-figures'
import type { Stored } from '../platform/store'
import { accounts, fullNameOf } from '../records/accounts'
import { appointments, byStart } from '../records/appointments'
import { type Customer, customers } from '../records/customers'
import type { Member } from '../records/members'
import { type Asking, verbatim } from './reply'
import type { Scope } from './scope'
import { mentions, mobilesIn, wordsOf } from './words'

export const oneDay = (day: string): Days => ({ from: day, before: addDaysToJalaliString(day, 1) })

export const monthOf = (day: string): Days => ({
  from: getFirstDayOfMonth(day),
  before: addDaysToJalaliString(getLastDayOfMonth(day), 1),
})

export const thisMonth = ({ now }: Scope) => monthOf(instantToWireDay(now))

export function thisWeek({ now }: Scope): Days {
  const today = instantToWireDay(now)
  const from = addDaysToJalaliString(today, -getWeekDayFromJalaliDate(today))
  return { from, before: addDaysToJalaliString(from, 7) }
}

/** Whether a wire time, or an instant, falls on these days. */
export function isOn({ from, before }: Days, time: string | number) {
  const wire = typeof time === 'number' ? instantToWire(time) : time
  return wire >= from && wire < before
}

export const visitsOf = ({ store, workspace }: Scope) => store.list(appointments, { workspaceId: workspace.id })

export const visitsOn = (scope: Scope, days: Days) =>
  visitsOf(scope)
    .filter(({ startTime }) => isOn(days, startTime))
    .sort(byStart)

export const wordDay = ({ now }: Scope, time: string | number) => formatJalaliDay(time, { now })

/** For the text of an answer, as is `memberName`. */
export const customerName = ({ store }: Scope, id: string | null) => {
  const customer = store.get(customers, id)
  return customer ? verbatim(fullNameOf(customer)) : 'مشتری گذری'
}

export const memberName = (scope: Scope, member: Stored<Member>) => verbatim(memberLabel(scope, member))

export function memberLabel({ store }: Scope, { accountId }: Stored<Member>) {
  const account = store.linked(accounts, accountId)
  return fullNameOf(account) || toPersianDigits(account.phone)
}

/** Those whose full name stands in the message; failing that, those with a first or last name in it. */
export function namedCustomers({ store, workspace }: Scope, text: Asking['text']) {
  const words = new Set(wordsOf(text))
  const isSaid = (name: string) => wordsOf(name).some((word) => words.has(word))
  const partly = store
    .list(customers, { workspaceId: workspace.id })
    .filter(({ firstName, lastName }) => isSaid(firstName) || isSaid(lastName))
  const fully = partly.filter((customer) => mentions(text, `${fullNameOf(customer)}.`))
  const named = fully.length > 0 ? fully : partly
  const phones = mobilesIn(text)
  return phones.length > 0 ? named.filter(({ phone }) => phones.includes(phone)) : named
}

/** What `namedCustomers` has read of a message to find them. */
export const wordsForCustomers = (named: Customer[]) =>
  ['خانم|خانوم|آقا|مشتری', ...named.flatMap((one) => [...wordsOf(fullNameOf(one)), one.phone])].join('|')

/** For a choice between customers: namesakes are told apart by their phones. */
export function nameAmong(all: Customer[], customer: Customer) {
  const name = fullNameOf(customer)
  const isShared = all.filter((other) => fullNameOf(other) === name).length > 1
  return isShared ? `${name} ${toPersianDigits(customer.phone)}` : name
}
