import { defineKind } from '../platform/store'

/** The platform's own list, shared by all workspaces. */
export interface MegaCategory {
  name: string
}

export const megaCategories = defineKind<MegaCategory>('megaCategory')

export interface Service {
  workspaceId: string
  name: string
  description: string
  /** Minutes. */
  estimatedDuration: number
  priceType: 'fixed' | 'starting_at' | 'in_person'
  /** Whole toman; 0 for "in_person". */
  estimatedPrice: number
  megaCategoryId: string
  /** False hides it from the public page. */
  isActive: boolean
  onlineBookable: boolean
  /** Null follows the workspace's booking rule. */
  minNoticeMinutes: number | null
  bufferAfterMinutes: number | null
  deletedAt: number | null
}

export const services = defineKind<Service>('service', { missing: ['SERVICE_NOT_FOUND', 'خدمت پیدا نشد.'] })

/** A member who performs a service. */
export interface StaffService {
  workspaceId: string
  /** The member's id. */
  userId: string
  serviceId: string
  isActive: boolean
}

export const staffServices = defineKind<StaffService>('staffService', {
  unique: ({ serviceId, userId }) => `${serviceId}:${userId}`,
})
