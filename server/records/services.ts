/*
 * Keeps services, their shared categories and the members who perform them as separate records,
 * and joins them into API answers. `serviceAnswer` looks up the category and lists the service's
 * staff rows, then passes each row to `staffServiceAnswer`, which follows `userId` to the member
 * and on to the person.
 */
import type {
  PriceType,
  Service as ServiceAnswer,
  StaffService as StaffServiceAnswer,
} from '@/features/services/service'
import { defineKind, type Store, type Stored } from '../platform/store'
import { members, personOf } from './members'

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
  priceType: PriceType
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
  // The pair is the key: a member may perform many services and a service may have many members,
  // but one pair names one row.
  unique: ({ serviceId, userId }) => `${serviceId}:${userId}`,
})

export function staffServiceAnswer(store: Store, row: Stored<StaffService>) {
  const { id, userId, serviceId, workspaceId, isActive } = row
  const user = personOf(store, store.linked(members, userId))
  const createdAt = new Date(row.createdAt).toISOString()
  return { id, userId, serviceId, workspaceId, isActive, user, createdAt } satisfies StaffServiceAnswer
}

export function serviceAnswer(store: Store, service: Stored<Service>) {
  // Taken out so that the spread below leaves them behind. Any field added to `Service` reaches
  // the answer unless it is named here too.
  const { deletedAt: _deletedAt, createdAt: _createdAt, updatedAt: _updatedAt, ...fields } = service
  const { id, name } = store.linked(megaCategories, service.megaCategoryId)
  // Inactive rows are listed as well; their `isActive` tells them apart.
  const rows = store.list(staffServices, { workspaceId: service.workspaceId, serviceId: service.id })
  return {
    ...fields,
    megaCategory: { id, name },
    staffServices: rows.map((row) => staffServiceAnswer(store, row)),
  } satisfies ServiceAnswer
}
