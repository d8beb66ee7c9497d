import { type DevicePosition, readDevicePosition } from '@/features/map/geolocation'
import { DEFAULT_MAP_START, type MapPoint } from '@/features/map/map-point'
import {
  type LocationAnswer,
  type LocationRequestPart,
  type LocationSource,
  readPoint,
} from '../model/location-request'

const LOW_ACCURACY_M = 100

/** Longer than the picker waits: here a first fix indoors is all that the owner is waiting for. */
export const readDockPosition = () => readDevicePosition(15_000)

export const mapStart = (request?: LocationRequestPart | null) => request?.initial ?? DEFAULT_MAP_START

export const isLowAccuracy = (accuracyM: unknown) => typeof accuracyM === 'number' && accuracyM > LOW_ACCURACY_M

interface Offer {
  gpsBlocked: boolean
  mapAvailable: boolean
  desktop: boolean
}

/** A desktop only guesses its position from the network, so there the map comes first. */
export function locationDockActions({ gpsBlocked, mapAvailable, desktop }: Offer) {
  const order: LocationSource[] = desktop ? ['pin', 'gps'] : ['gps', 'pin']
  return order.filter((source) => (source === 'gps' ? !gpsBlocked : mapAvailable))
}

const toSixDecimals = (degrees: number) => Math.round(degrees * 1e6) / 1e6

/** Null for a point that is nowhere on the earth. */
export function buildLocationAnswer(
  request: Pick<LocationRequestPart, 'id'>,
  reading: MapPoint & Partial<DevicePosition>,
  source: LocationSource,
): LocationAnswer | null {
  const point = readPoint(reading)
  if (!point) return null
  const { accuracyM = 0 } = reading
  const hasAccuracy = source === 'gps' && Number.isFinite(accuracyM) && accuracyM > 0
  return {
    requestId: request.id,
    latitude: toSixDecimals(point.latitude),
    longitude: toSixDecimals(point.longitude),
    source,
    ...(hasAccuracy && { accuracyM: Math.max(1, Math.round(accuracyM)) }),
  }
}
