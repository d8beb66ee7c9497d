// The assistant's request for the business's location, and the location that answers it.
import { readCount, readFields, readText } from '@/core/api/read-answer'
import type { MapPoint } from '@/features/map/map-point'
import { setFlag, trimmedText, withoutAbsent } from './read-values'

export const LOCATION_SENT_TEXT = '📍 موقعیت انتخاب شد'

const DEFAULT_PROMPT = 'موقعیت مجموعه کجاست؟'
const PROMPT_MAX = 120
const ADDRESS_MAX = 300

export type LocationSource = 'gps' | 'pin'

export interface LocationRequestPart {
  id: string
  promptFa: string
  initial: MapPoint | null
  cityFa: string | null
  answered?: true
}

/** The location that a message of the owner carries. */
export interface MessageLocation extends MapPoint {
  source: LocationSource
  accuracyM?: number
  addressFa?: string
}

/**
 * storedLocationOf leaves out the requestId when it turns this into a message's location.
 */
export interface LocationAnswer extends MapPoint {
  requestId: string
  source: LocationSource
  accuracyM?: number
}

/**
 * Numbers may come as text, so "35.7" is read as 35.7. Blank text must not reach Number, which
 * would make it 0 and so a valid coordinate.
 */
const readNumeric = (value: unknown) => readCount(readText(value) ? Number(value) : value)

/** Zero and zero is what an unset location looks like. */
export function readPoint(value: unknown): MapPoint | null {
  const sent = readFields(value)
  // The short name is used when the long one is absent or null, but not when it is present and
  // unreadable.
  const latitude = readNumeric(sent.latitude ?? sent.lat)
  const longitude = readNumeric(sent.longitude ?? sent.lng)
  // Both must be zero to be refused: latitude 0 with longitude 51 is a point on the equator and is
  // kept.
  if (latitude === undefined || longitude === undefined || (latitude === 0 && longitude === 0)) return null
  // The limits themselves are allowed: 90 passes, 90.1 gives null.
  return Math.abs(latitude) <= 90 && Math.abs(longitude) <= 180 ? { latitude, longitude } : null
}

export function parseLocationRequestPart(value: unknown): LocationRequestPart | null {
  const sent = readFields(value)
  const id = trimmedText(sent.id)
  // The id is the one field a request cannot do without. An unreadable starting point becomes
  // null, and a missing prompt gets the default.
  if (!id) return null
  return withoutAbsent({
    id,
    promptFa: trimmedText(sent.promptFa, PROMPT_MAX) ?? DEFAULT_PROMPT,
    initial: readPoint(sent.initial),
    cityFa: trimmedText(sent.cityFa) ?? null,
    answered: setFlag(sent.answered),
  })
}

export function parseMessageLocation(metadata: unknown): MessageLocation | null {
  const sent = readFields(readFields(metadata).location)
  const point = readPoint(sent)
  if (!point) return null
  const accuracy = readNumeric(sent.accuracyM) ?? 0
  // The accuracy is tested before it is rounded, so 0.3 is kept as 0, which accuracyLabel shows as
  // 1 metre. A missing, zero or negative accuracy is left out.
  return withoutAbsent<MessageLocation>({
    ...point,
    source: sent.source === 'gps' ? 'gps' : 'pin',
    accuracyM: accuracy > 0 ? Math.round(accuracy) : undefined,
    addressFa: trimmedText(sent.addressFa, ADDRESS_MAX),
  })
}

/** What the owner's own turn shows until the server's copy arrives. */
export const storedLocationOf = ({ latitude, longitude, source, accuracyM }: LocationAnswer): MessageLocation =>
  withoutAbsent({ latitude, longitude, source, accuracyM })
