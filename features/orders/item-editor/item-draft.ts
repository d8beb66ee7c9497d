import { readAmount } from '@/kit/format/numbers'
import type { OrderItem } from '../order'
import type { ChangedOrderLine, NewOrderLine } from '../orders-api'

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

export const toNewLine = ({ notes, ...line }: ItemDraft): NewOrderLine => ({
  ...line,
  notes: notes.trim() || undefined,
})

/** The server keeps whatever a change leaves out, so a note is removed by sending the empty text. */
export function toChangedLine({ quantity, price, notes, staffId }: ItemDraft, stored: OrderItem): ChangedOrderLine {
  return {
    quantity,
    price,
    notes: notes.trim() || (stored.notes ? '' : undefined),
    staffId: staffId === stored.staffId ? undefined : staffId,
  }
}
