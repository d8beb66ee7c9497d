/*
 * Lets the user choose a point by moving a map under a fixed pin, inside a dialog whose open state
 * belongs to the caller. The given location becomes the start; usePickerMap draws the map there
 * and reports the point under the pin, and useLocate moves the same map to the device's position
 * through goTo. Choosing hands the current point to the caller and then asks it to close. Once the
 * map has been moved, outside dismissals are refused, and the dialog's own buttons remain the way
 * out.
 */
import { LocateFixedIcon, TriangleAlertIcon } from 'lucide-react'
import { PRESSED_IN_A_ROW } from '@/core/second-press'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  type ResponsiveDialogContentProps,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { DEFAULT_MAP_START, type MapPoint } from './map-point'
import { CenterPin } from './parts/center-pin'
import { MAP_COPY } from './parts/map-copy'
import { MapLoading } from './parts/map-loading'
import { useLocate } from './parts/use-locate'
import { usePickerMap } from './parts/use-picker-map'

interface LocationPickerProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  /** The server sends its decimals as texts. */
  initialLocation?: { latitude: number | string; longitude: number | string } | null
  /**
   * Called with the point under the pin, just before onOpenChange(false).
   */
  onLocationSelect: (location: MapPoint) => void
  /** The caller already knows that the device will not tell its position. */
  currentLocationBlocked?: boolean
}

/**
 * Both coordinates must parse, or the pair is replaced by the default, so a half-known place never
 * mixes with it. The texts "35.7" and "51.4" give 35.7 and 51.4; a null location turns into the
 * text "undefined", which parses to NaN and leads to the default.
 */
function startOf(location: LocationPickerProps['initialLocation']): MapPoint {
  const latitude = Number.parseFloat(String(location?.latitude))
  const longitude = Number.parseFloat(String(location?.longitude))
  return Number.isFinite(latitude) && Number.isFinite(longitude) ? { latitude, longitude } : DEFAULT_MAP_START
}

/** A dialog keeps the arrow keys to itself, and the map listens for them on the document. */
const letMapHearKeys: ResponsiveDialogContentProps['onKeyDown'] = (event) => {
  // Only the dialog's own handling is skipped; the event still travels on to the document. The
  // selector has to match the data-slot of the map's box below, and the instanceof test is there
  // because an event target need not be an element with closest().
  if (event.target instanceof Element && event.target.closest('[data-slot=picker-map]')) event.preventBaseUIHandler()
}

/** A sheet in which the user moves the map under a fixed pin. */
export function LocationPicker({
  open,
  onOpenChange,
  initialLocation,
  onLocationSelect,
  currentLocationBlocked = false,
}: LocationPickerProps) {
  // May be a new object on each render. That is harmless, since both hooks take the two numbers
  // out of it and let their effects depend on those: passing the object itself as a dependency
  // would rebuild the map at every render.
  const start = startOf(initialLocation)
  const { boxRef, status, selected, moving, moved, retry, goTo } = usePickerMap(open, start)
  // goTo also records the found point as the selected one, so it can be chosen without touching
  // the map.
  const device = useLocate(open, start, goTo)
  // Goes straight to the caller, past the check of "moved" below, so cancelling still works after
  // a drag.
  const close = () => onOpenChange(false)

  function choose() {
    // The map's state keeps its last point after closing, so without the check of "open" a second
    // press while the dialog goes away would report the point again. Before the map's first
    // report, selected is null.
    if (!open || !selected) return
    onLocationSelect(selected)
    close()
  }

  return (
    // The back action is refused too: a drag that starts at a phone's edge is taken for one.
    <ResponsiveDialog open={open} onOpenChange={(next) => moved || onOpenChange(next)} dismissible={!moved}>
      <ResponsiveDialogContent className="md:max-w-3xl" onKeyDown={letMapHearKeys}>
        <ResponsiveDialogHeader onClose={close}>
          <ResponsiveDialogTitle>{MAP_COPY.title}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        <div className="flex flex-col gap-3">
          {!currentLocationBlocked && !device.blocked && (
            <Button
              type="button"
              variant="tonal"
              size="sm"
              className="self-start"
              busy={device.locating}
              disabled={status !== 'ready'}
              onClick={device.locate}
            >
              {!device.locating && <LocateFixedIcon data-icon="inline-start" />}
              {device.locating ? MAP_COPY.locating : MAP_COPY.locate}
            </Button>
          )}
          {device.message && (
            <Alert variant="warning">
              <TriangleAlertIcon />
              <p>{device.message}</p>
            </Alert>
          )}
          <ResponsiveDialogDescription>{MAP_COPY.hint}</ResponsiveDialogDescription>
          <div
            data-slot="picker-map"
            data-base-ui-swipe-ignore
            className="relative h-[min(60dvh,480px)] min-h-[220px] overflow-hidden rounded-xl bg-sunken md:h-[400px]"
          >
            <div ref={boxRef} {...PRESSED_IN_A_ROW} dir="ltr" className="focus-inset isolate size-full" />
            <CenterPin lifted={moving} />
            {status === 'loading' && <MapLoading size="xl" className="absolute inset-0 bg-sunken/90" />}
            {status === 'failed' && (
              <div
                role="alert"
                className="absolute inset-0 flex flex-col items-center justify-center gap-3 rounded-xl border border-line bg-surface p-5 text-center text-body-sm"
              >
                {MAP_COPY.failed}
                <Button type="button" variant="neutral" size="sm" onClick={retry}>
                  {MAP_COPY.retry}
                </Button>
              </div>
            )}
          </div>
        </div>
        <ResponsiveDialogFooter className="flex-row max-md:*:flex-1">
          <Button type="button" disabled={status !== 'ready'} onClick={choose}>
            {MAP_COPY.choose}
          </Button>
          <Button type="button" variant="neutral" onClick={close}>
            {MAP_COPY.cancel}
          </Button>
        </ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
