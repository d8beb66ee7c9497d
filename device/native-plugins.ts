// The plugins of the phone shell. Import this module on demand and only after `isNativeApp()`:
// loading it puts Capacitor on the page, and outside the shell every call rejects.
import { type PluginListenerHandle, registerPlugin } from '@capacitor/core'
import type { AppInfo, SecureTokenPlugin } from '@/core/phone-plugins'

export { App as AppLifeCycle } from '@capacitor/app'
export { StatusBar as SystemBars, Style as SystemBarStyle } from '@capacitor/status-bar'

interface Emits<Events> {
  addListener<Name extends keyof Events>(
    event: Name,
    listener: (payload: Events[Name]) => void,
  ): Promise<PluginListenerHandle>
}

/** Anything but "granted" and "denied" may still be asked for. */
export type ContactsPermission = 'granted' | 'denied' | 'prompt' | 'prompt-with-rationale'
export type PushPermission = 'granted' | 'denied' | 'default'
export type TextSize = 'normal' | 'large' | 'system'
export type WidgetKind = 'today' | 'next'
export type SettingsTarget = 'notifications' | 'app' | 'battery_request' | 'autostart'

interface AppPlugin extends Emits<{ contactShared: { vcard: string } }> {
  getInfo(): Promise<AppInfo>
  openExternal(options: { url: string; packageName?: string }): Promise<{ opened: boolean }>
  openSettings(options: { target: SettingsTarget }): Promise<void>
  getBatteryOptimization(): Promise<{ ignoring: boolean }>

  // Text size, the crash log and contacts need version code 2 or later.
  getTextZoom(): Promise<{ choice: TextSize }>
  setTextZoom(options: { choice: TextSize }): Promise<{ choice: TextSize }>
  getCrashLog(): Promise<{ log: string | null }>
  clearCrashLog(): Promise<void>
  contactsPermission(): Promise<{ permission: ContactsPermission }>
  requestContactsPermission(): Promise<{ permission: ContactsPermission }>
  readContacts(): Promise<{ vcard: string | null }>
  pickContact(): Promise<{ vcard: string | null }>
}

interface AuthPlugin extends SecureTokenPlugin {
  configure(options: { apiBaseUrl: string }): Promise<void>
  getDevicePublicKey(): Promise<{ publicKey: string; bound: boolean }>
  setDeviceBound(options: { bound: boolean }): Promise<void>
}

export interface UpdaterState {
  /** The running bundle. */
  current: string
  /** A downloaded bundle that waits to be applied. */
  pending: string | null
  /** Bundles that failed to start. */
  failed: string[]
  unreportedFailures: string[]
}

interface UpdaterPlugin extends Emits<{ downloadProgress: { bundleId: string; received: number; total: number } }> {
  getState(): Promise<UpdaterState>
  appReady(): Promise<void>
  clearReportedFailures(): Promise<void>
  /** Rejects unless the file matches the digest. */
  download(options: { bundleId: string; url: string; sha256: string }): Promise<void>
  /** Switches to the staged bundle and reloads. */
  apply(options: { now: true }): Promise<void>
}

interface PushPlugin
  extends Emits<{ tokenChange: { token?: string }; notificationOpened: { deliveryId?: string; url?: string } }> {
  getStatus(): Promise<{ permission: PushPermission; fcmAvailable: boolean }>
  requestPermission(): Promise<{ permission: PushPermission }>
  register(): Promise<{ token: string }>
  unregister(): Promise<void>
}

interface BiometricPlugin {
  isAvailable(): Promise<{ available: boolean; reason?: string }>
  authenticate(): Promise<{ success: boolean }>
}

interface WidgetsPlugin {
  update(options: { workspaceId: string | null; state: 'signed_out' | 'ok'; summary?: unknown }): Promise<void>
  getWorkday(): Promise<{ enabled: boolean }>
  setWorkday(options: { enabled: boolean }): Promise<{ enabled: boolean }>
  pin(options: { kind: WidgetKind }): Promise<{ requested: boolean }>
}

export type SqlValue = string | number | null

export interface SqlStatement {
  statement: string
  values: SqlValue[]
}

interface Database {
  database: string
  readonly?: boolean
}

/** A write runs in a transaction of its own unless `transaction` is false. */
type SqlWrite<What> = (
  options: Database & What & { transaction?: boolean },
) => Promise<{ changes?: { changes?: number } }>

interface SqlitePlugin {
  isSecretStored(): Promise<{ result?: boolean }>
  /** Once for the life of the installation: a second secret is refused. */
  setEncryptionSecret(options: { passphrase: string }): Promise<void>
  /** A connection outlives a reload of the page; creating it again rejects with "… already exists". */
  createConnection(options: Database & { encrypted: boolean; mode: 'secret'; version: number }): Promise<void>
  closeConnection(options: Database): Promise<void>
  open(options: Database): Promise<void>
  /** The script is cut at each semicolon that a line break follows, and one statement of each piece is run. */
  execute: SqlWrite<{ statements: string }>
  run: SqlWrite<SqlStatement>
  executeSet: SqlWrite<{ set: SqlStatement[] }>
  query(options: Database & SqlStatement): Promise<{ values?: Record<string, SqlValue>[] }>
  /** Needs a connection, which it leaves in place, closed. */
  deleteDatabase(options: Database): Promise<void>
}

export const VorlaApp = registerPlugin<AppPlugin>('VorlaApp')
export const VorlaAuth = registerPlugin<AuthPlugin>('VorlaAuth')
export const VorlaUpdater = registerPlugin<UpdaterPlugin>('VorlaUpdater')
export const VorlaPush = registerPlugin<PushPlugin>('VorlaPush')
export const VorlaBiometric = registerPlugin<BiometricPlugin>('VorlaBiometric')
export const VorlaWidgets = registerPlugin<WidgetsPlugin>('VorlaWidgets')
export const CapacitorSQLite = registerPlugin<SqlitePlugin>('CapacitorSQLite')
