import { AppError, isAppError } from '@/core/errors/app-error'
import { ERROR_COPY } from '@/core/errors/error-copy'
import { logger } from '@/core/logger'
import {
  isOfflineActive,
  isPending,
  type OutboxItem,
  type OutboxOp,
  useOfflineStore,
  waitsInOutbox,
} from './offline-store'

export const noConnectionError = () =>
  new AppError(ERROR_COPY.noConnection, { code: 'NETWORK_ERROR', isNetworkError: true })

const loadQueue = () => import('./offline/queued-writes')

const shouldQueueOffline = (error: unknown) => isOfflineActive() && isAppError(error) && error.isNetworkError

interface QueueableWrite<Answer> {
  op: OutboxOp
  send: () => Promise<Answer>
  /** Gives the record that the server is expected to answer. */
  queue: (writes: Awaited<ReturnType<typeof loadQueue>>) => Promise<Answer>
  /** The id of the record that the write names. */
  about?: string
}

/** What was refused earlier has now been done by hand, and must not be sent from the outbox as well. */
async function forgetRefused(op: OutboxOp, about: string) {
  const isSame = (item: OutboxItem) => item.op === op && item.entityId === about && !isPending(item)
  const refused = useOfflineStore.getState().items.filter(isSame)
  if (refused.length === 0) return
  const { discardOutboxItem } = await loadQueue()
  for (const { id } of refused) await discardOutboxItem(id)
}

/**
 * Sends a write, or in the phone app queues it when the network fails. It also queues behind writes about the same
 * record: sent at once it would name an id that the server does not know yet, or be undone by the older write.
 */
export async function sendOrQueue<Answer>(write: QueueableWrite<Answer>): Promise<Answer> {
  const answer = await sendOrQueueNow(write)
  if (write.about) await forgetRefused(write.op, write.about).catch(logger.error)
  return answer
}

async function sendOrQueueNow<Answer>({ send, queue, about }: QueueableWrite<Answer>) {
  if (about && waitsInOutbox(about)) {
    const writes = await loadQueue()
    const queued = await queue(writes)
    writes.requestSync()
    return queued
  }
  try {
    return await send()
  } catch (error) {
    if (!shouldQueueOffline(error)) throw error
    return queue(await loadQueue())
  }
}

/** A visit as the server has just answered it. The network may go before the next sync, and its hour would look free. */
export function keepAnsweredVisit(workspaceId: string, visit: { id: string }) {
  if (!isOfflineActive() || waitsInOutbox(visit.id)) return
  loadQueue()
    .then(({ keepVisit }) => keepVisit(workspaceId, visit))
    .catch(logger.error)
}

/** For what only the server can do to a record: first sends the writes that it waits for, and fails while they cannot go. */
export async function sendWaitingWrites(about: string) {
  if (!waitsInOutbox(about)) return
  await (await loadQueue()).syncAfresh()
  if (waitsInOutbox(about)) throw noConnectionError()
}
