/*
 * Persian texts for the connection state and the outbox, without logic beyond filling in times.
 * `satisfies` ties two of the tables to their union types, so a new connection status or outbox
 * operation does not compile until it has its text here.
 */
import type { ConnectionStatus } from '@/core/api/connection-store'
import type { OutboxOp } from '../offline-store'

export const CONNECTION_TITLES = {
  offline: 'اینترنت وصل نیست',
  unreachable: 'سرور ورلا جواب نمی‌دهد',
  connected: 'همگام‌سازی',
} satisfies Record<ConnectionStatus, string>

export const OUTBOX_COPY = {
  // Without a sync time the brackets go too, so the sentence still reads whole.
  about: (syncTime: string | null) =>
    `نوبت‌ها و مشتری‌ها از آخرین همگام‌سازی${syncTime ? ` (${syncTime})` : ''} دیده می‌شوند. تغییرها با وصل شدن خودکار فرستاده می‌شوند.`,
  retry: 'دوباره امتحان کنید',
  retrying: 'در حال تلاش…',
  pending: 'در انتظار همگام‌سازی',
  review: 'نیاز به بررسی',
  conflict: (from: string, to: string) => `این وقت با نوبت دیگری (${from}–${to}) تداخل دارد.`,
  refused: 'سرور این تغییر را نپذیرفت.',
  resend: 'ارسال دوباره',
  discard: 'حذف این تغییر',
  bookAnew: 'انتخاب وقت دیگر',
  correct: 'اصلاح',
  openVisit: 'دیدن نوبت',
  openCustomer: 'دیدن مشتری',
}

export const OUTBOX_OP_LABELS = {
  'appointment.create': 'نوبت جدید',
  'appointment.status': 'تغییر وضعیت نوبت',
  'appointment.notes': 'یادداشت نوبت',
  'customer.create': 'مشتری جدید',
} satisfies Record<OutboxOp, string>
