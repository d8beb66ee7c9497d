import { isRecord } from '../core/is-record'
import { safePanelPath } from '../core/safe-panel-path'

declare const self: ServiceWorkerGlobalScope

const PUSH_COPY = { untitled: 'اعلان ورلا' }

const textOf = (value: unknown) => (typeof value === 'string' ? value : '')

function readNotice(data: PushMessageData | null) {
  try {
    const notice: unknown = data?.json()
    if (isRecord(notice)) return notice
  } catch {}
  return { body: data?.text() }
}

/** A push is JSON `{ title, body, url, tag }`. Even an unreadable one is shown: browsers cancel silent subscriptions. */
export function showNotice(data: PushMessageData | null) {
  const { title, body, url, tag } = readNotice(data)
  return self.registration.showNotification(textOf(title) || PUSH_COPY.untitled, {
    body: textOf(body),
    tag: textOf(tag),
    data: { url },
    icon: '/icons/icon-192.png',
    lang: 'fa',
    dir: 'rtl',
  })
}

/** Opens the notice's page, or the panel's start when it names none or one outside the panel. */
export async function openNotice(notice: Notification) {
  notice.close()
  const { origin } = self.location
  const url = textOf(notice.data?.url)
  const address = origin + (safePanelPath(url.startsWith(origin) ? url.slice(origin.length) : url) ?? '/')
  // A window that shows something else is left alone: it may hold a half-filled form.
  const showing = (await self.clients.matchAll({ type: 'window' })).find((client) => client.url === address)
  await (showing ? showing.focus() : self.clients.openWindow(address))
}
