/*
 * Finds the device's position on request and passes it to the caller, or keeps a message that says
 * why it could not. A press starts a reading, which asks for the permission first and the position
 * second; only the latest reading may change the state.
 */
import { useEffect, useState } from 'react'
import { latest } from '@/core/latest'
import { logger } from '@/core/logger'
import {
  type DevicePosition,
  GEOLOCATION_CODES,
  type GeolocationCode,
  type GeolocationPermission,
  geolocationErrorCode,
  geolocationErrorMessage,
  isGeolocationBlocked,
  queryGeolocationPermission,
  readDevicePosition,
} from '../geolocation'
import type { MapPoint } from '../map-point'

type Outcome = { position: DevicePosition } | { code: GeolocationCode; permission: GeolocationPermission }

async function findDevice(isWanted: () => boolean): Promise<Outcome | null> {
  const permission = await queryGeolocationPermission()
  // Checked before the device is asked, so a picker closed meanwhile does not raise the browser's
  // question.
  if (!isWanted()) return null
  if (permission === 'denied') return { code: GEOLOCATION_CODES.denied, permission }
  try {
    return { position: await readDevicePosition() }
  } catch (failure) {
    // Asked again: the user may have answered the browser's question meanwhile.
    return { code: geolocationErrorCode(failure), permission: await queryGeolocationPermission() }
  }
}

/** The picker's "where I am now". A reading is dropped when the picker has closed or got another start meanwhile. */
export function useLocate(open: boolean, { latitude, longitude }: MapPoint, onFound: (point: MapPoint) => void) {
  const [readings] = useState(latest)
  const [locating, setLocating] = useState(false)
  const [message, setMessage] = useState<string | null>(null)
  // The effect below does not reset this, so it outlasts closing and reopening while the component
  // stays mounted.
  const [blocked, setBlocked] = useState(false)

  // Runs on opening, closing and a new start; its cleanup cancels the reading that is under way.
  useEffect(() => {
    setLocating(false)
    setMessage(null)
    return readings.cancel
  }, [open, latitude, longitude, readings])

  async function locate() {
    const isLatest = readings.begin()
    setMessage(null)
    setLocating(true)
    const outcome = await findDevice(isLatest)
    // A dropped reading leaves "locating" alone: the effect has already cleared it, or a newer
    // reading now owns it.
    if (!outcome || !isLatest()) return
    setLocating(false)
    if ('code' in outcome) {
      if (isGeolocationBlocked(outcome.code, outcome.permission)) setBlocked(true)
      return setMessage(geolocationErrorMessage(outcome.code, { permission: outcome.permission, fallback: 'map' }))
    }
    // Moving the map may throw, and nothing awaits this function after a press, so the error is
    // caught here.
    try {
      onFound(outcome.position)
    } catch (error) {
      logger.error(error)
      setMessage(geolocationErrorMessage(GEOLOCATION_CODES.unavailable, { fallback: 'map' }))
    }
  }

  return { locate, locating, message, blocked }
}
