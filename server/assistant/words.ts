// Reading what an owner typed. Keyboards differ in letters, digits and half-spaces, so all of it is levelled first.

import { PERSIAN_MONTHS, PERSIAN_WEEKDAYS_LONG } from '@/core/dates/jalali'
import { instantToWireDay } from '@/core/dates/tehran'
import { minutesToTime } from '@/core/dates/time-of-day'
import { addDaysToJalaliString } from '@/core/dates/wire'
import { toEnglishDigits } from '@/core/digits'
import { getWeekDayFromJalaliDate } from '@/features/working-hours/availability'
import { DAY_MINUTES } from '@/features/working-hours/day-ranges'
import { type DayRange, WEEKDAYS } from '@/features/working-hours/working-hours'

const level = (text: string) =>
  toEnglishDigits(text)
    .toLowerCase()
    .replace(/[يى]/g, 'ی')
    .replace(/ك/g, 'ک')
    .replace(/[أإآ]/g, 'ا')
    .replace(/\p{Mn}|\u200c/gu, '')
    // Else "غیر فعال کن" holds the order "فعال کن".
    .replace(/غیر\s+/g, 'غیر')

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
  const starts = [0]
  for (const { length } of words) starts.push((starts.at(-1) ?? 0) + length)
  const occurs = (phrase: string) => {
    const letters = squeeze(phrase)
    const endsWell = (end: number) => !phrase.endsWith('.') || starts.includes(end)
    return starts.some((start) => whole.startsWith(letters, start) && endsWell(start + letters.length))
  }
  const lengths = conditions.map((phrases) =>
    Math.max(0, ...phrases.split('|').map((phrase) => (occurs(phrase) ? squeeze(phrase).length : 0))),
  )
  return lengths.includes(0) ? 0 : lengths.reduce((sum, length) => sum + length, 0)
}

export const mentions = (text: string, ...conditions: string[]) => fitOf(text, conditions) > 0

/** They change no order. */
const FILLERS = [
  'را|رو|و|به|از|در|برای|واسه|هم|دیگر|دیگه|من|ما|برام|برایم|یک|یه|همین|الان|فقط|تومان|تومن',
  'سلام|لطفاً|بی‌زحمت|ممنون|مرسی|خب|باشه|کن|کنید|کنین|بگذار|بذار|بشه|بشود|شود|مجموعه|سالن|آرایشگاه',
].join('|')

const ENDINGS = ['', 'ها', 'های', 'هارو', 'ی', 'و', 'م', 'ام', 'مان', 'مون']

/** The words of a text that none of the known phrases, divided by "|", accounts for. */
export function unreadIn(text: string, known: readonly string[]) {
  const phrases = [FILLERS, ...known].flatMap((list) => list.split('|').map(squeeze)).filter(Boolean)
  const forms = new Set([...ENDINGS, ...phrases.flatMap((phrase) => ENDINGS.map((ending) => phrase + ending))])
  // "One of her visits" is not all of them.
  forms.delete('یکی')
  const words = wordsOf(text)
  const longest = Math.max(...[...forms].map(({ length }) => length))
  const read = new Set<number>()
  for (const from of words.keys()) {
    for (let until = from, letters = ''; until < words.length && letters.length <= longest; until++) {
      letters += words[until]
      if (forms.has(letters)) for (let index = from; index <= until; index++) read.add(index)
    }
  }
  return words.filter((_, index) => !read.has(index))
}

export const quotedIn = (text: string) => /«([^»]+)»/.exec(text)?.[1]?.trim()

export const mobilesIn = (text: string) => [...new Set(level(text).match(/(?<!\d)09\d{9}(?!\d)/g) ?? [])]

const SCALES: Record<string, number> = { هزار: 1000, میلیون: 1_000_000, ملیون: 1_000_000 }
const AMOUNT_MAX = 100_000_000
const AMOUNT =
  /(\d+(?:[,٬.]\d{3})*|یک(?= می?لیون))(?:[.٫/](\d\d?))?(?:\s*(هزار|می?لیون))?(?:(?<=لیون)\s*و\s*(?:(نیم)|(\d{1,3})(?:\s*هزار)?))?/g

