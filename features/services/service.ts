export const PRICE_TYPES = ['fixed', 'starting_at', 'in_person'] as const

export type PriceType = (typeof PRICE_TYPES)[number]

/** One of the platform's categories, the same for every workspace. */
export interface MegaCategory {
  id: string
  name: string
}

export interface StaffServiceUser {
  id: string
  /** Null for a colleague who was added by phone number and has given no name yet. */
  firstName: string | null
  lastName: string | null
  fullName: string
}

/** A member who performs a service. */
export interface StaffService {
  id: string
  /** The member's id. */
  userId: string
  serviceId: string
  workspaceId: string
  isActive: boolean
  user?: StaffServiceUser | null
  createdAt: string
}

export interface Service {
  id: string
  workspaceId: string
  name: string
  description?: string | null
  /** Minutes. */
  estimatedDuration: number
  priceType: PriceType
  /** Toman; 0 for "in_person". Read it with `readAmount`. */
  estimatedPrice: number | string
  /** Some answers name the category only in `megaCategory`: read it with `serviceCategoryId`. */
  megaCategoryId?: string | null
  megaCategory?: { id: string; name?: string } | null
  /** Only false hides the service from the public page. */
  isActive?: boolean
  /** Only false closes it to online booking. */
  onlineBookable?: boolean
  /** Null follows the workspace's booking rule. */
  minNoticeMinutes?: number | null
  bufferAfterMinutes?: number | null
  staffServices?: StaffService[]
}

/** What a service is created or replaced with. An update without `description` empties it. */
export interface ServiceInput {
  name: string
  description?: string
  estimatedDuration: number
  priceType: PriceType
  estimatedPrice: number
  megaCategoryId: string
  onlineBookable: boolean
  minNoticeMinutes: number | null
  bufferAfterMinutes: number | null
  isActive?: boolean
}

export function serviceCategoryId({ megaCategoryId, megaCategory }: Service): string | null {
  const id = megaCategoryId || megaCategory?.id
  return id ? String(id) : null
}

export function servicesInCategory(services: Service[], categoryId: string): Service[] {
  return services.filter((service) => serviceCategoryId(service) === String(categoryId))
}
