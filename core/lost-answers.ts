import { useConnectionStore } from './api/connection-store'
import { giveBackFailure, isSessionError, takeFailure } from './api/handle-api-error'
import { isAppError } from './errors/app-error'

/** Neither a yes nor a no has arrived, so the server may have stored the write. Half an answer has no status. */
export const isUnanswered = (error: unknown) =>
  isAppError(error) && (error.isNetworkError || error.statusCode === undefined)

/**
 * For a POST or PATCH without an idempotency key: after a failure only the record tells what is stored. The answer may
 * have been lost, or the repetition of such a try refused. `findStored` reads the record, and gives the answer if it is what
 * was wanted; else the failure stands.
 */
export async function orAsStored<Answer>(
  write: Promise<Answer>,
  findStored: () => Promise<Answer | false | null | undefined>,
): Promise<Answer> {
  try {
    return await write
  } catch (error) {
    // The general toast would not wait for the record.
    takeFailure(error)
    const stored = !isSessionError(error) && (await findStored().catch(() => null))
    // Without a connection the phone app answers a read with an old copy, which proves nothing.
    if (stored && useConnectionStore.getState().status === 'connected') return stored
    giveBackFailure(error)
    throw error
  }
}
