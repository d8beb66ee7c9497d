import type { BookingApproval } from '@/core/workspace/workspace'
import { defineKind } from '../platform/store'

export const BUSINESS_TYPE_LABELS = {
  barber: 'پیرایشگاه مردانه',
  salon: 'سالن مو و زیبایی',
  nail: 'خدمات ناخن',
  lash: 'مژه و ابرو',
  spa: 'ماساژ و اسپا',
  clinic: 'کلینیک پوست و زیبایی',
  other: 'سایر',
}

export type BusinessType = keyof typeof BUSINESS_TYPE_LABELS

export const BOOKING_APPROVALS = ['manual', 'returning_auto', 'always_auto'] as const satisfies BookingApproval[]
export const ONBOARDING_MODES = ['chat', 'done', 'manual'] as const

export interface Workspace {
  name: string
  businessType: BusinessType | null
  /** The owner's own words, only for the type "other". */
  businessTypeLabel: string | null
  bookingApproval: BookingApproval
  features: { deposits: boolean }
  isActive: boolean
  /** When every step of the setup was first found done. */
  completedAt: number | null
  onboarding: { mode: (typeof ONBOARDING_MODES)[number] | null; sessionId: string | null }
}

export const workspaces = defineKind<Workspace>('workspace', { workspaceOf: ({ id }) => id })

export const NEW_WORKSPACE = {
  businessType: null,
  businessTypeLabel: null,
  bookingApproval: 'manual',
  features: { deposits: true },
  isActive: true,
  completedAt: null,
  onboarding: { mode: null, sessionId: null },
} satisfies Omit<Workspace, 'name'>
