import { mutate } from 'swr'
import type { Period } from './period'

const [PERIOD_REPORT, BY_MONTH] = ['period-report', 'appointments-by-jalali-month'] as const

export const periodReportKey = (workspaceId: string, { kind, key }: Period) =>
  [PERIOD_REPORT, workspaceId, kind, key] as const

export const appointmentsByMonthKey = (workspaceId: string) => [BY_MONTH, workspaceId] as const

/** A report that is cached is never read again by itself, so a changed visit drops them all. */
export const invalidateReports = (workspaceId: string) =>
  mutate((key) => Array.isArray(key) && [PERIOD_REPORT, BY_MONTH].includes(key[0]) && key[1] === workspaceId, undefined)
