import type { Pagination } from '@/core/api/envelope'
import { startOfDay } from '@/core/dates/days'
import { formatPersianDate } from '@/core/dates/display'
import { toGregorian } from '@/core/dates/jalali'
import { tehranNow } from '@/core/dates/tehran'
import { formatJalaliDate, readJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import { isAppError } from '@/core/errors/app-error'
import { isRecord } from '@/core/is-record'

export interface Customer {
  id: string
  workspaceId: string
  firstName: string
  lastName: string
  fullName: string
  phone: string
  email?: string
  /** A Jalali day, possibly followed by a time of day. */
  birthDate?: string
  notes?: string
  isActive: boolean
  /** Only true blocks. */
  onlineBookingBlocked?: boolean
  createdAt: string
  updatedAt: string
  /** Created without a network and still waiting to be sent; the id is temporary. */
  _pending?: boolean
}

export interface CustomerPage {
  customers: Customer[]
  pagination: Pagination | null
}

/** What was left empty is sent as the empty text. */
export interface CustomerCreateBody {
  firstName: string
  lastName: string
  phone: string
  email: string
  birthDate: string
  notes: string
}

export type CustomerUpdateBody = Partial<CustomerCreateBody & { isActive: boolean }>

/** Who already holds a phone number that the server refused. */
export interface CustomerConflict {
  deleted: boolean
  customerId: string | null
  fullName: string | null
}

const CONFLICT_CODES: unknown[] = ['CUSTOMER_ALREADY_EXISTS', 'CUSTOMER_PHONE_EXISTS', 'CUSTOMER_DELETED']

export function customerConflictOf(error: unknown): CustomerConflict | null {
  if (!isAppError(error) || error.statusCode !== 409) return null
  const failure = error.apiError?.error
  const code = failure?.code ?? error.code
  if (!CONFLICT_CODES.includes(code)) return null

  const { customerId, fullName } = isRecord(failure?.details) ? failure.details : ({} as Record<string, unknown>)
  return {
    deleted: code === 'CUSTOMER_DELETED',
    customerId: typeof customerId === 'string' || typeof customerId === 'number' ? String(customerId) : null,
    fullName: (typeof fullName === 'string' && fullName.trim()) || null,
  }
}

export function formatCustomerName(firstName?: string | null, lastName?: string | null): string {
  return `${firstName ?? ''} ${lastName ?? ''}`.trim()
}

const firstLetter = (name?: string | null) => [...(name ?? '').trim()][0] ?? ''

/** Kept apart as in an avatar: two joined Persian letters would read as a word. */
export const customerInitials = (customer?: { firstName?: string | null; lastName?: string | null } | null) =>
  [customer?.firstName, customer?.lastName].map(firstLetter).filter(Boolean).join('\u200c')

export const NEW_CUSTOMER_PATH = '/customers/new/'

export const customerPath = (customerId: string) => `/customers/${encodeURIComponent(customerId)}`

export const editCustomerPath = (customerId: string) => `/customers/edit/?id=${encodeURIComponent(customerId)}`

export const CUSTOMER_BIRTH_DATE_MIN = toGregorian(1300, 1, 1)

export const getCustomerBirthDateMax = () => startOfDay(tehranNow())

/** The start of the day of birth; nothing for a text that names no day of the Jalali calendar. */
export function parseCustomerBirthDateValue(text: string | null | undefined): Date | undefined {
  if (!text || !/^\d{4}-\d{2}-\d{2}(T\d{2}:\d{2}(:\d{2})?)?$/.test(text)) return undefined
  const date = readJalaliDateTime(text)
  return date ? startOfDay(date) : undefined
}

export const birthDateLabel = (date: Date) => toPersianDigits(formatPersianDate(date, 'd MMMM yyyy'))

export const formatCustomerBirthDateValue = (date: Date | null | undefined) => formatJalaliDate(date)
