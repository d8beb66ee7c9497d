import { useEffect, useState } from 'react'
import { createStore, useStore } from 'zustand'
import { isNativeApp } from '@/core/app-info'
import { createAppPush } from './push/app-push'
import { createBrowserPush } from './push/browser-push'
import type { PushSupport } from './push/device-push'

export type { PushSupport }
export type PushSubscribeOutcome = 'subscribed' | 'denied' | 'dismissed' | 'failed'

export interface DevicePushState {
  support: PushSupport
  permission: NotificationPermission
  hasLocalSubscription: boolean
  /** Call it inside the tap: browsers show their permission prompt only then. The phone app needs no key. */
  subscribe(vapidPublicKey: string): Promise<PushSubscribeOutcome>
  /** True when push is off on this device afterwards. */
  unsubscribe(): Promise<boolean>
  /** Sends this device's registration to the server again; resolves with the account's device count, if told. */
  resync(): Promise<number | null>
}

function createPushStore() {
  const device = isNativeApp() ? createAppPush() : createBrowserPush()

  const store = createStore<DevicePushState>()((set) => ({
    support: 'checking',
    permission: 'default',
    hasLocalSubscription: false,

    async subscribe(vapidPublicKey) {
      try {
        const permission = await device.askPermission()
        if (!permission) return 'failed'
        set({ permission })
        if (permission !== 'granted') return permission === 'denied' ? 'denied' : 'dismissed'
        const subscribed = await device.register(vapidPublicKey)
        set({ hasLocalSubscription: device.isRegistered() })
        return subscribed ? 'subscribed' : 'failed'
      } catch {
        return 'failed'
      }
    },

    async unsubscribe() {
      const isOff = await device.unregister()
      set({ hasLocalSubscription: device.isRegistered() })
      return isOff
    },

    resync: device.resend,
  }))

  async function check() {
    const status = await device.check()
    store.setState({ ...status, hasLocalSubscription: device.isRegistered() })
  }

  return { store, check }
}

/** Push on the device in hand. Read again on every return to the page, since the permission is changed elsewhere. */
export function usePushSubscription() {
  const [{ store, check }] = useState(createPushStore)

  useEffect(() => {
    const checkWhenVisible = () => document.hidden || check()
    check()
    document.addEventListener('visibilitychange', checkWhenVisible)
    return () => document.removeEventListener('visibilitychange', checkWhenVisible)
  }, [check])

  return useStore(store)
}