/** Toman: "۲۰۰ هزار", "۱٫۵ میلیون", "یک میلیون و ۲۰۰", "450,000". A number below a thousand is not a price. */
export function readAmount(text: string) {
  // Of "از ۶۰۰ هزار به ۷۰۰ هزار" only the second is asked for.
  const told = level(text.replace(/«[^»]*»/g, '')).replace(
    /از\s+\d[\d,٬.٫]*\s*(?:هزار|میلیون)?\s*(?:توما?ن)?\s+به\s/,
    '',
  )
  for (const [words, digits = '', fraction = '0', scale = '', half, thousands = '0'] of told.matchAll(AMOUNT)) {
    const number = Number(`${digits.replace('یک', '1').replace(/\D/g, '')}.${half ? 5 : fraction}`)
    const amount = Math.round(number * (SCALES[scale] ?? 1)) + Number(thousands) * 1000
    if (amount >= 1000 && amount <= AMOUNT_MAX) return { amount, rest: told.replace(words, ' ') }
  }
  return { rest: told }
}

export const amountIn = (text: string) => readAmount(text).amount

const WORDED_HOURS: Record<string, number> = { نیم: 0.5, یک: 1, دو: 2, سه: 3, چهار: 4, پنج: 5 }
const HOUR_COUNT = Object.keys(WORDED_HOURS).join('|')
const HOURS = new RegExp(String.raw`(${HOUR_COUNT}|\d+(?:[.٫/]\d+)?)\s*ساعته?(?:\s*و\s*(نیم))?`)
const MINUTES = /(\d+)\s*دقیقه(?:ا?ی)?/

/** "۹۰ دقیقه", "۱ ساعت و ۳۰ دقیقه", "۲ ساعت و نیم". */
export function readDuration(text: string): { minutes?: number; rest: string } {
  const told = level(text)
  const [hourWords = '', hours = '0', half] = HOURS.exec(told) ?? []
  const [minuteWords = '', minutes = '0'] = MINUTES.exec(told) ?? []
  const fullHours = WORDED_HOURS[hours] ?? Number(hours.replace(/[٫/]/, '.'))
  const total = Math.round((fullHours + (half ? 0.5 : 0)) * 60) + Number(minutes)
  if (total === 0 || total > DAY_MINUTES) return { rest: text }
  return { minutes: total, rest: told.replace(hourWords, ' ').replace(minuteWords, ' ') }
}

/** The number before a unit such as "دقیقه". */
export const numberBefore = (unit: string, text: string) =>
  Number(new RegExp(`(\\d+)\\s*(?:${unit})`).exec(level(text))?.[1]) || undefined

/** A condition that any weekday meets. */
export const ANY_WEEKDAY = PERSIAN_WEEKDAYS_LONG.join('|')

const DAY_NAMES = PERSIAN_WEEKDAYS_LONG.map(squeeze)
const DAY_NAME = `(${DAY_NAMES.join('|')})`

export const EVERY_DAY = 'هر روز|همهٔ روزها|همه روزه|کل هفته'

const EXCEPT = 'به جز|بجز|غیر از'
const EXCEPTED_DAYS = new RegExp(`(?:${EXCEPT.replaceAll(' ', '')})(?:${DAY_NAME}(?:ها)?و?)+`)

/** All that `weekdaysIn` reads. */
export const WEEKDAY_WORDS = `${ANY_WEEKDAY}|${EVERY_DAY}|${EXCEPT}|تا|هر|روز`

const namedDaysIn = (letters: string) =>
  (letters.match(new RegExp(DAY_NAME, 'g')) ?? []).map((name) => DAY_NAMES.indexOf(name))

/** 0 is Saturday. */
export function weekdaysIn(text: string): number[] {
  const [exception = ''] = EXCEPTED_DAYS.exec(squeeze(text)) ?? []
  const rest = squeeze(text).replace(exception, '')
  const [, from = '', until = ''] = new RegExp(`${DAY_NAME}(?:ها)?تا${DAY_NAME}`).exec(rest) ?? []
  const named = namedDaysIn(rest)
  const isAll = mentions(text, EVERY_DAY) || (exception !== '' && named.length === 0)
  const stepsTo = (day: number) => (day - DAY_NAMES.indexOf(from) + 7) % 7
  const isInRun = (day: number) => from !== '' && stepsTo(day) <= stepsTo(DAY_NAMES.indexOf(until))
  return WEEKDAYS.filter(
    (day) => (isAll || named.includes(day) || isInRun(day)) && !namedDaysIn(exception).includes(day),
  )
}

const NOON = 12 * 60
const MIDNIGHT = 24 * 60
/** Nobody opens earlier: "از ۴" is the afternoon. */
const EARLIEST_OPENING = 7 * 60
const TIME = String.raw`(?<!\d)(\d\d?)(?!\d)(?:[:.]([0-5]\d)|\s*و\s*(نیم))?(?:\s*(صبح|ظهر|بعد ?از ?ظهر|عصر|شب)(?!\p{L}))?`
const SHIFT = String.raw`${TIME}\s*(?:تا|الی|-)\s*(?:ساعت\s*)?${TIME}`
const SHIFTS = new RegExp(String.raw`${SHIFT}(?:\s*[و،,]\s*(?:از\s*)?${SHIFT})*`, 'u')

