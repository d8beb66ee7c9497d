/*
 * Remembers in local storage which campaign, referral or outside page brought a visitor, and gives
 * it back for the login request. The first capture that finds a source fixes it; later ones return
 * at once.
 */
import { isRecord } from '../is-record'
import { localStore, parseJson } from '../local-store'

/** Where a new user first came from. It outlives sign-outs and goes with every code login on the device. */
export interface SignupSource {
  utmSource?: string
  utmMedium?: string
  utmCampaign?: string
  utmContent?: string
  ref?: string
  referrer?: string
  landing?: string
}

const SIGNUP_SOURCE_KEY = 'vorla:signup-source'
const MAX_LENGTH = 200

function outsideReferrer() {
  try {
    // An empty referrer makes the constructor throw, which ends as null like a referrer on the
    // app's own host.
    const { host } = new URL(document.referrer)
    return host.toLowerCase() === window.location.host.toLowerCase() ? null : host.toLowerCase()
  } catch {
    return null
  }
}

/** Only the first source seen on a device counts. */
export function captureSignupSource() {
  if (localStore.get(SIGNUP_SOURCE_KEY)) return
  const query = new URLSearchParams(window.location.search)
  // Values are trimmed and cut to 200 characters, and blank ones dropped: " instagram " is kept as
  // "instagram".
  const found = Object.entries({
    utmSource: query.get('utm_source'),
    utmMedium: query.get('utm_medium'),
    utmCampaign: query.get('utm_campaign'),
    utmContent: query.get('utm_content'),
    ref: query.get('ref'),
    referrer: outsideReferrer(),
  }).flatMap(([field, value]) => (value?.trim() ? [[field, value.trim().slice(0, MAX_LENGTH)]] : []))
  // A landing page alone is no source. Nothing is stored, so a later visit with a campaign can
  // still count.
  if (found.length === 0) return

  const landing = window.location.pathname.slice(0, MAX_LENGTH) || '/'
  localStore.set(SIGNUP_SOURCE_KEY, JSON.stringify({ ...Object.fromEntries(found), landing }))
}

export function readSignupSource(): SignupSource | undefined {
  const stored = parseJson(localStore.get(SIGNUP_SOURCE_KEY))
  return isRecord(stored) ? stored : undefined
}
