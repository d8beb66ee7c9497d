/*
 * Builds the query keys of two figures and registers them as computed from visits.
 */
import { computedFrom } from '@/core/follow-changes'
import { VISITS } from '@/features/orders/visit-sources'
import type { Period } from './period'

// These names must equal the first parts of the keys below.
computedFrom(VISITS, 'period-report', 'appointments-by-jalali-month')

export const periodReportKey = (workspaceId: string, { kind, key }: Period) =>
  ['period-report', workspaceId, kind, key] as const

export const appointmentsByMonthKey = (workspaceId: string) => ['appointments-by-jalali-month', workspaceId] as const
