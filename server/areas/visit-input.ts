// What requests say about the lines and the credit of a visit, and the records that this names.

import { z } from 'zod'
import { ORDER_NOTE_MAX } from '@/features/orders/order'
import type { CreditChoice } from '../books/order-credit'
import type { Line } from '../books/order-items'
import { moneyField } from '../platform/input'
import type { WorkspaceContext } from '../platform/route'
import { credits } from '../records/credits'
import { members } from '../records/members'
import { services } from '../records/services'

/**
 * The lookup that a route's context carries, so the functions below get their records in the same
 * way as the route itself.
 */
type Find = WorkspaceContext['find']

export const notesField = z.string().max(ORDER_NOTE_MAX)

/**
 * Each field may be left out. Notes are measured against the limit before their outer spaces are
 * cut, so those spaces count.
 */
export const itemFields = z
  .object({
    // A form sends the empty text for nobody.
    staffId: z.string().nullable(),
    duration: z.int().min(1).max(1440),
    quantity: z.int().min(1).max(1000),
    price: moneyField,
    notes: notesField.trim().nullable(),
  })
  .partial()

export const lineFields = itemFields.extend({ serviceId: z.string() })

export const linesField = z.array(lineFields).min(1).max(10)

/**
 * Null, absent and empty text all end as undefined without a lookup. Any other id goes through
 * find, and the id returned is that of the record found.
 */
export const staffIdOf = (find: Find, staffId: string | null | undefined) =>
  staffId ? find(members, staffId).id : undefined

/**
 * Both ids are taken out of the spread fields, since a Line carries the service's whole record in
 * place of its id.
 */
export const lineOf = (find: Find, { serviceId, staffId, ...fields }: z.output<typeof lineFields>): Line => ({
  ...fields,
  service: find(services, serviceId),
  staffId: staffIdOf(find, staffId),
})

export const creditFields = z.object({ useWallet: z.boolean().optional(), creditId: z.string().optional() })

export function creditChoiceOf(find: Find, { useWallet, creditId }: z.output<typeof creditFields>) {
  // The credit is looked up even when the wallet is chosen, so a creditId has to get through find
  // in both cases.
  const voucher = creditId ? find(credits, creditId) : undefined
  // The wallet wins when both are sent. A creditId alone gives the record, and neither gives
  // undefined.
  return (useWallet ? 'wallet' : voucher) satisfies CreditChoice | undefined
}
