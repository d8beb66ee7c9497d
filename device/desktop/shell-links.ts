import { safePanelPath } from '@/core/safe-panel-path'

const OPEN_LINK = 'vorla-kesh://open'

/** The page that a notification names, by its path or by the panel's own full address; null for any other place. */
export function pathOfNotification(url: string | null | undefined): string | null {
  if (!url || url.startsWith('/')) return safePanelPath(url)
  try {
    const { origin, pathname, search, hash } = new URL(url)
    return origin === location.origin ? safePanelPath(pathname + search + hash) : null
  } catch {
    return null
  }
}

/** Any program on the computer can send such a link, and a foreign page would stand beside the shell's bridge. */
export const pathOfDeepLink = (url: string | undefined) =>
  url?.startsWith(OPEN_LINK) ? safePanelPath(url.slice(OPEN_LINK.length)) : null
