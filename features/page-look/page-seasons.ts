/*
 * Finds which festival the public page is dressed for at a given moment, and which comes next.
 * Each row of festival data is completed once, at load, with a window and a readable ink. Both
 * lookups turn the moment into a Tehran day number and test nearby days against each festival's
 * month and day, in the Jalali calendar or, through Intl, in the Hijri one. The Intl formatter is
 * the only state kept between calls.
 */
import { DAY_MS, epochDayToJalali, HOUR_MS } from '@/core/dates/jalali'
import { BLACK, contrastRatio, ensureContrast, TEXT_CONTRAST, WHITE } from './color-math'

interface MonthDay {
  month: number
  day: number
}

/** A festival that the public page can be dressed for. */
export interface PageSeason {
  key: string
  name: string
  greeting: string
  /** The Hijri calendar is Umm al-Qura. */
  date: MonthDay & { calendar: 'jalali' | 'hijri' }
  /**
   * Both ends of the window count: 7 before and 3 after make 11 days with the date itself.
   */
  daysBefore: number
  daysAfter: number
  motif: 'blossom' | 'flower' | 'water' | 'leaf' | 'sun' | 'wheat' | 'pomegranate' | 'star' | 'flame' | 'heart'
  colors: string[]
  /** Readable on each of the colours. */
  ink: string
}

const USUAL_WINDOW = { daysBefore: 7, daysAfter: 3 }

/**
 * A row may leave out its window but cannot set an ink, which is derived from the colours.
 */
type SeasonRow = Omit<PageSeason, 'ink' | keyof typeof USUAL_WINDOW> & Partial<typeof USUAL_WINDOW>

/** Of two seasons equally near, the earlier row wins. */
const SEASON_ROWS: SeasonRow[] = [
  {
    key: 'nowruz',
    name: 'نوروز',
    greeting: 'نوروزتان پیروز',
    date: { calendar: 'jalali', month: 1, day: 1 },
    daysBefore: 12,
    daysAfter: 12,
    motif: 'blossom',
    colors: ['#2f7d4f', '#5aa564', '#e98aa5'],
  },
  {
    key: 'ordibeheshtgan',
    name: 'اردیبهشتگان',
    greeting: 'جشن اردیبهشتگان، جشن گل و بهار',
    date: { calendar: 'jalali', month: 2, day: 3 },
    motif: 'flower',
    colors: ['#c2185b', '#e57399', '#f6c1d3'],
  },
  {
    key: 'khordadgan',
    name: 'خردادگان',
    greeting: 'خردادگان خجسته',
    date: { calendar: 'jalali', month: 3, day: 6 },
    motif: 'water',
    colors: ['#0e7490', '#22a3b8', '#9be3e8'],
  },
  {
    key: 'tirgan',
    name: 'تیرگان',
    greeting: 'تیرگان، جشن آب و باران',
    date: { calendar: 'jalali', month: 4, day: 13 },
    motif: 'water',
    colors: ['#1d4ed8', '#3b82f6', '#93c5fd'],
  },
  {
    key: 'amordadgan',
    name: 'امردادگان',
    greeting: 'امردادگان، جشن گیاه و زندگی',
    date: { calendar: 'jalali', month: 5, day: 7 },
    motif: 'leaf',
    colors: ['#3f6212', '#65a30d', '#bef264'],
  },
  {
    key: 'shahrivargan',
    name: 'شهریورگان',
    greeting: 'شهریورگان خجسته',
    date: { calendar: 'jalali', month: 6, day: 4 },
    motif: 'sun',
    colors: ['#b45309', '#d97706', '#fcd34d'],
  },
  {
    key: 'mehregan',
    name: 'مهرگان',
    greeting: 'مهرگان، جشن مهر و دوستی',
    date: { calendar: 'jalali', month: 7, day: 16 },
    motif: 'wheat',
    colors: ['#9a3412', '#c2410c', '#f59e0b'],
  },
  {
    key: 'abangan',
    name: 'آبانگان',
    greeting: 'آبانگان، جشن آب',
    date: { calendar: 'jalali', month: 8, day: 10 },
    motif: 'leaf',
    colors: ['#7c2d12', '#b45309', '#e7a35b'],
  },
  {
    key: 'womensDay',
    name: 'روز زن و مادر',
    greeting: 'روز زن و روز مادر مبارک',
    date: { calendar: 'hijri', month: 6, day: 20 },
    motif: 'flower',
    colors: ['#9d174d', '#db2777', '#f9a8d4'],
  },
  {
    key: 'yalda',
    name: 'شب یلدا',
    greeting: 'یلدایتان خوش',
    date: { calendar: 'jalali', month: 9, day: 30 },
    motif: 'pomegranate',
    colors: ['#7a1424', '#b3243a', '#2b1630'],
  },
  {
    key: 'deygan',
    name: 'دیگان',
    greeting: 'جشن دیگان خجسته',
    date: { calendar: 'jalali', month: 10, day: 15 },
    motif: 'star',
    colors: ['#1e3a8a', '#3730a3', '#94a3b8'],
  },
  {
    key: 'sadeh',
    name: 'جشن سده',
    greeting: 'جشن سده، جشن آتش و روشنایی',
    date: { calendar: 'jalali', month: 11, day: 10 },
    motif: 'flame',
    colors: ['#7f1d1d', '#dc2626', '#f59e0b'],
  },
  {
    key: 'sepandarmazgan',
    name: 'سپندارمذگان',
    greeting: 'سپندارمذگان، روز عشق ایرانی',
    date: { calendar: 'jalali', month: 11, day: 29 },
    motif: 'heart',
    colors: ['#881337', '#e11d48', '#fda4af'],
  },
]

