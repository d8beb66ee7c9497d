import type { TokenPair } from '@/core/phone-plugins'
import type { ContactsPermission, PushPermission, TextSize, UpdaterState, WidgetKind } from '@/device/native-plugins'
import { createDevice } from '../shared/device'
import { SAMPLE_CONTACTS } from './sample-contacts'
import type { SqliteState } from './sqlite-plugin'

export const BUILTIN_BUNDLE = '2026.01.01.0000-0000000'

export interface PhoneNotification {
  deliveryId?: string
  title: string
  body: string
  url?: string
}

const newPhone = () => ({
  versionCode: 2,
  channel: 'direct',
  installer: null as string | null,
  manufacturer: 'Xiaomi',
  installationId: crypto.randomUUID() as string,
  /** Calls that reject, such as "VorlaAuth.getItem". */
  failing: [] as string[],

  /** What the person does at the fingerprint prompt, and at a system dialog. */
  fingerprint: 'accepted' as 'accepted' | 'refused' | 'not set up',
  allowsWhenAsked: true,

  tokens: { accessToken: null, refreshToken: null } as TokenPair,
  secureItems: {} as Record<string, string | null>,
  isKeyBound: false,

  textSize: 'normal' as TextSize,
  systemBars: 'LIGHT',
  crashLog: null as string | null,
  ignoresBatteryOptimization: false,
  hasStoreApp: true,
  /** The address or the system screen that the app last opened. */
  openedOutside: null as string | null,

  contactsPermission: 'prompt' as ContactsPermission,
  contacts: SAMPLE_CONTACTS,

  pushPermission: 'default' as PushPermission,
  hasPushService: true,
  pushToken: null as string | null,
  /** The server hands over every push of a token at each connection; these have been shown. */
  receivedPushes: [] as string[],
  notifications: [] as PhoneNotification[],

  widgets: { state: 'signed_out' } as { state: 'signed_out' | 'ok'; workspaceId?: string | null; summary?: unknown },
  pinnedWidgets: [] as WidgetKind[],
  showsWorkday: false,

  bundle: { current: BUILTIN_BUNDLE, pending: null, failed: [], unreportedFailures: [] } as UpdaterState,
  sqlite: { secret: null, connections: [] } as SqliteState,
})

export type PhoneState = ReturnType<typeof newPhone>

export const device = createDevice('phone', newPhone())
export const phone = device.state
