/*
 * Connects and disconnects the Bale account. Connecting only opens the bot in a tab; while the
 * link is missing, the hook reads the preferences again whenever the person comes back, and a
 * change from unlinked to linked brings the success toast. Disconnecting goes through the server
 * and then refreshes.
 */
import { useEffect, useRef } from 'react'
import { tellFailure } from '@/core/api/tell-failure'
import { toast } from '@/kit/feedback/toast'
import { useBusyAction } from '@/shell/base/use-busy-action'
import type { NotificationChannels } from '../notification-preferences'
import { notificationPreferencesApi } from '../notification-preferences-api'
import { NOTIFICATIONS_COPY } from '../notifications-copy'

async function openBot() {
  // Opened before the request: once the tap is over, browsers block a new tab.
  const tab = window.open('', '_blank')
  try {
    const { url } = await notificationPreferencesApi.createBaleLink()
    // Without a usable tab, blocked or already closed, the bot opens in place of this page.
    if (!tab || tab.closed) return window.location.assign(url)
    // Cut before the address is set, so the opened page gets no handle on this window.
    tab.opener = null
    tab.location.href = url
  } catch (error) {
    // Otherwise a failed request would leave a blank tab behind.
    tab?.close()
    tellFailure(error, NOTIFICATIONS_COPY.baleLinkFailedToast)
  }
}

export function useBaleLink(bale: NotificationChannels['bale'] | undefined, refresh: () => Promise<void>) {
  const connected = bale?.connected
  const baleNeedsLink = bale?.available === true && !connected

  // The link is completed inside the messenger; the person's return is the only sign of it.
  useEffect(() => {
    if (!baleNeedsLink) return
    const listening = new AbortController()
    const { signal } = listening
    window.addEventListener('focus', () => refresh(), { signal })
    // Fires on leaving as well, and only the return is worth a read.
    document.addEventListener('visibilitychange', () => document.hidden || refresh(), { signal })
    return () => listening.abort()
  }, [baleNeedsLink, refresh])

  const lastSeen = useRef(connected)
  useEffect(() => {
    if (connected === undefined) return
    // Only false to true is news. On the first load the value goes from undefined to true, and an
    // account linked long ago gets no toast.
    if (connected && lastSeen.current === false) toast.success(NOTIFICATIONS_COPY.baleConnectedToast)
    lastSeen.current = connected
  }, [connected])

  const connect = useBusyAction(openBot)
  const disconnect = useBusyAction(async () => {
    try {
      await notificationPreferencesApi.unlinkBale()
      await refresh()
      toast.success(NOTIFICATIONS_COPY.baleDisconnectedToast)
    } catch (error) {
      // Perhaps only the answer was lost.
      void refresh()
      tellFailure(error, NOTIFICATIONS_COPY.baleDisconnectFailedToast)
    }
  })

  return { connect, disconnect }
}

export type BaleControls = ReturnType<typeof useBaleLink>
