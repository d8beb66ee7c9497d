import { apiClient, SILENT } from '@/core/api/api-client'
import { IDEMPOTENCY_HEADER } from '@/core/api/idempotency'
import type {
  AppVersionCheck,
  BundleCheck,
  DesktopDeviceRecord,
  DesktopSummary,
  DeviceRecord,
  SyncChanges,
  SyncSnapshot,
} from './app-records'

const SNAPSHOT_TIMEOUT_MS = 60_000

interface QueuedWrite {
  workspaceId: string
  key: string
  createdAt: string
}

const read = <Data>(path: string, params: object) => apiClient.get<Data>(path, { ...SILENT, params })

/** The endpoints of the installed apps. Every call is silent: the callers decide what to show. */
export const appApi = {
  upsertDevice: (record: DeviceRecord | DesktopDeviceRecord) => apiClient.put('/app/devices/me', record, SILENT),

  deleteDevice: (installationId: string) =>
    apiClient.delete('/app/devices/me', { ...SILENT, body: { installationId } }),

  markNotificationOpened: (deliveryId: string) => apiClient.post('/app/notifications/opened', { deliveryId }, SILENT),

  checkVersion: (params: { platform: string; channel: string; versionCode: number; installationId: string }) =>
    read<AppVersionCheck>('/app/version', params),

  checkBundle: (params: {
    platform: 'android'
    nativeVersionCode: number
    bundleVersion: string
    installationId: string
  }) => read<BundleCheck>('/app/bundle', params),

  reportBundleFailed: (bundleId: string) => apiClient.post('/app/bundle/failed', { bundleId }, SILENT),

  desktopSummary: (workspaceId: string, limit = 30) =>
    read<DesktopSummary>('/app/desktop/summary', { workspaceId, limit }),

  /** `from` is a Gregorian day. */
  syncSnapshot: (params: { workspaceId: string; from: string; days: number }) =>
    apiClient.get<SyncSnapshot>('/app/sync/snapshot', { ...SILENT, params, timeout: SNAPSHOT_TIMEOUT_MS }),

  syncChanges: (params: { workspaceId: string; cursor: string; limit: number }) =>
    read<SyncChanges>('/app/sync/changes', params),

  /** Only the widgets read it. */
  widgetSummary: (workspaceId: string) => read<unknown>('/app/widget/summary', { workspaceId }),

  /** Sends a queued write under the key of the request that failed, so that one which did arrive is not made twice. */
  replay: (
    method: 'post' | 'put' | 'patch',
    path: string,
    body: unknown,
    { workspaceId, key, createdAt }: QueuedWrite,
  ) =>
    apiClient[method](path, body, {
      ...SILENT,
      // The outbox tells of all that it has sent at once.
      _changesNothing: true,
      _workspaceId: workspaceId,
      headers: { [IDEMPOTENCY_HEADER]: key, 'X-Offline-Created-At': createdAt },
    }),
}
