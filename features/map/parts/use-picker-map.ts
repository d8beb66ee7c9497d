import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { logger } from '@/core/logger'
import type { MapPoint } from '../map-point'
import { createMap, destroyMap, loadMapSdk, type SdkMap, useMapType } from './map-sdk'

/** Every zoom keeps the centre, so the point under the pin stays the same. */
const PICKER_MAP = { zoom: 13, scrollWheelZoom: 'center', touchZoom: 'center', doubleClickZoom: 'center' }
const STREET_ZOOM = 16
const OPENING_MS = 200

interface PickerState {
  status: 'loading' | 'ready' | 'failed'
  /** The point under the pin. */
  selected: MapPoint | null
  moving: boolean
  /** Since the picker was opened. */
  moved: boolean
}

const OPENING: PickerState = { status: 'loading', selected: null, moving: false, moved: false }

/** Reports the map's movement and keeps it fitted to its box, until the returned function is called. */
function followMap(map: SdkMap, box: HTMLElement, report: (change: Partial<PickerState>) => void) {
  let isFollowed = true
  let frame = 0
  const tell = (change?: Partial<PickerState>) => {
    if (!isFollowed) return
    const { lat, lng } = map.getCenter()
    report({ selected: { latitude: lat, longitude: lng }, ...change })
  }
  map.on('movestart', () => tell({ moving: true, moved: true }))
  map.on('move', () => {
    frame ||= requestAnimationFrame(() => {
      frame = 0
      tell()
    })
  })
  map.on('moveend', () => tell({ moving: false }))
  tell({ status: 'ready' })

  const refit = () => map.invalidateSize({ animate: false })
  const afterOpening = setTimeout(refit, OPENING_MS)
  const sizes = new ResizeObserver(refit)
  sizes.observe(box)
  return () => {
    isFollowed = false
    cancelAnimationFrame(frame)
    clearTimeout(afterOpening)
    sizes.disconnect()
  }
}

/** The picker's map, which exists only while the picker is open and its box is drawn. */
export function usePickerMap(open: boolean, { latitude, longitude }: MapPoint) {
  const mapType = useMapType()
  const map = useRef<SdkMap>(null)
  // The dialog draws its content some frames after it was opened.
  const [box, setBox] = useState<HTMLDivElement | null>(null)
  const [attempt, setAttempt] = useState(0)
  const [state, setState] = useState(OPENING)

  // An event, so that a change of theme does not rebuild the map and throw the chosen point away.
  const create = useEffectEvent((inside: HTMLElement, start: MapPoint) => createMap(inside, start, mapType, PICKER_MAP))

  useEffect(() => {
    if (!open) return
    setState(OPENING)
    if (!box) return
    const report = (change: Partial<PickerState>) => setState((state) => ({ ...state, ...change }))
    let stopFollowing: (() => void) | undefined

    const draw = (isSdkReady: boolean) => {
      if (!isSdkReady) return report({ status: 'failed' })
      try {
        map.current = create(box, { latitude, longitude })
        stopFollowing = followMap(map.current, box, report)
      } catch (error) {
        logger.error(error)
        report({ status: 'failed' })
      }
    }
    const stopLoading = loadMapSdk(draw, { afresh: attempt > 0 })
    return () => {
      stopLoading()
      stopFollowing?.()
      destroyMap(map, box)
    }
  }, [open, box, latitude, longitude, attempt])

  useEffect(() => {
    try {
      map.current?.setMapType?.(mapType)
    } catch (error) {
      logger.error(error)
    }
  }, [mapType])

  return {
    ...state,
    boxRef: setBox,
    retry: () => setAttempt(attempt + 1),
    goTo({ latitude, longitude }: MapPoint) {
      if (!map.current) return
      map.current.setView([latitude, longitude], Math.max(map.current.getZoom?.() ?? 0, STREET_ZOOM))
      setState((state) => ({ ...state, selected: { latitude, longitude } }))
    },
  }
}
