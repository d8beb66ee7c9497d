// What travels between the installed apps and the endpoints under "/app/".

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

export interface DesktopDeviceRecord extends Omit<DeviceRecord, 'fcmToken' | 'bundleVersion' | 'installer'> {
  platform: 'windows' | 'macos'
}

export interface AppVersionCheck {
  update: 'none' | 'optional' | 'required'
  /** The newest app. Its notes may hold line breaks. */
  latest?: { versionCode?: number; versionName?: string; notes?: string }
  /** The app's web page in its store, for a phone whose store app does not open. */
  storeWebUrl?: string
  /** For an app that was installed outside the stores. */
  downloadUrl?: string
}

export interface OfferedBundle {
  bundleId: string
  url: string
  sha256: string
  sizeBytes: number
  /** The user must wait for it. */
  critical?: boolean
  minNativeVersionCode: number
}

export interface BundleCheck {
  update: boolean
  bundle?: OfferedBundle
}

export interface DesktopSummaryItem {
  appointmentId: string
  /** ISO instants. */
  startTime: string
  endTime: string
  customerFirstName: string
  serviceName: string
  staffName: string
}

export interface DesktopSummary {
  pendingCount: number
  workspace: { name: string; logoUrl: string | null }
  /** Today's next appointment, and the others that are under way or still to come. */
  next: DesktopSummaryItem | null
  upcoming: DesktopSummaryItem[]
}

/** An event of the desktop app's live stream. */
export interface LiveNotification {
  title: string
  body: string
  /** Where a click on it leads. */
  url: string | null
  type: string
  /** An ISO instant. */
  createdAt: string | null
  deliveryId: string | null
  tag: string | null
  appointmentId: string | null
}

export type SyncRecord = Record<string, unknown>

export interface SyncedAppointmentItem {
  id: string
  serviceId: string
  serviceName: string
  staffId: string | null
  staffName: string | null
  duration: number
  unitPrice: number
  totalPrice: number
}

export type SyncedAppointment = {
  id: string
  workspaceId: string
  customerId: string
  customerName: string
  customerPhone: string
  /** ISO instants, as is `updatedAt`. */
  startTime: string
  endTime: string
  status: string
  notes: string | null
  orderId: string
  updatedAt: string
  order: { id: string; isOpen: boolean }
  items: SyncedAppointmentItem[]
}

export interface SyncSnapshot {
  cursor: string | number
  appointments?: SyncRecord[]
  customers?: SyncRecord[]
  services?: SyncRecord[]
  staff?: SyncRecord[]
  workingHours?: SyncRecord[]
  workspace?: SyncRecord
}

export interface SyncChanges {
  changes: { entity: string; id: string; op: string; data?: SyncRecord | null }[]
  cursor: string | number
  hasMore: boolean
  /** The cursor is no longer known: take a new snapshot. */
  resetRequired: boolean
}
