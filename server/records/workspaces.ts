/*
 * Describes a business as the store keeps it, with the values a new one starts from. A workspace
 * carries no `workspaceId`, so `workspaceOf` tells the store to take the record's own id instead.
 */
import type { BookingApproval } from '@/core/workspace/workspace'
import type { BusinessType } from '@/features/onboarding/business-types'
import type { OnboardingStatus } from '@/features/onboarding/onboarding-status'
import { defineKind } from '../platform/store'

/**
 * Each value is checked against the type, but one added to `BookingApproval` alone would not be
 * reported as absent here.
 */
export const BOOKING_APPROVALS = ['manual', 'returning_auto', 'always_auto'] as const satisfies BookingApproval[]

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
  onboarding: OnboardingStatus
}

export const workspaces = defineKind<Workspace>('workspace', { workspaceOf: ({ id }) => id })

/**
 * Spread this first, then the name and whatever differs.
 */
export const NEW_WORKSPACE = {
  businessType: null,
  businessTypeLabel: null,
  bookingApproval: 'manual',
  features: { deposits: true },
  isActive: true,
  completedAt: null,
  onboarding: { mode: null, sessionId: null },
} satisfies Omit<Workspace, 'name'>
