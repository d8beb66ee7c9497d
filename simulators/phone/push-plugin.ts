/*
 * Simulates notifications from registration to tap. `register` stores a token, the save that
 * follows wakes `follow`, and an event stream opens for that token. Each new push then goes
 * through `showNotification` into the phone's list, if permission was granted. Tapping removes the
 * entry and passes its address to the panel, waiting for a listener if there is none yet.
 */
import type * as Real from '@/device/native-plugins'
import { isFlightModeOn } from '../shared/flight-mode'
import type { Answers } from './answers'
import { emitWhenHeard } from './events'
import { device, type PhoneNotification, phone } from './phone-state'

const KEPT_NOTIFICATIONS = 5

export const VorlaPush = {
  getStatus: () => ({ permission: phone.pushPermission, fcmAvailable: phone.hasPushService }),
  requestPermission() {
    if (phone.pushPermission === 'default') phone.pushPermission = phone.allowsWhenAsked ? 'granted' : 'denied'
    return { permission: phone.pushPermission }
  },
  register() {
    if (!phone.hasPushService) throw new Error('No push service')
    // A token is kept until `unregister`, so registering twice gives the same one.
    phone.pushToken ??= crypto.randomUUID()
    return { token: phone.pushToken }
  },
  unregister() {
    phone.pushToken = null
  },
} satisfies Answers<typeof Real.VorlaPush>

export async function showNotification(notification: PhoneNotification) {
  // Loading overwrites the state with what was kept, so a notification added earlier could be
  // lost.
  await device.loaded
  phone.notifications = [notification, ...phone.notifications].slice(0, KEPT_NOTIFICATIONS)
  await device.change({})
}

/** Taps the newest notification, or the one at `index`. */
export async function tapNotification(index = 0) {
  const tapped = phone.notifications[index]
  if (!tapped) throw new Error('There is no such notification')
  // Compared by identity, so of two alike notifications only the tapped one goes.
  await device.change({ notifications: phone.notifications.filter((other) => other !== tapped) })
  emitWhenHeard('VorlaPush.notificationOpened', { deliveryId: tapped.deliveryId, url: tapped.url })
}

/** Stays connected to the local server's push service while the phone has a token and a network. */
export function receivePushes() {
  let connection: { token: string; source: EventSource } | undefined

  function follow() {
    const token = isFlightModeOn() ? null : phone.pushToken
    // `follow` runs after every saved change, so without this check each one would reopen the
    // stream.
    if (token === (connection?.token ?? null)) return
    connection?.source.close()
    connection = token ? { token, source: new EventSource(`/api/push-service/${token}`) } : undefined
    connection?.source.addEventListener('push', ({ data }) => {
      const push: Required<PhoneNotification> = JSON.parse(data)
      if (phone.receivedPushes.includes(push.deliveryId)) return
      // Noted before the permission is looked at: a push that is not shown counts as received too.
      phone.receivedPushes.push(push.deliveryId)
      if (phone.pushPermission === 'granted') showNotification(push)
    })
  }

  device.watch(follow)
  for (const event of ['online', 'offline']) window.addEventListener(event, follow)
}