/**
 * One ink has to serve every colour of the season. White is tried first, then black; if neither
 * reaches the contrast on all of them, the colours are adjusted for white and replace the row's.
 */
function settleInk(colors: string[]): Pick<PageSeason, 'colors' | 'ink'> {
  const ink = [WHITE, BLACK].find((text) => colors.every((color) => contrastRatio(color, text) >= TEXT_CONTRAST))
  return ink ? { colors, ink } : { colors: colors.map((color) => ensureContrast(color, WHITE)), ink: WHITE }
}

/**
 * The order of the spreads matters: a row's own window replaces the usual one, and the settled
 * colours replace the row's.
 */
export const PAGE_SEASONS = SEASON_ROWS.map(
  (row): PageSeason => ({ ...USUAL_WINDOW, ...row, ...settleInk(row.colors) }),
)

/**
 * More than a full year, so a Jalali festival whose window is open or past today is still met at
 * its next date.
 */
const SEARCHED_DAYS = 400

/** Days since 1970 in Tehran, which keeps no summer time. */
const tehranDay = (now: Date | number) => Math.floor((Number(now) + 3.5 * HOUR_MS) / DAY_MS)

/** Undefined until first asked for, null on a platform without the calendar. */
let umalquraFormat: Intl.DateTimeFormat | null | undefined

/**
 * The time zone is UTC because day numbers are turned into UTC midnights; a zone to the west would
 * give the day before.
 */
function createUmalquraFormat() {
  try {
    const format = new Intl.DateTimeFormat('en-u-ca-islamic-umalqura-nu-latn', {
      timeZone: 'UTC',
      month: 'numeric',
      day: 'numeric',
    })
    // Intl answers a calendar it lacks with the Gregorian one, which would put the festival on 20 June.
    return format.resolvedOptions().calendar === 'islamic-umalqura' ? format : null
  } catch {
    return null
  }
}

function umalquraMonthDay(epochDay: number): MonthDay | null {
  // Null is a settled answer, so a failed attempt is not repeated on each call.
  if (umalquraFormat === undefined) umalquraFormat = createUmalquraFormat()
  const parts = umalquraFormat?.formatToParts(epochDay * DAY_MS)
  // Without a format or a matching part this is Number(undefined), which is NaN and ends as null
  // below.
  const read = (type: string) => Number(parts?.find((part) => part.type === type)?.value)
  const [month, day] = [read('month'), read('day')]
  return Number.isFinite(month) && Number.isFinite(day) ? { month, day } : null
}

function seasonFallsOn({ date }: PageSeason, epochDay: number) {
  const found = date.calendar === 'jalali' ? epochDayToJalali(epochDay) : umalquraMonthDay(epochDay)
  // With no Hijri date the first comparison fails, so the festival doesn't fall on that day.
  return found?.month === date.month && found.day === date.day
}

/** Days until the season's date, negative once it has passed; null outside its window. */
function seasonOffset(season: PageSeason, today: number): number | null {
  // A date already passed lies at a negative offset, so the loop starts `daysAfter` days back.
  for (let offset = -season.daysAfter; offset <= season.daysBefore; offset++) {
    if (seasonFallsOn(season, today + offset)) return offset
  }
  return null
}

export function getActivePageSeason(now: Date | number = Date.now()): PageSeason | null {
  let active: PageSeason | null = null
  let nearest = Number.POSITIVE_INFINITY
  for (const season of PAGE_SEASONS) {
    const offset = seasonOffset(season, tehranDay(now))
    // An equal distance doesn't replace the season found before it, which gives the earlier row
    // precedence. On 20 December 2024 Yalda is 0 days off and women's day 1, so Yalda wins.
    if (offset === null || Math.abs(offset) >= nearest) continue
    active = season
    nearest = Math.abs(offset)
  }
  return active
}

/** The first of the seasons whose window has not opened yet. */
export function getNextPageSeason(now: Date | number = Date.now()) {
  const today = tehranDay(now)
  for (let ahead = 1; ahead <= SEARCHED_DAYS; ahead++) {
    // `ahead > each.daysBefore` means the window is still shut today. The earliest festival date
    // wins, not the earliest opening.
    const season = PAGE_SEASONS.find((each) => ahead > each.daysBefore && seasonFallsOn(each, today + ahead))
    // Counts the days to the opening of the window, not to the festival, and is at least 1.
    if (season) return { season, daysUntilStart: ahead - season.daysBefore }
  }
  return null
}
