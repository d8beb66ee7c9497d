/*
 * Makes the two texts of a row in the device list: what the device is and when it was last used.
 * Missing details fall back to general words.
 */
import { formatPersianDateTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import type { DeviceSession } from '@/core/session/auth-api'
import { SESSIONS_COPY } from '../account-copy'

type AgentLabels = [test: RegExp, label: string][]

// The first match wins: most browsers also call themselves Chrome, and nearly all of them Safari.
const BROWSER_LABELS: AgentLabels = [
  [/SamsungBrowser/i, 'سامسونگ اینترنت'],
  [/Edg(e|A|iOS)?\//i, 'ادج'],
  [/OPR\/|Opera/i, 'اپرا'],
  [/Firefox\/|FxiOS/i, 'فایرفاکس'],
  [/Chrome\/|CriOS/i, 'کروم'],
  [/Safari\//i, 'سافاری'],
]

/**
 * Order counts here too: iPhone agents also contain "Mac OS X", and Android ones "Linux".
 */
const SYSTEM_LABELS: AgentLabels = [
  [/iPhone/i, 'آیفون'],
  [/iPad/i, 'آیپد'],
  [/Android/i, 'اندروید'],
  [/Windows/i, 'ویندوز'],
  [/Macintosh|Mac OS X/i, 'مک'],
  [/Linux|X11/i, 'لینوکس'],
]

export function sessionDeviceLabel({ aud, device, userAgent }: Partial<DeviceSession>): string {
  // A missing user agent is tested as an empty text, which matches no rule.
  const match = (labels: AgentLabels) => labels.find(([test]) => test.test(userAgent ?? ''))?.[1]
  const parts =
    aud === 'kesh-android-client' || device
      ? [SESSIONS_COPY.androidApp, device?.model]
      : [match(BROWSER_LABELS) ?? SESSIONS_COPY.someBrowser, match(SYSTEM_LABELS)]
  // Drops a missing model or system, so no separator is left hanging.
  return parts.filter(Boolean).join(' · ')
}

export function sessionLastUse({ isCurrent, device, issuedAt }: Partial<DeviceSession>): string {
  if (isCurrent) return SESSIONS_COPY.now
  // The last sighting comes before the sign-in time. An unreadable date formats to nothing and so
  // becomes the word for unknown.
  return toPersianDigits(formatPersianDateTime(device?.lastSeenAt || issuedAt || '')) || SESSIONS_COPY.unknown
}
