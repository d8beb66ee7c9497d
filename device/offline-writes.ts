import { AppError, isAppError } from '@/core/errors/app-error'
import { ERROR_COPY } from '@/core/errors/error-copy'
import { isOfflineActive, waitsInOutbox } from './offline-store'

const loadQueue = () => import('./offline/queued-writes')

const shouldQueueOffline = (error: unknown) => isOfflineActive() && isAppError(error) && error.isNetworkError

interface QueueableWrite<Answer> {
  send: () => Promise<Answer>
  /** Gives the record that the server is expected to answer. */
  queue: (writes: Awaited<ReturnType<typeof loadQueue>>) => Promise<Answer>
  /** The id of the record that the write names. */
  about?: string
}

/**
 * Sends a write, or in the phone app queues it when the network fails. It also queues behind writes about the same
 * record: sent at once it would name an id that the server does not know yet, or be undone by the older write.
 */
export async function sendOrQueue<Answer>({ send, queue, about }: QueueableWrite<Answer>): Promise<Answer> {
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

/** For what only the server can do to a record: first sends the writes that it waits for, and fails while they cannot go. */
export async function sendWaitingWrites(about: string) {
  if (!waitsInOutbox(about)) return
  await (await loadQueue()).syncAfresh()
  if (waitsInOutbox(about)) throw new AppError(ERROR_COPY.noConnection, { code: 'NETWORK_ERROR', isNetworkError: true })
}
