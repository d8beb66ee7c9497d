import { apiClient, SILENT } from '@/core/api/api-client'

export interface DeviceRecord {
  installationId: string
  /** Null withdraws the phone from push. */
  fcmToken: string | null
  appVersionCode: number
  appVersionName: string
  bundleVersion: string
  channel: string
  installer?: string | null
  deviceModel?: string
  osVersion?: string
}

/** The endpoints of the installed apps. Every call is silent. */
export const appApi = {
  upsertDevice: (record: DeviceRecord) => apiClient.put('/app/devices/me', record, SILENT),
}
