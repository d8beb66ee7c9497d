/*
 * Converts a stored service into values a form can edit, checks such a draft against the service
 * schema and fits stored values into the fixed choice lists.
 */
import { readAmount } from '@/kit/format/numbers'
import { type Service, type ServiceInput, serviceCategoryId } from '../service'
import { serviceSchema } from '../service-schema'

export type ServiceDraft = ServiceInput & { description: string }

export type DraftErrors = Partial<Record<keyof ServiceDraft, string>>

export const SERVICE_DURATION_OPTIONS = [15, 30, 45, 60, 90, 120, 150, 180, 240, 300, 360, 420, 480]

/**
 * Has no isActive, which is how the form knows to leave out the switch for it. The object is
 * shared by new drafts, so changes must go into a copy.
 */
const NEW_DRAFT: ServiceDraft = {
  name: '',
  description: '',
  estimatedDuration: 30,
  priceType: 'fixed',
  estimatedPrice: 0,
  megaCategoryId: '',
  onlineBookable: true,
  minNoticeMinutes: null,
  bufferAfterMinutes: null,
}

export function draftOf(service?: Service): ServiceDraft {
  if (!service) return NEW_DRAFT
  return {
    name: service.name,
    description: service.description ?? '',
    estimatedDuration: service.estimatedDuration,
    priceType: service.priceType || 'fixed',
    estimatedPrice: readAmount(service.estimatedPrice),
    megaCategoryId: serviceCategoryId(service) ?? '',
    onlineBookable: service.onlineBookable !== false,
    minNoticeMinutes: service.minNoticeMinutes ?? null,
    bufferAfterMinutes: service.bufferAfterMinutes ?? null,
    isActive: service.isActive !== false,
  }
}

/** The first broken rule of each field. */
export function draftErrors(draft: ServiceDraft): DraftErrors {
  const issues = serviceSchema.safeParse(draft).error?.issues ?? []
  // With equal keys the last entry wins, so the reversal lets the first issue through: name issues
  // A, B become B, A and A stays.
  return Object.fromEntries(issues.map(({ path, message }) => [path[0], message]).reverse())
}

/** A stored value that is not among the fixed choices joins them, so that it can be picked again. */
export function withStoredChoice<Minutes extends number | null>(choices: Minutes[], stored: Minutes): Minutes[] {
  if (choices.includes(stored)) return choices
  // Null counts as -1 and lands before 0; the spread keeps sort from reordering the caller's list.
  return [...choices, stored].sort((a, b) => (a ?? -1) - (b ?? -1))
}