function minutesOf([hour, minute = '0', half, partOfDay]: (string | undefined)[], notBefore: number) {
  const told = Number(hour) * 60 + (half ? 30 : Number(minute))
  if (partOfDay === 'صبح') return told
  // "۱ شب" is of the next day.
  if (partOfDay === 'شب' && told < 5 * 60) return told + MIDNIGHT
  const isLater =
    partOfDay === 'شب' ? told <= NOON : told < notBefore || (partOfDay && partOfDay !== 'ظهر' && told < NOON)
  return isLater ? told + NOON : told
}

/** One day's shifts: "۹ تا ۱۸", "۱۰:۳۰ صبح تا ۸ شب", "۹ تا ۱ و ۴ تا ۸". */
export function readHours(text: string): { ranges?: DayRange[]; rest: string } {
  const [words = ''] = SHIFTS.exec(level(text)) ?? []
  const ranges: DayRange[] = []
  let lastEnd = 0
  for (const shift of words.matchAll(new RegExp(SHIFT, 'gu'))) {
    const start = minutesOf(shift.slice(1, 5), Math.max(EARLIEST_OPENING, lastEnd))
    const end = minutesOf(shift.slice(5), start + 1)
    if (start < lastEnd || end <= start || end > MIDNIGHT) return { rest: text }
    ranges.push({ startTime: minutesToTime(start), endTime: minutesToTime(Math.min(end, MIDNIGHT - 1)) })
    lastEnd = end
  }
  return words ? { ranges, rest: level(text).replace(words, ' ') } : { rest: text }
}

const NEAR_DAYS = Object.entries({ پس‌فردا: 2, فردا: 1, امروز: 0, دیروز: -1 })

const dateWordsOf = (day: string) => `${Number(day.slice(8))} ${PERSIAN_MONTHS[Number(day.slice(5, 7)) - 1]}`

const MONTH_NAMES = PERSIAN_MONTHS.map((month) => `${month}.`).join('|')

/** "۲۵ آبان": the one within half a year of today. */
function dateIn(text: string, today: string) {
  if (!mentions(text, MONTH_NAMES)) return undefined
  const around = Array.from({ length: 365 }, (_, index) => addDaysToJalaliString(today, index - 182))
  const words = ` ${wordsOf(text).join(' ')} `
  return around.find((day) => words.includes(` ${level(dateWordsOf(day))} `))
}

/** The Jalali day that a text names by its date or as "فردا". */
export function exactDayIn(text: string, now: number) {
  const today = instantToWireDay(now)
  const near = NEAR_DAYS.find(([word]) => mentions(text, word))
  return dateIn(text, today) ?? (near && addDaysToJalaliString(today, near[1]))
}

/** The Jalali day that a text speaks of; a weekday is the next one of that name, or today. */
export function dayIn(text: string, now: number) {
  const today = instantToWireDay(now)
  const [weekday] = weekdaysIn(text)
  const ahead = weekday === undefined ? undefined : (weekday - getWeekDayFromJalaliDate(today) + 7) % 7
  return exactDayIn(text, now) ?? (ahead === undefined ? undefined : addDaysToJalaliString(today, ahead))
}

const OTHER_TIME = new RegExp(
  `(?:${DAY_NAME}|هفته|ماه|(?<!ام|دی)روز)ی?(?:بعد|اینده|قبل|گذشته|پیش)(?!از|ظهر)|(?:(?<!از)اول|وسط|اخر)(?:ماه|هفته)|پریروز|\\dشنبه`,
)

/** Whether a text names a time that `dayIn` takes for another or does not see: "هفتهٔ بعد", "آخر ماه", "سی‌ام آبان". */
export const namesUnreadTime = (text: string, now: number) =>
  OTHER_TIME.test(squeeze(text)) || (mentions(text, MONTH_NAMES) && !exactDayIn(text, now))

/** Every way of naming this day, so that a second day in the same order stays unread. */
export function wordsForDay(day: string | undefined, now: number) {
  if (!day) return ''
  const near = NEAR_DAYS.find(([, ahead]) => addDaysToJalaliString(instantToWireDay(now), ahead) === day)
  const weekday = PERSIAN_WEEKDAYS_LONG[getWeekDayFromJalaliDate(day)]
  return [near?.[0], weekday, `این ${weekday}`, dateWordsOf(day), day.slice(0, 4), 'روز'].join('|')
}
