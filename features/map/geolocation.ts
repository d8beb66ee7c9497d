// Asks the device where it is, and says in Persian why it would not tell.
import { isRecord } from '@/core/is-record'
import type { MapPoint } from './map-point'

export interface DevicePosition extends MapPoint {
  /** The radius within which the device really is, in metres. */
  accuracyM: number
}

/** The browser's own codes, or "unsupported" where it has no geolocation. */
export type GeolocationCode = number | 'unsupported'
export type GeolocationPermission = PermissionState | 'unknown'

export const GEOLOCATION_CODES = { denied: 1, unavailable: 2, timeout: 3 }

const GUARD_MARGIN_MS = 2000

const FALLBACK_HINTS = {
  map: 'نقشه را دستی جابه‌جا کنید',
  pin: 'روی نقشه انتخاب کنید',
  address: 'آدرس را بنویسید',
}
const DEVICE_OFF = 'موقعیت‌یاب گوشی خاموش است. Location را روشن کنید و دوباره امتحان کنید.'
const FAILURE_COPY = {
  unsupported: (hint: string) => `این مرورگر موقعیت را نمی‌دهد؛ ${hint}.`,
  denied: (hint: string) => `مرورگر اجازهٔ موقعیت ندارد؛ ${hint}.`,
  timeout: () => `موقعیت پیدا نشد؛ ${DEVICE_OFF}`,
  device_off: () => DEVICE_OFF,
}

/** Rejects with "unsupported" or with `{ code }`. */
export function readDevicePosition(timeoutMs = 10_000): Promise<DevicePosition> {
  if (!navigator.geolocation) return Promise.reject('unsupported')
  let guard: ReturnType<typeof setTimeout>
  return new Promise<DevicePosition>((resolve, reject) => {
    // The browser's own limit does not run while its question is unanswered, and some web views never call back.
    guard = setTimeout(() => reject({ code: GEOLOCATION_CODES.timeout }), timeoutMs + GUARD_MARGIN_MS)
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve({ latitude: coords.latitude, longitude: coords.longitude, accuracyM: coords.accuracy }),
      ({ code }) => reject({ code }),
      { enableHighAccuracy: true, timeout: timeoutMs, maximumAge: 0 },
    )
  }).finally(() => clearTimeout(guard))
}

/** Never rejects. */
export async function queryGeolocationPermission(
  { permissions }: Partial<Pick<Navigator, 'permissions'>> = navigator,
  timeoutMs = 1500,
): Promise<GeolocationPermission> {
  if (!permissions?.query) return 'unknown'
  let timer: ReturnType<typeof setTimeout> | undefined
  try {
    const tooLate = new Promise<undefined>((resolve) => {
      timer = setTimeout(() => resolve(undefined), timeoutMs)
    })
    const state = (await Promise.race([permissions.query({ name: 'geolocation' }), tooLate]))?.state
    return state === 'granted' || state === 'denied' || state === 'prompt' ? state : 'unknown'
  } catch {
    return 'unknown'
  } finally {
    clearTimeout(timer)
  }
}

export function geolocationErrorCode(failure: unknown): GeolocationCode {
  if (failure === 'unsupported') return failure
  return isRecord(failure) && typeof failure.code === 'number' ? failure.code : GEOLOCATION_CODES.unavailable
}

function failureClass(code: GeolocationCode, permission: GeolocationPermission): keyof typeof FAILURE_COPY {
  if (code === 'unsupported') return 'unsupported'
  if (permission === 'denied') return 'denied'
  // A phone whose location service is off reports "denied" although the page has the permission.
  if (code === GEOLOCATION_CODES.denied) return permission === 'granted' ? 'device_off' : 'denied'
  return code === GEOLOCATION_CODES.timeout ? 'timeout' : 'device_off'
}

/** Asking again would not help. */
export function isGeolocationBlocked(code: GeolocationCode, permission: GeolocationPermission = 'unknown') {
  const failure = failureClass(code, permission)
  return failure === 'denied' || failure === 'unsupported'
}

interface MessageOptions {
  permission?: GeolocationPermission
  /** The other way that the screen offers. */
  fallback?: keyof typeof FALLBACK_HINTS
}

export function geolocationErrorMessage(
  code: GeolocationCode,
  { permission = 'unknown', fallback = 'address' }: MessageOptions = {},
) {
  return FAILURE_COPY[failureClass(code, permission)](FALLBACK_HINTS[fallback])
}
