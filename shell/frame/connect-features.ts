import { connectCore } from '@/core/connect-core'
import { onSignOut } from '@/core/session/sign-out'
import { cancelBrowserSubscription } from '@/features/notifications/browser-subscription'

/** Tells the core where to find what it calls in the layers above it. Runs once, before the first page is drawn. */
export function connectFeatures() {
  connectCore({
    loadSubscriptionStore: async () => (await import('@/features/billing/subscription-store')).useSubscriptionStore,
    readSubscription: async (workspaceId) =>
      (await import('@/features/billing/subscription-api')).getSubscriptionSummary(workspaceId),
    loadPhonePlugins: () => import('@/device/native-plugins'),
    wipeOfflineData: async () => (await import('@/device/offline-engine')).wipeOfflineData(),
  })
  // Here, because most sign-outs happen in a tab that has never loaded the notification settings.
  onSignOut(cancelBrowserSubscription)
}
