// Keeps one whole release, so that every page opens without a network. Answers of the API are never kept here.
import { resolvePage } from '../core/router/resolve-page'
import { openNotice, showNotice } from './push-notices'

declare const self: ServiceWorkerGlobalScope
declare const __RELEASE__: { version: string; files: string[]; pages: string[] }

const release = __RELEASE__
// The panel's cache cleaning spares names that hold "precache".
const CACHE_PREFIX = 'vorla-precache-'
const CACHE = CACHE_PREFIX + release.version
const NETWORK_PATIENCE_MS = 4000

const kept = (path: string) => caches.match(path, { cacheName: CACHE, ignoreVary: true })

async function keepRelease() {
  const cache = await caches.open(CACHE)
  await Promise.all(
    release.files.map(async (path) => {
      // A file under /assets/ is named after its content, so the copy of an earlier release is as good.
      const named = path.startsWith('/assets/')
      const earlier = named && (await caches.match(path, { ignoreVary: true }))
      const answer = earlier || (await fetch(path, { cache: named ? 'default' : 'no-cache' }))
      if (!answer.ok) throw new Error(`${path} answered ${answer.status}`)
      // Some hosts redirect "x.html" to "x", and browsers refuse a redirected answer for a navigation.
      await cache.put(path, answer.redirected ? new Response(answer.body, answer) : answer)
    }),
  )
  await self.skipWaiting()
}

async function takeOver() {
  const outdated = (await caches.keys()).filter((name) => name.startsWith(CACHE_PREFIX) && name !== CACHE)
  await Promise.all(outdated.map((name) => caches.delete(name)))
  await self.clients.claim()
  for (const client of await self.clients.matchAll()) client.postMessage({ type: 'SW_ACTIVATED' })
}

/** The network first, so that a new release shows at the next load; the kept panel when it fails or stalls. */
async function openDocument(request: Request, path: string) {
  const isPanelPage = resolvePage(path, (page) => release.pages.includes(page)) !== null
  const fresh = fetch(request).catch(() => undefined)
  const stalled = new Promise<undefined>((resolve) => isPanelPage && setTimeout(resolve, NETWORK_PATIENCE_MS))
  const answer = await Promise.race([fresh, stalled])
  return answer ?? (await kept(isPanelPage ? '/panel.html' : '/offline.html')) ?? (await fresh) ?? Response.error()
}

self.addEventListener('install', (event) => event.waitUntil(keepRelease()))
self.addEventListener('activate', (event) => event.waitUntil(takeOver()))
self.addEventListener('push', (event) => event.waitUntil(showNotice(event.data)))
self.addEventListener('notificationclick', (event) => event.waitUntil(openNotice(event.notification)))

self.addEventListener('fetch', (event) => {
  const { request } = event
  const { origin, pathname } = new URL(request.url)
  if (request.method !== 'GET' || origin !== self.location.origin) return
  if (release.files.includes(pathname)) event.respondWith(kept(pathname).then((answer) => answer ?? fetch(request)))
  else if (request.mode === 'navigate') event.respondWith(openDocument(request, pathname))
})
