// What the server has refused is done again on the form where it was typed, which starts from all that was typed.
import { useState } from 'react'
import { logger } from '@/core/logger'
import { useQuery } from '@/core/router'
import { type OutboxOp, useOfflineStore } from './offline-store'

/** The query of the form's address; it names the item of the outbox. */
export const redoQuery = (itemId: string) => ({ redo: itemId })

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
    /** Call it with the record that was made instead, or the refused one could be sent a second time. */
    settle: (recordId: string) => settle(itemId, recordId).catch(logger.error),
  }
}
