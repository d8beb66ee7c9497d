import { useConnectionStore } from '@/core/api/connection-store'
import { isAppError, statusOf } from '@/core/errors/app-error'

/** Neither a yes nor a no has arrived, so the server may have stored the write. Half an answer has no status. */
export const isUnanswered = (error: unknown) =>
  isAppError(error) && (error.isNetworkError || error.statusCode === undefined)

/**
 * These writes carry no idempotency key, so after a lost answer only the record tells what happened. `findStored`
 * reads it and gives the answer that was lost, or nothing where the write has left no trace: then the failure stands.
 */
export async function orAsStored<Answer>(
  write: Promise<Answer>,
  findStored: () => Promise<Answer | false | null | undefined>,
): Promise<Answer> {
  try {
    return await write
  } catch (error) {
    const stored = isUnanswered(error) && (await findStored().catch(() => null))
    // Without a connection the phone app answers a read with an old copy, which proves nothing.
    if (stored && useConnectionStore.getState().status === 'connected') return stored
    throw error
  }
}

/** For the `catch` of a deletion: a picture that an earlier try or a colleague has deleted is deleted all the same. */
export function unlessGone(error: unknown): undefined {
  if (!(error instanceof Error && statusOf(error.cause) === 404)) throw error
}
