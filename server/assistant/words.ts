// Reading what an owner typed. Keyboards differ in letters, digits and half-spaces, so all of it is levelled first.

import { PERSIAN_WEEKDAYS_LONG } from '@/core/dates/jalali'
import { instantToWireDay } from '@/core/dates/tehran'
import { minutesToTime } from '@/core/dates/time-of-day'
import { addDaysToJalaliString } from '@/core/dates/wire'
import { toEnglishDigits } from '@/core/digits'
import { getWeekDayFromJalaliDate } from '@/features/working-hours/availability'
import { type DayRange, WEEKDAYS } from '@/features/working-hours/working-hours'

const level = (text: string) =>
  toEnglishDigits(text)
    .toLowerCase()
    .replace(/[يى]/g, 'ی')
    .replace(/ك/g, 'ک')
    .replace(/[أإآ]/g, 'ا')
    .replace(/\p{Mn}|\u200c/gu, '')

export const wordsOf = (text: string) => level(text).match(/[\p{L}\d]+/gu) ?? []

/** Without any spaces, since "نوبت ها" and "نوبت‌ها" are one word. */
export const squeeze = (text: string) => wordsOf(text).join('')

/**
 * How well a text fits a list of conditions, each a few phrases divided by "|" of which one must occur: the number of
 * letters that the phrases cover, or 0. A phrase that ends in a full stop must end where a word does.
 */
export function fitOf(text: string, conditions: readonly string[]) {
  const words = wordsOf(text)
  const whole = words.join('')
  const starts = words.map((_, index) => words.slice(0, index).join('').length)
  const occurs = (phrase: string) => {
    const letters = squeeze(phrase)
    const endsWell = (end: number) => !phrase.endsWith('.') || end === whole.length || starts.includes(end)
    return starts.some((start) => whole.startsWith(letters, start) && endsWell(start + letters.length))
  }
  const lengths = conditions.map((phrases) =>
    Math.max(0, ...phrases.split('|').map((phrase) => (occurs(phrase) ? squeeze(phrase).length : 0))),
  )
  return lengths.includes(0) ? 0 : lengths.reduce((sum, length) => sum + length, 0)
}

export const mentions = (text: string, ...conditions: string[]) => fitOf(text, conditions) > 0

export const quotedIn = (text: string) => /«([^»]+)»/.exec(text)?.[1]?.trim()

export const mobilesIn = (text: string) => [...new Set(level(text).match(/(?<!\d)09\d{9}(?!\d)/g) ?? [])]

const SCALES: Record<string, number> = { هزار: 1000, میلیون: 1_000_000 }
const AMOUNT_MAX = 100_000_000

/** Toman: "۲۰۰ هزار", "۱٫۵ میلیون", "450,000". A number below a thousand is not a price. */
export function amountIn(text: string) {
  const found = level(text.replace(/«[^»]*»/g, '')).matchAll(/(\d[\d,٬]*(?:[.٫]\d+)?)\s*(هزار|میلیون)?/g)
  return [...found]
    .map(([, digits = '', scale = '']) => Number(digits.replace(/[,٬]/g, '').replace('٫', '.')) * (SCALES[scale] ?? 1))
    .map(Math.round)
    .find((amount) => amount >= 1000 && amount <= AMOUNT_MAX)
}

/** A condition that any weekday meets. */
export const ANY_WEEKDAY = PERSIAN_WEEKDAYS_LONG.join('|')

const DAY_NAMES = PERSIAN_WEEKDAYS_LONG.map(squeeze)
const DAY_NAME = `(${DAY_NAMES.join('|')})`

/** 0 is Saturday. */
export function weekdaysIn(text: string): number[] {
  if (mentions(text, 'هر روز|همهٔ روزها|کل هفته')) return WEEKDAYS
  const whole = squeeze(text)
  const [, from = '', until = ''] = new RegExp(`${DAY_NAME}تا${DAY_NAME}`).exec(whole) ?? []
  const named = (whole.match(new RegExp(DAY_NAME, 'g')) ?? []).map((name) => DAY_NAMES.indexOf(name))
  return WEEKDAYS.filter(
    (day) => named.includes(day) || (day >= DAY_NAMES.indexOf(from) && day <= DAY_NAMES.indexOf(until)),
  )
}

/** "۹ تا ۱۸", "۱۰:۳۰ صبح تا ۸ شب". */
export function hoursIn(text: string): DayRange | undefined {
  const found = /(?<!\d)(\d\d?)(?::([0-5]\d))?\s*(?:صبح)?\s*تا\s*(\d\d?)(?::([0-5]\d))?(?!\d)/.exec(level(text))
  if (!found) return undefined
  const minutesOf = (hour?: string, minute = '0') => Number(hour) * 60 + Number(minute)
  const [start, told] = [minutesOf(found[1], found[2]), minutesOf(found[3], found[4])]
  const end = told > start ? told : told + 12 * 60
  if (end <= start || end > 24 * 60) return undefined
  return { startTime: minutesToTime(start), endTime: minutesToTime(Math.min(end, 24 * 60 - 1)) }
}

/** The Jalali day that a text speaks of; a weekday is the next one of that name, or today. */
export function dayIn(text: string, now: number) {
  const today = instantToWireDay(now)
  const near = Object.entries({ پس‌فردا: 2, فردا: 1, امروز: 0, دیروز: -1 }).find(([word]) => mentions(text, word))
  if (near) return addDaysToJalaliString(today, near[1])
  const [weekday] = weekdaysIn(text)
  return weekday === undefined
    ? undefined
    : addDaysToJalaliString(today, (weekday - getWeekDayFromJalaliDate(today) + 7) % 7)
}
