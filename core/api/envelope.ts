import { isRecord } from '../is-record'
import type { Subscription } from '../workspace/subscription'

export interface Pagination {
  page: number
  limit: number
  total: number
  totalPages: number
  /** Some lists send the number of pages under this name too. */
  pages?: number
}

export interface ApiFailure {
  message: string
  code: string
  details?: unknown
  requiredRoles?: string[]
  planNumber?: number
  planName?: string
  expiryDate?: string
  daysRemaining?: number
}

/** The body of every REST answer. */
export interface ApiEnvelope<Data = unknown> {
  success: boolean
  data?: Data
  pagination?: Pagination
  subscription?: Subscription
  error?: ApiFailure
}

export function isFailureEnvelope(body: unknown): body is ApiEnvelope & { success: false } {
  return isRecord(body) && body.success === false
}
