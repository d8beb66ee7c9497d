// What the location dock shows in each phase.
import { TriangleAlertIcon } from 'lucide-react'
import type { DevicePosition } from '@/features/map/geolocation'
import { StaticMapView } from '@/features/map/static-map-view'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { Spinner } from '@/kit/feedback/spinner'
import { cn } from '@/kit/foundation/cn'
import { IconCircle } from '@/kit/marks/icon-circle'
import type { LocationSource } from '../model/location-request'
import { PlanTextButton } from '../plans/plan-text-button'
import { LOCATION_COPY, LOCATION_SOURCES, lowAccuracyWarning } from './location-copy'
import { isLowAccuracy } from './location-rules'

/** What every phase may offer. */
export interface LocationWays {
  /**
   * Set while the dock may not answer; the phases pass it on to the buttons that locate, send or
   * open the map.
   */
  disabled: boolean
  mapAvailable: boolean
  /**
   * Starts a reading; the same handler serves the first try, a retry after a failure and a repeat
   * after a success.
   */
  onLocate: () => void
  onOpenMap: () => void
}

const BUTTON_ROW = 'flex flex-wrap items-center gap-2'

/**
 * The props are spread last, so a `className` given by a caller replaces `flex-1` instead of
 * adding to it.
 */
const RowButton = (props: ButtonProps) => <Button type="button" className="flex-1" {...props} />

/**
 * Draws one button per source in the order given, and gives only the first the strong icon
 * colours. The order therefore carries the recommendation: `['pin', 'gps']` makes the map stand
 * out. An empty list draws nothing. The buttons come back as a bare array, so the spacing between
 * them is left to the parent's column.
 */
export function LocationSources({ sources, ...ways }: LocationWays & { sources: LocationSource[] }) {
  return sources.map((source, index) => {
    const { label, description, icon: Icon } = LOCATION_SOURCES[source]
    return (
      <button
        key={source}
        type="button"
        disabled={ways.disabled}
        onClick={source === 'gps' ? ways.onLocate : ways.onOpenMap}
        className="pressable flex min-h-12 items-center gap-3 rounded-xl border border-line px-3 py-1.5 text-start hover:bg-sunken disabled:pointer-events-none disabled:opacity-45"
      >
        <IconCircle className={cn(index === 0 ? 'bg-action text-on-action' : 'bg-sunken text-ink-2')}>
          <Icon />
        </IconCircle>
        <span className="flex min-w-0 flex-col">
          <span className="font-medium text-body">{label}</span>
          <span className="text-caption text-ink-2">{description}</span>
        </span>
      </button>
    )
  })
}

/**
 * The spinner is hidden from screen readers; the text with the status role speaks for it.
 * Cancelling is the only action offered here.
 */
export function Locating({ onCancel }: { onCancel: () => void }) {
  return (
    <div className="flex min-h-14 items-center gap-3">
      <Spinner aria-hidden className="text-ink-2" />
      <p role="status" className="flex-1 text-body">
        {LOCATION_COPY.locating}
      </p>
      <PlanTextButton onClick={onCancel}>{LOCATION_COPY.cancel}</PlanTextButton>
    </div>
  )
}

interface FoundProps extends LocationWays {
  reading: DevicePosition
  onSend: () => void
}

/**
 * Shows the reading and lets the owner send it, measure again or, when it is rough, correct it on
 * the map. With a map, 1250 metres makes "refine" the main button and turns sending into the
 * neutral "send anyway". Without a map the same reading keeps the plain send button as the main
 * one, under a warning that suggests writing the address.
 */
export function LocationFound({ reading, onSend, disabled, mapAvailable, onLocate, onOpenMap }: FoundProps) {
  // The limit itself still counts as good: 100 metres is not rough, 101 is.
  const isRough = isLowAccuracy(reading.accuracyM)
  const offersMap = isRough && mapAvailable
  return (
    <>
      {mapAvailable && <StaticMapView latitude={reading.latitude} longitude={reading.longitude} height={120} />}
      <p className="text-body-sm text-ink-2">{LOCATION_COPY.found(reading.accuracyM)}</p>
      {isRough && (
        <Alert variant="warning" role="note">
          <TriangleAlertIcon />
          <p>{lowAccuracyWarning(mapAvailable)}</p>
        </Alert>
      )}
      <div className={BUTTON_ROW}>
        {offersMap && (
          <RowButton disabled={disabled} onClick={onOpenMap}>
            {LOCATION_COPY.refine}
          </RowButton>
        )}
        <RowButton variant={offersMap ? 'neutral' : 'default'} disabled={disabled} onClick={onSend}>
          {offersMap ? LOCATION_COPY.sendAnyway : LOCATION_COPY.send}
        </RowButton>
        <PlanTextButton onClick={onLocate}>{LOCATION_COPY.again}</PlanTextButton>
      </div>
    </>
  )
}

interface FailedProps extends LocationWays {
  message: string
  /**
   * True when asking the device again is pointless, so the retry button is left out.
   */
  gpsBlocked: boolean
  onSkip: () => void
}

/**
 * Chooses the buttons so that at least one way on is left. Not blocked: retry leads, with the map
 * as a neutral second if there is one. Blocked with a map: the map is the only button and becomes
 * the main one. Blocked without a map: the button for writing the address appears, and it runs the
 * same `onSkip` as the dock's own skip button.
 */
export function LocationFailed({ message, gpsBlocked, onSkip, disabled, mapAvailable, ...ways }: FailedProps) {
  return (
    <>
      <Alert variant="warning">
        <TriangleAlertIcon />
        <p>{message}</p>
      </Alert>
      <div className={BUTTON_ROW}>
        {!gpsBlocked && (
          <RowButton disabled={disabled} onClick={ways.onLocate}>
            {LOCATION_COPY.retry}
          </RowButton>
        )}
        {mapAvailable && (
          <RowButton variant={gpsBlocked ? 'default' : 'neutral'} disabled={disabled} onClick={ways.onOpenMap}>
            {LOCATION_SOURCES.pin.label}
          </RowButton>
        )}
        {gpsBlocked && !mapAvailable && (
          <RowButton disabled={disabled} onClick={onSkip}>
            {LOCATION_COPY.writeAddress}
          </RowButton>
        )}
      </div>
    </>
  )
}
