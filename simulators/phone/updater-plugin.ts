/*
 * Stages an app bundle and switches to it in two steps. `download` fetches it, reports progress,
 * and sets `pending` once the digest matches; `apply` then moves that id to `current` and reloads
 * the page. A failed download leaves an earlier `pending` as it was.
 */
import type * as Real from '@/device/native-plugins'
import type { Answers } from './answers'
import { emit } from './events'
import { device, phone } from './phone-state'

async function fetchWithProgress(bundleId: string, url: string) {
  const answer = await fetch(url)
  if (!answer.ok || !answer.body) throw new Error(`The download answered ${answer.status}`)
  // `Number(null)` is 0, so a download without this header reports a total of 0.
  const total = Number(answer.headers.get('Content-Length'))
  let received = 0
  const counter = new TransformStream<Uint8Array, Uint8Array>({
    transform(chunk, output) {
      received += chunk.length
      emit('VorlaUpdater.downloadProgress', { bundleId, received, total })
      output.enqueue(chunk)
    },
  })
  return new Response(answer.body.pipeThrough(counter)).arrayBuffer()
}

async function sha256Of(bytes: ArrayBuffer) {
  const digest = new Uint8Array(await crypto.subtle.digest('SHA-256', bytes))
  // Byte 10 becomes "0a"; unpadded, a digest with any byte under 16 would come out short and never
  // match.
  return Array.from(digest, (byte) => byte.toString(16).padStart(2, '0')).join('')
}

/** A bundle is fetched and checked for real, but only its id is kept: the page that comes back is the server's build. */
export const VorlaUpdater = {
  getState: () => phone.bundle,
  appReady() {},
  clearReportedFailures() {
    phone.bundle.unreportedFailures = []
  },
  async download({ bundleId, url, sha256 }) {
    if ((await sha256Of(await fetchWithProgress(bundleId, url))) !== sha256)
      throw new Error('The digest does not match')
    phone.bundle.pending = bundleId
  },
  async apply() {
    const { pending } = phone.bundle
    if (!pending) throw new Error('No bundle is staged')
    // Awaited so that the new id is on the disk before the reloaded page reads it back.
    await device.change({ bundle: { ...phone.bundle, current: pending, pending: null } })
    location.reload()
  },
} satisfies Answers<typeof Real.VorlaUpdater>
