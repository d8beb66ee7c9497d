// The map vendor's script, which is fetched at run time, and the part of it that the panel uses.
import { MAP_API_KEY, MAP_SCRIPT_URL, MAP_STYLESHEET_URL } from '@/core/build-flags'
import { createListeners } from '@/core/listeners'
import { logger } from '@/core/logger'
import { type ThemeChoice, useTheme } from '@/kit/foundation/theme-provider'
import type { MapPoint } from '../map-point'

export type MapType = 'standard-day' | 'standard-night'
type LatLng = [latitude: number, longitude: number]

export interface SdkMap {
  on(event: 'movestart' | 'move' | 'moveend', listener: () => void): void
  getCenter(): { lat: number; lng: number }
  getZoom?(): number
  setView(center: LatLng, zoom: number): void
  setMapType?(type: MapType): void
  getPane(name: string): HTMLElement | undefined
  invalidateSize(options: { animate: boolean }): void
  remove(): void
}

interface MapSdk {
  Map: new (box: HTMLElement, options: object) => SdkMap
  marker(at: LatLng, options: object): { addTo(map: SdkMap): void }
}

export interface MapHolder {
  current: SdkMap | null
}

const POLL_MS = 100
const POLL_LIMIT_MS = 5000

const sdk = () => (window as { L?: MapSdk }).L
const latLngOf = ({ latitude, longitude }: MapPoint): LatLng => [latitude, longitude]

export const isMapSdkPresent = () => Boolean(sdk() && document.querySelector('link[href*="neshan-sdk"]'))

/** For a map whose own wait was in vain: another one may have asked afresh. */
export const mapSdkArrivals = createListeners()

/** What failed to load leaves the document, so that the next map asks for it again. */
function addToDocument(parent: HTMLElement, element: HTMLElement) {
  element.addEventListener('error', () => element.remove())
  parent.append(element)
}

const findTag = (tag: string, attribute: string, address: string) =>
  [...document.querySelectorAll(tag)].find((element) => element.getAttribute(attribute) === address)

/**
 * Reports once whether the SDK is there; the function that it returns stops the wait. With `afresh`, a script that
 * is in the document and has brought nothing is replaced.
 */
export function loadMapSdk(onEnd: (isReady: boolean) => void, { afresh = false } = {}) {
  let poll: ReturnType<typeof setInterval> | undefined
  let limit: ReturnType<typeof setTimeout> | undefined
  let isOver = false
  const stop = () => {
    isOver = true
    clearInterval(poll)
    clearTimeout(limit)
  }
  const end = () => {
    if (!isOver) onEnd(Boolean(sdk()))
    stop()
    if (sdk()) mapSdkArrivals.tell()
  }

  if (!isMapSdkPresent() && !findTag('link', 'href', MAP_STYLESHEET_URL)) {
    const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', href: MAP_STYLESHEET_URL })
    addToDocument(document.head, link)
  }

  const earlier = findTag('script', 'src', MAP_SCRIPT_URL)
  if (sdk()) end()
  else if (earlier && !afresh) {
    poll = setInterval(() => sdk() && end(), POLL_MS)
    limit = setTimeout(end, POLL_LIMIT_MS)
  } else {
    earlier?.remove()
    const script = Object.assign(document.createElement('script'), { src: MAP_SCRIPT_URL, async: true })
    addToDocument(document.body, Object.assign(script, { onload: end, onerror: end }))
  }
  return stop
}

function resolveMapType(theme: ThemeChoice, mounted: boolean): MapType {
  const isDark = theme === 'system' ? window.matchMedia('(prefers-color-scheme: dark)').matches : theme === 'dark'
  return mounted && isDark ? 'standard-night' : 'standard-day'
}

export function useMapType() {
  const { theme, mounted } = useTheme()
  return resolveMapType(theme, mounted)
}

function requireSdk() {
  const loaded = sdk()
  if (!loaded) throw new Error('The map SDK is not loaded')
  return loaded
}

export function createMap(box: HTMLElement, center: MapPoint, maptype: MapType, options: object) {
  const shared = { key: MAP_API_KEY, maptype, poi: true, traffic: false, center: latLngOf(center) }
  return new (requireSdk().Map)(box, { ...shared, ...options })
}

export function addMarker(map: SdkMap, point: MapPoint) {
  requireSdk().marker(latLngOf(point), { draggable: false, keyboard: false }).addTo(map)
}

export function destroyMap(holder: MapHolder, box: HTMLElement) {
  try {
    holder.current?.remove()
  } catch (error) {
    logger.error(error)
  }
  holder.current = null
  // The SDK refuses an element that still bears the mark of an earlier map.
  delete (box as { _leaflet_id?: number })._leaflet_id
}
