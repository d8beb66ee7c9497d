// When the phone app offers or demands its own update, and where that update is fetched.
import { readWebAddress } from '@/core/api/read-answer'
import type { AppInfo } from '@/core/app-info'
import { ANDROID_PACKAGE_ID, BAZAAR_ORIGIN, MYKET_ORIGIN, SITE_ORIGIN } from '@/core/build-flags'
import { localStore } from '@/core/local-store'
import { appApi } from './app-api'
import type { AppVersionCheck } from './app-records'
import { openExternal } from './open-external'

/**
 * An offer carries its check along, since the prompt takes the notes, version and links from it.
 */
export type UpdateDecision = { kind: 'none' } | { kind: 'required' | 'optional'; check: AppVersionCheck }
export type UpdateSource = 'bazaar' | 'myket' | 'direct'

export interface UpdateTarget {
  url: string
  /** The store app that should open the address. */
  packageName?: string
  /**
   * Set for the store sources only; a direct address has nothing to fall back on.
   */
  fallbackUrl?: string
}

/**
 * The version code is appended, so putting off 42 does not silence 43.
 */
const SNOOZE_KEY = 'vorla-app-update-snooze:'
/**
 * Three days: 3 × 24 × 3,600 × 1,000 ms.
 */
const SNOOZE_MS = 259_200_000

const STORES = {
  bazaar: { packageName: 'com.farsitel.bazaar', details: 'bazaar://details?id=', site: BAZAAR_ORIGIN },
  myket: { packageName: 'ir.mservices.market', details: 'myket://details?id=', site: MYKET_ORIGIN },
}

export const checkAppVersion = ({ channel, versionCode, installationId }: AppInfo) =>
  appApi.checkVersion({ platform: 'android', channel, versionCode, installationId })

/**
 * The clock and the snooze reader are passed in, so the result depends on the arguments alone. A
 * required update is decided before the snooze is looked at and cannot be put off.
 */
export function decideUpdatePrompt(
  check: AppVersionCheck | null | undefined,
  now: number,
  readSnooze: (versionCode: number) => number | null,
): UpdateDecision {
  if (!check || check.update === 'none') return { kind: 'none' }
  if (check.update === 'required') return { kind: 'required', check }
  const versionCode = check.latest?.versionCode
  // Without a version code there is no key to snooze under, so no offer is made. The end itself is
  // no longer silent: with a snooze until 259,200,000, the offer is back at that very millisecond.
  if (typeof versionCode !== 'number' || (readSnooze(versionCode) ?? 0) > now) return { kind: 'none' }
  return { kind: 'optional', check }
}

/** Until when the offer of this version stays silent. */
export function readSnoozeFromStorage(versionCode: number): number | null {
  // Number(null) would be 0, so a missing entry is turned into NaN, which the next line reports as
  // null.
  const until = Number(localStore.get(SNOOZE_KEY + versionCode) || Number.NaN)
  return Number.isFinite(until) ? until : null
}

export function snoozeUpdate(versionCode: number, now = Date.now()) {
  localStore.set(SNOOZE_KEY + versionCode, String(now + SNOOZE_MS))
}

/** The store that really installed the app counts for more than the one it was built for. */
export function updateSourceOf({ installer, channel }: Pick<AppInfo, 'installer' | 'channel'>): UpdateSource {
  if (installer === STORES.bazaar.packageName) return 'bazaar'
  if (installer === STORES.myket.packageName) return 'myket'
  return channel === 'bazaar' || channel === 'myket' ? channel : 'direct'
}

export function resolveUpdateTarget(
  appInfo: Pick<AppInfo, 'installer' | 'channel'>,
  check: AppVersionCheck,
): UpdateTarget {
  const source = updateSourceOf(appInfo)
  // An address that readWebAddress does not accept falls through to the site's own download page.
  if (source === 'direct') return { url: readWebAddress(check.downloadUrl) || `${SITE_ORIGIN}/app?from=app` }
  const { packageName, details, site } = STORES[source]
  return {
    url: details + ANDROID_PACKAGE_ID,
    packageName,
    fallbackUrl: readWebAddress(check.storeWebUrl) || `${site}/app/${ANDROID_PACKAGE_ID}`,
  }
}

export async function openUpdateTarget({ url, packageName, fallbackUrl }: UpdateTarget): Promise<void> {
  // The fallback is tried only when the first address was not opened, for example when the store
  // app is missing.
  const isOpened = await openExternal(url, { packageName })
  if (!isOpened && fallbackUrl) await openExternal(fallbackUrl)
}
