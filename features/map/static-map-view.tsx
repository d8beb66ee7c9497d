import { useEffect, useRef, useState } from 'react'
import { logger } from '@/core/logger'
import { cn } from '@/kit/foundation/cn'
import type { MapPoint } from './map-point'
import { MapLoading } from './parts/map-loading'
import {
  addMarker,
  createMap,
  destroyMap,
  isMapSdkPresent,
  loadMapSdk,
  type MapHolder,
  mapSdkArrivals,
  useMapType,
} from './parts/map-sdk'

const STILL_MAP = {
  zoom: 15,
  scrollWheelZoom: false,
  touchZoom: false,
  doubleClickZoom: false,
  dragging: false,
  boxZoom: false,
  keyboard: false,
  zoomControl: false,
}

const PANES = ['mapPane', 'tilePane', 'shadowPane', 'overlayPane', 'markerPane', 'tooltipPane', 'popupPane']

/** Not React's handlers: those are passive, and cannot cancel. */
function swallowGestures(box: HTMLDivElement) {
  const listening = new AbortController()
  for (const type of ['wheel', 'touchmove']) {
    box.addEventListener(type, (event) => event.preventDefault(), { passive: false, signal: listening.signal })
  }
  return () => listening.abort()
}

interface StaticMapViewProps extends MapPoint {
  className?: string
  height?: number
}

/** A small map of one point, which takes no gestures. Its box stays empty when the map cannot be had. */
export function StaticMapView({ latitude, longitude, className, height = 200 }: StaticMapViewProps) {
  const mapType = useMapType()
  const canvas = useRef<HTMLDivElement>(null)
  const [sdk, setSdk] = useState<'loading' | 'ready' | 'missing'>(() => (isMapSdkPresent() ? 'ready' : 'loading'))

  useEffect(() => loadMapSdk((isReady) => setSdk(isReady ? 'ready' : 'missing')), [])
  useEffect(() => mapSdkArrivals.add(() => setSdk('ready')), [])

  useEffect(() => {
    const box = canvas.current
    if (sdk !== 'ready' || !box) return
    const map: MapHolder = { current: null }
    try {
      map.current = createMap(box, { latitude, longitude }, mapType, STILL_MAP)
      // The SDK's own layers would stand above the panel's sheets.
      for (const name of PANES) map.current.getPane(name)?.style.setProperty('z-index', '1')
      addMarker(map.current, { latitude, longitude })
    } catch (error) {
      logger.error(error)
    }
    return () => destroyMap(map, box)
  }, [sdk, latitude, longitude, mapType])

  if (sdk === 'loading') {
    return <MapLoading size="lg" className={cn('rounded-lg bg-sunken', className)} style={{ minHeight: height }} />
  }
  return (
    <div
      ref={swallowGestures}
      data-slot="static-map-view"
      className={cn(
        'relative isolate z-1 w-full touch-none overflow-hidden rounded-lg border border-line bg-sunken',
        className,
      )}
      style={{ height }}
    >
      {/* The SDK writes classes of its own here, which a changing `className` would wipe. */}
      <div ref={canvas} dir="ltr" className="size-full" />
    </div>
  )
}
