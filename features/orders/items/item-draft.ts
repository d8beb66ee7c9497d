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

const unlessSame = <Value>(now: Value, before: Value) => (now === before ? undefined : now)

/** Only what was changed: a colleague may have changed the rest meanwhile. A note is removed by the empty text. */
export function toChangedLine({ quantity, price, notes, staffId }: ItemDraft, stored: OrderItem): ChangedOrderLine {
  return {
    quantity: unlessSame(quantity, stored.quantity),
    price: unlessSame(price, readAmount(stored.unitPrice)),
    notes: unlessSame(notes.trim(), stored.notes ?? ''),
    staffId: unlessSame(staffId, stored.staffId ?? ''),
  }
}
