import type { PhonePlugins } from './phone-plugins'
import type { Subscription } from './workspace/subscription'
import type { WorkspaceSeats } from './workspace/workspace'

export interface SubscriptionStore {
  getState(): { subscription: Subscription | null; setSubscription(next: Subscription | null): void; clear(): void }
}

/** What the core calls in the layers above it. Each member loads its code when it is first called. */
export interface CoreConnections {
  loadSubscriptionStore(): Promise<SubscriptionStore>
  readSubscription(workspaceId: string): Promise<{ subscription: Subscription | null; seats?: WorkspaceSeats }>
  loadPhonePlugins(): Promise<PhonePlugins>
  wipeOfflineData(): Promise<void>
}

let connections: CoreConnections | undefined

/** Called once at start, before the first request. */
export function connectCore(members: CoreConnections) {
  connections = members
}

export function connected(): CoreConnections {
  if (!connections) throw new Error('connectCore has not been called')
  return connections
}
