import { PANEL_ORIGIN } from '@/core/build-flags'
import { safePanelPath } from '@/core/safe-panel-path'

/** The page of the panel that a notification or a link names; null when it points anywhere else. */
export function safeNotificationPath(url: string | null | undefined): string | null {
  if (!url) return null
  try {
    const { host, pathname, search, hash } = new URL(url, PANEL_ORIGIN)
    // Inside the phone app the panel is served from "localhost".
    const isOurs = host === new URL(PANEL_ORIGIN).host || host === 'localhost'
    return isOurs ? safePanelPath(pathname + search + hash) : null
  } catch {
    return null
  }
}
