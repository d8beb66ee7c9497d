/*
 * Reads notification preferences out of an untyped answer and works out what an item becomes when
 * its channels are chosen anew. Reading goes from the whole answer down to groups and items, and
 * entries without a key are dropped on the way. The checks for available and connected channels
 * work on the result, and `withChosenChannels` uses them to tell which channels the person could
 * really switch.
 */
import { readFields, readList, readText } from '@/core/api/read-answer'

export const NOTIFICATION_CHANNELS = ['sms', 'bale', 'push'] as const
export type NotificationChannel = (typeof NOTIFICATION_CHANNELS)[number]

/** One type of notice. Every channel list keeps the order of `NOTIFICATION_CHANNELS`. */
export interface NotificationPreferenceItem {
  typeKey: string
  /** May be empty: show it through `notificationTypeCopy`. */
  title: string
  description: string
  /** Where the notice reaches the person now, locked channels included. */
  channels: NotificationChannel[]
  /**
   * What the person has switched off. A channel can be missing from `channels` and from this list
   * too, for instance when it is on but not connected.
   */
  offChannels: NotificationChannel[]
  lockedChannels: NotificationChannel[]
  unavailableChannels: NotificationChannel[]
}

export interface NotificationGroup {
  key: string
  title: string
  items: NotificationPreferenceItem[]
}

export interface NotificationChannels {
  sms: { connected: boolean; phone: string | null }
  bale: { available: boolean; connected: boolean; username: string | null }
  /** `deviceCount` counts all devices of the account, not only the one in hand. */
  push: { available: boolean; vapidPublicKey: string | null; deviceCount: number }
}

/** One person's choices in one workspace. */
export interface NotificationPreferences {
  channels: NotificationChannels
  groups: NotificationGroup[]
}

/** The known channels among the values, each once and in their fixed order. */
export const channelsIn = (values: unknown) =>
  NOTIFICATION_CHANNELS.filter((channel) => readList(values).includes(channel))

/**
 * Gives null without a typeKey, since a change is sent under that key.
 */
export function readPreferenceItem(value: unknown): NotificationPreferenceItem | null {
  const item = readFields(value)
  const typeKey = readText(item.typeKey)
  if (!typeKey) return null
  return {
    typeKey,
    title: readText(item.title) ?? '',
    description: readText(item.description) ?? '',
    channels: channelsIn(item.channels),
    offChannels: channelsIn(item.offChannels),
    lockedChannels: channelsIn(item.lockedChannels),
    unavailableChannels: channelsIn(item.unavailableChannels),
  }
}

function readGroup(value: unknown): NotificationGroup | null {
  const group = readFields(value)
  const key = readText(group.key)
  // The empty array adds nothing to the result, so unreadable items vanish and the rest keep their
  // order.
  const items = readList(group.items).flatMap((item) => readPreferenceItem(item) ?? [])
  return key && items.length > 0 ? { key, title: readText(group.title) ?? '', items } : null
}

function readChannels(value: unknown): NotificationChannels {
  const channels = readFields(value)
  const sms = readFields(channels.sms)
  const bale = readFields(channels.bale)
  const push = readFields(channels.push)
  const vapidPublicKey = readText(push.vapidPublicKey)
  // A missing count becomes NaN here and ends as 0 below, as a negative one does.
  const deviceCount = Number(push.deviceCount)
  // SMS is connected unless the answer says false, while bale and push need a clear true. Push
  // also needs its public key, without which a browser cannot be subscribed.
  return {
    sms: { connected: sms.connected !== false, phone: readText(sms.phone) },
    bale: {
      available: bale.available === true,
      connected: bale.available === true && bale.connected === true,
      username: readText(bale.username),
    },
    push: {
      available: push.available === true && vapidPublicKey !== null,
      vapidPublicKey,
      deviceCount: Number.isFinite(deviceCount) && deviceCount > 0 ? deviceCount : 0,
    },
  }
}

export function readPreferences(value: unknown): NotificationPreferences {
  const { channels, groups } = readFields(value)
  return { channels: readChannels(channels), groups: readList(groups).flatMap((group) => readGroup(group) ?? []) }
}

export function isChannelAvailable(channels: NotificationChannels, channel: NotificationChannel) {
  return channel === 'sms' || channels[channel].available
}

/**
 * Push counts as connected once one device of the account receives it, even if that is not the
 * device in hand.
 */
export function isChannelConnected(channels: NotificationChannels, channel: NotificationChannel) {
  if (!isChannelAvailable(channels, channel)) return false
  return channel === 'push' ? channels.push.deviceCount > 0 : channels[channel].connected
}

/** The item once `chosen` shall carry it. A channel the person could not have switched keeps its earlier choice. */
export function withChosenChannels(
  item: NotificationPreferenceItem,
  chosen: readonly NotificationChannel[],
  channels: NotificationChannels,
): NotificationPreferenceItem {
  // The lock is checked first, so a locked channel leaves the off list even if it was on it
  // before. If push alone is chosen while bale is not connected, sms goes off and bale stays as it
  // was.
  const isOff = (channel: NotificationChannel) => {
    if (item.lockedChannels.includes(channel)) return false
    const switchable = !item.unavailableChannels.includes(channel) && isChannelConnected(channels, channel)
    return switchable ? !chosen.includes(channel) : item.offChannels.includes(channel)
  }
  // `channels` takes the choice as given plus the locked ones, and `channelsIn` removes doubles
  // and restores the order.
  return {
    ...item,
    channels: channelsIn([...item.lockedChannels, ...chosen]),
    offChannels: NOTIFICATION_CHANNELS.filter(isOff),
  }
}
