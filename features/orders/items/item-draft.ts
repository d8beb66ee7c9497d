import { readAmount } from '@/kit/format/numbers'
import type { OrderItem } from '../order'

/** An id is empty while nothing is chosen. */
export interface ItemDraft {
  serviceId: string
  staffId: string
  quantity: number
  price: number
  notes: string
}

export const draftOf = (item?: OrderItem): ItemDraft => ({
  serviceId: item?.serviceId ?? '',
  staffId: item?.staffId ?? '',
  quantity: item?.quantity ?? 1,
  price: readAmount(item?.unitPrice),
  notes: item?.notes ?? '',
})

/** As it is sent. A note is removed by the empty text. */
export const lineOf = (draft: ItemDraft) => ({ ...draft, notes: draft.notes.trim() })
