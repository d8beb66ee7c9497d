/*
 * Takes the dock through asking the device for its position: idle, locating, then found or failed.
 * locate begins a numbered turn and checks after each wait that it is still the latest, while
 * every change of phase goes through enter, which looks after the focus.
 */
import { useEffect, useRef, useState } from 'react'
import { latest } from '@/core/latest'
import type { EventProps } from '@/core/telemetry/events'
import { track } from '@/core/telemetry/tracker'
import {
  type DevicePosition,
  geolocationErrorCode,
  geolocationErrorMessage,
  isGeolocationBlocked,
  queryGeolocationPermission,
} from '@/features/map/geolocation'

type LocationPhase =
  { name: 'idle' | 'locating' } | { name: 'found'; reading: DevicePosition } | { name: 'failed'; message: string }

export const trackLocationDock = (event: string, props?: EventProps) =>
  track(event, { surface: 'location_dock', ...props })

/** Where the dock stands in asking the device. Only the newest request moves it; cancelling or leaving ends that too. */
export function useLocationPhase(geolocate: () => Promise<DevicePosition>, mapAvailable: boolean) {
  // Kept in state so that one tracker lasts as long as the component; a new one per render would
  // not know of earlier requests.
  const [requests] = useState(latest)
  const [phase, setPhase] = useState<LocationPhase>({ name: 'idle' })
  const [gpsBlocked, setGpsBlocked] = useState(false)
  const region = useRef<HTMLDivElement>(null)

  useEffect(() => requests.cancel, [requests])

  function enter(next: LocationPhase) {
    // The focused button leaves with its phase, and Escape would no longer reach the dock.
    if (region.current?.contains(document.activeElement)) region.current.focus({ preventScroll: true })
    setPhase(next)
  }

  async function locate() {
    const isLatest = requests.begin()
    enter({ name: 'locating' })
    try {
      const reading = await geolocate()
      if (isLatest()) enter({ name: 'found', reading })
    } catch (failure) {
      const permission = isLatest() && (await queryGeolocationPermission())
      // Asking for the permission takes time too, so a cancel or a newer request may have come in
      // between; the late failure must then not replace their phase.
      if (!permission || !isLatest()) return
      const code = geolocationErrorCode(failure)
      if (isGeolocationBlocked(code, permission)) {
        // Stays true for the rest of the component's life, also when a later attempt succeeds.
        setGpsBlocked(true)
        trackLocationDock('geolocation_denied', { permission })
      }
      const fallback = mapAvailable ? 'pin' : 'address'
      enter({ name: 'failed', message: geolocationErrorMessage(code, { permission, fallback }) })
    }
  }

  function cancel() {
    requests.cancel()
    enter({ name: 'idle' })
  }

  return { phase, gpsBlocked, region, locate, cancel }
}
