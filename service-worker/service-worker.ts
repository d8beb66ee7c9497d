// Keeps the whole release, so that every page opens without a network, and the one before it for the tabs that still
// run it. Answers of the API are never kept here.
import { resolvePage } from '../core/router/resolve-page'
import { openNotice, showNotice } from './push-notices'

declare const self: ServiceWorkerGlobalScope
declare const __RELEASE__: { version: string; files: string[]; pages: string[] }

const release = __RELEASE__
// The panel's cache cleaning spares names that hold "precache".
const CACHE_PREFIX = 'vorla-precache-'
const CACHE = CACHE_PREFIX + release.version
const NETWORK_PATIENCE_MS = 4000

/** An install that broke off leaves a cache without this entry, and no tab has ever run that release. */
const WHOLE_MARK = '/whole'

const kept = (path: string, cacheName = CACHE) => caches.match(path, { cacheName, ignoreVary: true })

/** A file under /assets/ is named after its content, so the copy of any release is as good. */
const isAsset = (path: string) => path.startsWith('/assets/')
const keptAsset = (path: string) => caches.match(path, { ignoreVary: true })

async function keepRelease() {
  // Caches are listed by age, and a rollback makes an earlier release the newest again.
  if (await kept(WHOLE_MARK)) await caches.delete(CACHE)
  const cache = await caches.open(CACHE)
  await Promise.all(
    release.files.map(async (path) => {
      const answer = isAsset(path)
        ? ((await keptAsset(path)) ?? (await fetch(path)))
        : await fetch(path, { cache: 'no-cache' })
      if (!answer.ok) throw new Error(`${path} answered ${answer.status}`)
      // Some hosts redirect "x.html" to "x", and browsers refuse a redirected answer for a navigation.
      await cache.put(path, answer.redirected ? new Response(answer.body, answer) : answer)
    }),
  )
  await cache.put(WHOLE_MARK, new Response())
  await self.skipWaiting()
}

async function dropOldReleases() {
  // Caches are listed oldest first. One after ours belongs to the next worker, which may be installing already.
  const names = (await caches.keys()).filter((name) => name.startsWith(CACHE_PREFIX))
  const earlier = names.filter((_, index) => index < names.indexOf(CACHE))
  let previous: string | undefined
  for (const name of earlier) if (await kept(WHOLE_MARK, name)) previous = name
  await Promise.all(earlier.filter((name) => name !== previous).map((name) => caches.delete(name)))
}

async function takeOver() {
  await dropOldReleases()
  await self.clients.claim()
  for (const client of await self.clients.matchAll()) client.postMessage({ type: 'SW_ACTIVATED' })
}

/** The network first, so that a new release shows at the next load; the kept panel when it fails or stalls, or the host is broken. */
async function openDocument(request: Request, path: string) {
  const isPanelPage = resolvePage(path, (page) => release.pages.includes(page)) !== null
  const fresh = fetch(request).catch(() => undefined)
  const stalled = new Promise<undefined>((resolve) => isPanelPage && setTimeout(resolve, NETWORK_PATIENCE_MS))
  const answer = await Promise.race([fresh, stalled])
  if (answer && !(isPanelPage && answer.status >= 500)) return answer
  return (await kept(isPanelPage ? '/panel.html' : '/offline.html')) ?? (await fresh) ?? Response.error()
}

self.addEventListener('install', (event) => event.waitUntil(keepRelease()))
self.addEventListener('activate', (event) => event.waitUntil(takeOver()))
self.addEventListener('push', (event) => event.waitUntil(showNotice(event.data)))
self.addEventListener('notificationclick', (event) => event.waitUntil(openNotice(event.notification)))

self.addEventListener('fetch', (event) => {
  const { request } = event
  const { origin, pathname } = new URL(request.url)
  if (request.method !== 'GET' || origin !== self.location.origin) return
  const orFetched = (answer?: Response) => answer ?? fetch(request)
  if (isAsset(pathname)) event.respondWith(keptAsset(pathname).then(orFetched))
  else if (release.files.includes(pathname)) event.respondWith(kept(pathname).then(orFetched))
  else if (request.mode === 'navigate') event.respondWith(openDocument(request, pathname))
})
