import { connected, type SubscriptionStore } from '../connect-core'
import { watchSession } from '../session/sign-out'
import { selectedWorkspaceId } from './workspace-store'

/**
 * Lets an answer write the subscription record, unless it came late: the record belongs to the selected workspace,
 * and `askedIn` is the one that was selected when the request left. Never fails.
 */
export async function updateSubscription(
  askedIn: string | null,
  write: (store: ReturnType<SubscriptionStore['getState']>) => void,
) {
  try {
    const isSameSession = watchSession()
    const store = await connected().loadSubscriptionStore()
    if (isSameSession() && askedIn === selectedWorkspaceId()) write(store.getState())
  } catch {}
}
