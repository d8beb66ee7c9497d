export const APPOINTMENT_STATUSES = ['pending', 'booked', 'in_progress', 'completed', 'cancelled'] as const

/** The panel writes by_business, no_show and rejected; the others are the server's. */
export const CANCEL_REASONS = [
  'by_customer',
  'by_business',
  'no_show',
  'rejected',
  'expired',
  'deposit_unpaid',
] as const

export type AppointmentStatus = (typeof APPOINTMENT_STATUSES)[number]
export type CancelReason = (typeof CANCEL_REASONS)[number]

export const APPOINTMENT_STATUS_LABELS = {
  pending: 'منتظر تأیید',
  booked: 'تأییدشده',
  in_progress: 'در حال انجام',
  completed: 'انجام شد',
  cancelled: 'لغو شد',
} satisfies Record<AppointmentStatus, string>

/** A status of a newer server is shown by its own key. */
export const getStatusLabel = (status: AppointmentStatus): string => APPOINTMENT_STATUS_LABELS[status] ?? status

export const CANCEL_REASON_LABELS = {
  by_customer: 'لغو به درخواست مشتری',
  by_business: 'لغو از طرف مجموعه',
  no_show: 'مشتری نیامد',
  rejected: 'درخواست رد شد',
  expired: 'منقضی شد',
  deposit_unpaid: 'بیعانه پرداخت نشد',
} satisfies Record<CancelReason, string>
