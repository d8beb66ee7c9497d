// What the server has refused is done again on the form where it was typed, which starts from all that was typed.
import { useState } from 'react'
import { readFields, readText } from '@/core/api/read-answer'
import { logger } from '@/core/logger'
import { useQuery } from '@/core/router'
import { type OutboxItem, type OutboxOp, useOfflineStore } from './offline-store'

/** The query of the form's address; it names the item of the outbox. */
export const redoQuery = (itemId: string) => ({ redo: itemId })

/** About whom the write is. Empty for a visit that the phone has never held. */
export function personOf({ op, payload }: OutboxItem) {
  const person = op === 'customer.create' ? payload.body : readFields(payload.record?.order).customer
  const { firstName, lastName, phone } = readFields(person)
  return { firstName: readText(firstName) ?? '', lastName: readText(lastName) ?? '', phone: readText(phone) ?? '' }
}

async function settle(itemId: string, recordId: string) {
  const { settleRedone } = await import('./offline/sync')
  await settleRedone(itemId, recordId)
}

/** Undefined on a form that starts afresh. After a reload the outbox is there a moment later than the form. */
export function useRedo<Body>(op: OutboxOp) {
  const itemId = useQuery().get('redo')
  const found = useOfflineStore(({ items }) => items.find((item) => item.id === itemId && item.op === op))
  // Once it is settled it leaves the outbox, and the form is still on screen.
  const [held, setHeld] = useState(found)
  if (found && found.id !== held?.id) setHeld(found)
  if (!held || held.id !== itemId) return

  return {
    itemId,
    body: held.payload.body as Body,
    person: personOf(held),
    /** Call it with the record that was made instead, or the refused one could be sent a second time. */
    settle: (recordId: string) => settle(itemId, recordId).catch(logger.error),
  }
}
