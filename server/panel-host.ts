/*
 * Answers requests from a folder of built pages and assets, with caching, compression and byte
 * ranges. An exact file comes first, then the page that the router resolves for the address, then
 * the 404 page. Contents are kept in memory together with their ETag and gzipped copy, and are
 * read again once a file's modification time differs.
 */
import { createHash } from 'node:crypto'
import { readFileSync, statSync } from 'node:fs'
import { extname, join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { getMimeType } from 'hono/utils/mime'
import { resolvePage } from '@/core/router/resolve-page'
import { segmentsOf } from './platform/route'

const COMPRESSIBLE = new Set(['.html', '.js', '.mjs', '.css', '.json', '.webmanifest', '.svg', '.txt', '.map'])

function statOf(file: string) {
  try {
    const stat = statSync(file)
    // A folder counts as no file, so an address that names one goes on to page resolution.
    return stat.isFile() ? stat : null
  } catch {
    return null
  }
}

/** Safari plays no clip from a host that ignores "Range". Several ranges or a malformed one get the whole file. */
function rangeOf(header: string | null, size: number) {
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(header ?? '') ?? []
  // Without a start the number counts from the end: "bytes=-2" of 13 bytes gives 11 to 12, and a
  // count above the size starts at 0.
  if (!from) return to ? { first: Math.max(0, size - Number(to)), last: size - 1 } : null
  return { first: Number(from), last: to ? Math.min(Number(to), size - 1) : size - 1 }
}

function sendRange(bytes: Buffer, { first, last }: { first: number; last: number }, headers: Headers) {
  // Also the way out for a start beyond the end: "bytes=13-" of 13 bytes becomes first 13, last
  // 12.
  if (first > last) return new Response(null, { status: 416, headers: { 'Content-Range': `bytes */${bytes.length}` } })
  headers.set('Content-Range', `bytes ${first}-${last}/${bytes.length}`)
  headers.set('Content-Length', String(last - first + 1))
  return new Response(bytes.subarray(first, last + 1) as BodyInit, { status: 206, headers })
}

/**
 * Serves the built panel the way a static host with the record-address rule does.
 * `headMarkup` goes into every document, ahead of its scripts.
 */
export function createPanelHost(panelDir: string, headMarkup = '') {
  const cache = new Map<string, { changedAt: number; etag: string; plain: Buffer; gzipped?: Buffer }>()

  /** The file at an address path; null when there is none or the path tries to leave the folder. */
  function fileAt(path: string) {
    const segments = segmentsOf(path)
    // A slash inside a single segment would add levels once joined, so "../secret" as one segment
    // is turned away like a plain "..".
    if (!segments || segments.some((segment) => segment === '..' || /[/\\]/.test(segment))) return null
    const file = join(panelDir, ...segments)
    return statOf(file) && file
  }

  function contentOf(file: string) {
    const changedAt = statOf(file)?.mtimeMs ?? 0
    const cached = cache.get(file)
    if (cached?.changedAt === changedAt) return cached
    const stored = readFileSync(file)
    const isChanged = headMarkup && extname(file) === '.html'
    // "$&" puts the matched tag back, so the markup follows it. A document without a charset tag
    // stays as it is.
    const plain = isChanged ? Buffer.from(String(stored).replace(/<meta charset[^>]*>/, `$&${headMarkup}`)) : stored
    // Hashed after the markup is added, so other markup gives another tag. It is weak because the
    // plain and the gzipped bytes share it.
    const etag = `W/"${createHash('sha1').update(plain).digest('base64url')}"`
    const content = { changedAt, etag, plain, gzipped: COMPRESSIBLE.has(extname(file)) ? gzipSync(plain) : undefined }
    cache.set(file, content)
    return content
  }

  function send(request: Request, file: string, status: number, immutable = false) {
    const { etag, plain, gzipped } = contentOf(file)
    const headers = new Headers({
      'Content-Type': getMimeType(file) ?? 'application/octet-stream',
      'Cache-Control': immutable ? 'public, max-age=31536000, immutable' : 'no-cache',
      'X-Content-Type-Options': 'nosniff',
      'Accept-Ranges': 'bytes',
      Vary: 'Accept-Encoding',
      ETag: etag,
    })
    if (status === 200 && request.headers.get('If-None-Match') === etag)
      return new Response(null, { status: 304, headers })
    // Offsets count uncompressed bytes, so a range is cut from the plain content and carries no
    // encoding. The 404 page ignores ranges and goes out whole.
    const range = status === 200 && rangeOf(request.headers.get('Range'), plain.length)
    if (range) return sendRange(plain, range, headers)
    const body = gzipped && /\bgzip\b/.test(request.headers.get('Accept-Encoding') ?? '') ? gzipped : plain
    if (body === gzipped) headers.set('Content-Encoding', 'gzip')
    headers.set('Content-Length', String(body.length))
    return new Response(body as BodyInit, { status, headers })
  }

  const pageFile = (page: string) => fileAt(`${page}/index.html`)

  return (request: Request) => {
    const { pathname } = new URL(request.url)
    const file = fileAt(pathname)
    // Only files below "/assets/" are marked immutable; anything else must be asked for again, or
    // a new build would not show.
    if (file) return send(request, file, 200, pathname.startsWith('/assets/'))
    const resolved = resolvePage(pathname, (path) => pageFile(path) !== null)
    const page = resolved && pageFile(resolved.page)
    if (page) return send(request, page, 200)
    const notFound = fileAt('/404.html')
    return notFound ? send(request, notFound, 404) : new Response('Not found', { status: 404 })
  }
}
