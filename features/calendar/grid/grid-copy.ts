/*
 * Holds the Persian labels of the grid. Its functions place names and times that are already
 * formatted.
 */
import type { AppointmentStatus } from '../appointment-status'

export const GRID_COPY = {
  untitled: 'بدون عنوان',
  pendingSync: ' · در انتظار همگام‌سازی',
  unknown: 'نوبت‌های این روز خوانده نشد.',
  deposit: 'بیعانه',
  withStaff: (name: string) => `با ${name}`,
  block: 'ساعت بسته',
  now: 'ساعت الان ',
  fromTo: (start: string, end: string) => `${start} تا ${end}`,
  slots: (day: string) => `ساعت‌های ${day}`,
  bookAt: (time: string) => `ثبت نوبت، ساعت ${time}`,
}

/**
 * Statuses that are not listed get no mark in the box.
 */
export const STATUS_MARK_LABELS: Partial<Record<AppointmentStatus, string>> = {
  in_progress: '● در حال انجام',
  completed: '✓ انجام شد',
}
