// The phone app asks these before anybody has signed in, so they are public.
import { createHash, randomBytes } from 'node:crypto'
import { z } from 'zod'
import type { AppVersionCheck, BundleCheck } from '@/device/app-records'
import { bundleIdOf } from '@/device/bundle-id'
import { ok, PLATFORM_COPY, refuse } from '../platform/answers'
import { type Area, command, route } from '../platform/route'
import { bundleFileKey, storeReleases, webBundles } from '../records/app-releases'

/**
 * Coerced because the routes receive it as query text. The commands use the same range for their
 * inputs.
 */
const versionCode = z.coerce.number<number>().int().min(1).max(1_000_000)
const bundleId = z.string().max(100)

const sha256Of = (bytes: Uint8Array) => createHash('sha256').update(bytes).digest('hex')

/**
 * The version name follows from the code: latest 3 is named '1.0.2'. Whether an app must or may
 * update is not stored but worked out on each version request.
 */
export const setStoreVersionCommand = command(
  'set-store-version',
  {
    about: 'A new phone app is in the stores. Apps below the least version code must update; the simulator has 2.',
    input: z.object({
      latest: versionCode.default(3),
      least: versionCode.default(1),
      notes: z.string().max(2000).default(''),
    }),
  },
  ({ store, input: { latest, least, notes } }) =>
    store.put(storeReleases, { versionCode: latest, versionName: `1.0.${latest - 1}`, notes, leastVersionCode: least }),
)

/**
 * Stores the file and the record that describes it. `critical` and `minNativeVersionCode` travel
 * in `demands` and go into the record as they are.
 */
export const publishBundleCommand = command(
  'publish-bundle',
  {
    about: 'A new web bundle is published for the phone app. Its file is filler: only its size and digest matter.',
    input: z.object({
      wrongDigest: z.boolean().default(false),
      critical: z.boolean().default(false),
      kilobytes: z.int().min(1).max(20_000).default(600),
      minNativeVersionCode: versionCode.default(1),
    }),
  },
  ({ store, now, input: { wrongDigest, kilobytes, ...demands } }) => {
    // 600 kilobytes make a file of 614,400 bytes, the number also stored as `sizeBytes`.
    const file = randomBytes(kilobytes * 1024)
    // For a wrong digest the hash is taken without the first byte, so it is well formed but does
    // not match the file a phone downloads.
    const sha256 = sha256Of(wrongDigest ? file.subarray(1) : file)
    // The id is made of the time and the first seven hex digits of the digest, so it must come
    // after the hash. A wrong digest therefore shows in the id as well.
    const id = bundleIdOf(new Date(now), sha256.slice(0, 7))
    // The file route needs both the blob and the record. The blob goes first, so no record names a
    // file that isn't stored yet.
    store.putBlob(bundleFileKey(id), 'application/zip', file)
    store.put(webBundles, { id, sha256, sizeBytes: file.length, failures: 0, ...demands })
    return { bundleId: id }
  },
)

export const appUpdatesArea: Area = {
  routes: [
    route('GET /app/version', { need: 'public', query: z.object({ versionCode }) }, ({ store, query }) => {
      // The last release in the store's list is the one that counts; earlier ones are not looked
      // at.
      const release = store.list(storeReleases).at(-1)
      if (!release || query.versionCode >= release.versionCode) return ok({ update: 'none' } satisfies AppVersionCheck)
      const { versionCode, versionName, notes, leastVersionCode } = release
      // Reached just by apps older than the release. With latest 3 and least 2, an app at 1 is
      // 'required', one at 2 is 'optional', and one at 3 has already had 'none'.
      const update = query.versionCode < leastVersionCode ? 'required' : 'optional'
      return ok({ update, latest: { versionCode, versionName, notes } } satisfies AppVersionCheck)
    }),

    route(
      'GET /app/bundle',
      { need: 'public', query: z.object({ nativeVersionCode: versionCode, bundleVersion: bundleId }) },
      ({ store, settings, query }) => {
        // Takes the last bundle in the list that this native app can run, which need not be the
        // last of all. If the first needs version 1 and the second needs 3, an app at 2 gets the
        // first.
        const newest = store
          .list(webBundles)
          .findLast((bundle) => bundle.minNativeVersionCode <= query.nativeVersionCode)
        // Ids are compared for equality alone: any bundle other than the chosen one leads to an
        // update, without asking which is newer.
        if (!newest || newest.id === query.bundleVersion) return ok({ update: false } satisfies BundleCheck)
        const { id, sha256, sizeBytes, critical, minNativeVersionCode } = newest
        const url = `${settings.origin}/api/app/bundle/files/${id}`
        const bundle = { bundleId: id, url, sha256, sizeBytes, critical, minNativeVersionCode }
        return ok({ update: true, bundle } satisfies BundleCheck)
      },
    ),

    route('GET /app/bundle/files/:name', { need: 'public' }, ({ store, params }) => {
      // The record is looked up before the blob, so a file is served just while its bundle is
      // known. An unknown name and a missing blob both end in the same 404.
      const file = store.get(webBundles, params.name) && store.getBlob(bundleFileKey(params.name))
      // `refuse` does not return, which is what lets the lines below use `file` without another
      // check.
      if (!file) refuse(404, 'BUNDLE_NOT_FOUND', PLATFORM_COPY.notFound)
      const headers = { 'Content-Type': file.type, 'Content-Length': String(file.bytes.length) }
      return { status: 200, headers, body: file.bytes }
    }),

    // A bundle that is no longer known is no reason to make the phone report it for ever.
    route('POST /app/bundle/failed', { need: 'public', body: z.object({ bundleId }) }, ({ store, body }) => {
      const bundle = store.get(webBundles, body.bundleId)
      // Each report adds one. The body names the bundle and not the phone, so repeated reports
      // from one phone all count.
      if (bundle) store.put(webBundles, { ...bundle, failures: bundle.failures + 1 })
      return ok()
    }),
  ],
  commands: [setStoreVersionCommand, publishBundleCommand],
}
