import { createECDH } from 'node:crypto'
import type { NotificationChannel, NotificationChannels } from '@/features/notifications/notification-preferences'
import { defineKind, type Store, type Stored } from '../platform/store'
import { liveSessions } from '../platform/tokens'
import type { Account } from './accounts'

/** What one member has switched off for one type of notice. Without a record everything is on. */
export interface NotificationChoice {
  workspaceId: string
  memberId: string
  typeKey: string
  offChannels: NotificationChannel[]
}

export const notificationChoices = defineKind<NotificationChoice>('notificationChoice')

export interface BaleAccount {
  accountId: string
  username: string | null
}

export const baleAccounts = defineKind<BaleAccount>('baleAccount', { unique: ({ accountId }) => accountId })

/** An open link to the bot. Its random id is the secret in the link's address. */
export interface BaleInvite {
  accountId: string
  expiresAt: number
}

export const baleInvites = defineKind<BaleInvite>('baleInvite')

/** A browser or phone that receives push. It serves the account that registered it last, until that sign-in ends. */
export interface PushDevice {
  accountId: string
  sessionId: string
  /** A browser's endpoint, or a phone app's installation id. */
  address: string
  credentials: { p256dh: string; auth: string } | { fcmToken: string }
}

export const pushDevices = defineKind<PushDevice>('pushDevice', { unique: ({ address }) => address })

export function livePushDevices(store: Store, accountId: string, now: number) {
  const live = new Set(liveSessions(store, accountId, now).map(({ id }) => id))
  return store.list(pushDevices, { accountId }).filter(({ sessionId }) => live.has(sessionId))
}

const pushKeys = defineKind<{ publicKey: string; privateKey: string }>('pushKey')

/** Made at first use and kept: a new key would void every browser's subscription. */
export function vapidPublicKey(store: Store) {
  const [kept] = store.list(pushKeys)
  if (kept) return kept.publicKey
  const pair = createECDH('prime256v1')
  const publicKey = pair.generateKeys('base64url')
  return store.put(pushKeys, { publicKey, privateKey: pair.getPrivateKey('base64url') }).publicKey
}

export function channelsOf(store: Store, { id, phone }: Stored<Account>, now: number): NotificationChannels {
  const bale = store.findUnique(baleAccounts, id)
  return {
    sms: { connected: true, phone },
    bale: { available: true, connected: Boolean(bale), username: bale?.username ?? null },
    push: {
      available: true,
      vapidPublicKey: vapidPublicKey(store),
      deviceCount: livePushDevices(store, id, now).length,
    },
  }
}

export interface SentNotification {
  workspaceId: string
  /** It went to one of these two. */
  customerId: string | null
  memberId: string | null
  channel: string
  status: 'success' | 'failed'
  title: string
  content: string
}

export const sentNotifications = defineKind<SentNotification>('sentNotification')
