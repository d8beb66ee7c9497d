// The salon whose first two weeks the tests of this folder live through. Nothing of it is seeded.
import type { Page } from 'playwright-core'
import { SAMPLE } from '@/server/seed/sample'
import type { setUpPanel } from '../support/panel'
import type { Write } from './writes'

export const SALON = { name: 'سالن نرگس', slug: 'narges', card: '6037991234567893' }

const person = (firstName: string, lastName: string, phone: string) => ({
  firstName,
  lastName,
  fullName: `${firstName} ${lastName}`,
  phone,
})

export type Person = ReturnType<typeof person>

export const OWNER = person('نرگس', 'توکلی', SAMPLE.phoneWithoutAccount)
export const COLLEAGUE = person('پگاه', 'صدری', '09352223344')
/** Books her haircut online. */
export const SAHAR = person('سحر', 'امینی', '09353334455')
/** Walks in for a blow-dry. */
export const MINA = person('مینا', 'راد', '09354445566')

/** Asks online for a haircut in the second week, which is cancelled. */
export const LEILA = person('لیلا', 'کاظمی', '09355556677')

/** At the prices that the assistant guesses: 600,000, 400,000 and 300,000. */
export const OFFER = { haircut: 'کوتاهی مو', blowDry: 'براشینگ', threading: 'اصلاح صورت و ابرو' }

/** How customers pay in person. */
export const [CASH, CARD] = ['نقدی', 'کارت به کارت'] as const

/** The week begins on 16 Aban 1405. */
export const CLOCK = {
  saturday: '2026-11-07T10:01:00+03:30',
  afterOnlineBooking: '2026-11-07T10:15:00+03:30',
  sundayNoon: '2026-11-08T11:50:00+03:30',
  sundayAfternoon: '2026-11-08T15:00:00+03:30',
  nextSaturday: '2026-11-14T10:00:00+03:30',
  nextSunday: '2026-11-15T12:00:00+03:30',
}

export const SAHARS_VISIT = '1405-08-17T11:00:00'

export const PANEL_OPTIONS = { now: CLOCK.saturday, signInCode: SAMPLE.signInCode }

/** Somebody at work in the panel. */
export interface Seat {
  panel: ReturnType<typeof setUpPanel>
  page: Page
  write: Write
}
