/*
 * Asks where the business is and turns either a device reading or a map pin into one
 * `LocationAnswer`. `useLocationPhase` owns the phase (idle, locating, found or failed), and the
 * dock draws the matching content inside a slide. Both sources end in `send`, which builds the
 * answer and hands it to `onSubmit`. Every way of declining ends in `skip`. The map picker is
 * drawn beside the frame, not in a phase, so it does not slide away with one.
 */
import { type KeyboardEvent, useId, useState } from 'react'
import type { DevicePosition } from '@/features/map/geolocation'
import { LocationPicker } from '@/features/map/location-picker'
import type { MapPoint } from '@/features/map/map-point'
import type { LocationAnswer, LocationRequestPart, LocationSource } from '../model/location-request'
import { PlanTextButton } from '../plans/plan-text-button'
import { DockFrame, DockHeading, DockSlide, useDockFocus } from './dock-frame'
import { LOCATION_COPY } from './location-copy'
import { Locating, LocationFailed, LocationFound, LocationSources, type LocationWays } from './location-phases'
import { buildLocationAnswer, locationDockActions, mapStart, readDockPosition } from './location-rules'
import { trackLocationDock, useLocationPhase } from './use-location-phase'

interface LocationDockProps {
  part: LocationRequestPart
  disabled?: boolean
  onSubmit: (answer: LocationAnswer) => void
  /** The owner would rather write the address. */
  onSkip: () => void
  /**
   * Puts the pin before the device's position in the idle phase.
   */
  desktop?: boolean
  autoFocus?: boolean
  /**
   * When false, the picker, the pin source and the map preview all go, and the texts stop
   * mentioning the map.
   */
  mapAvailable?: boolean
  geolocate?: () => Promise<DevicePosition>
  className?: string
}

/** Answers the assistant's "where is the business?" with the device's position or a pin on the map. */
export function LocationDock({
  part,
  disabled = false,
  onSubmit,
  onSkip,
  desktop = false,
  autoFocus = false,
  mapAvailable = true,
  geolocate = readDockPosition,
  className,
}: LocationDockProps) {
  const { phase, gpsBlocked, region, locate, cancel } = useLocationPhase(geolocate, mapAvailable)
  // Kept apart from the phase, so opening the map leaves a found reading in place and the picker
  // can start from it.
  const [mapOpen, setMapOpen] = useState(false)
  const headingId = useId()
  // False becomes null, which leaves the focus alone. True never changes as a turn, so later
  // phases do not pull the focus again through this call.
  useDockFocus(region, autoFocus || null)

  function send(point: MapPoint, source: LocationSource) {
    // Gives false while disabled and null for a point that is not on the earth; in both cases
    // nothing is tracked or submitted.
    const answer = !disabled && buildLocationAnswer(part, point, source)
    if (!answer) return
    if (source === 'pin') trackLocationDock('map_pin_set')
    onSubmit(answer)
  }

  function skip() {
    trackLocationDock('map_skipped', { phase: phase.name })
    onSkip()
  }

  function onKeyDown(event: KeyboardEvent) {
    // While the map is open the dock ignores Escape, so that closing the map cannot also drop the
    // reading or skip the request.
    if (event.key !== 'Escape' || mapOpen) return
    event.preventDefault()
    // From any other phase Escape only steps back to idle, so leaving a failed reading by keyboard
    // takes two presses: one to cancel, one to skip.
    if (phase.name === 'idle') skip()
    else cancel()
  }

  const ways: LocationWays = {
    disabled,
    mapAvailable,
    // The guard belongs here because the found phase draws its "again" button without a disabled
    // state.
    onLocate: () => disabled || locate(),
    onOpenMap() {
      trackLocationDock('map_opened')
      setMapOpen(true)
    },
  }

  return (
    <>
      <DockFrame aria-labelledby={headingId} className={className} onKeyDown={onKeyDown}>
        <DockHeading id={headingId} caption={LOCATION_COPY.caption(part.cityFa)}>
          {part.promptFa}
        </DockHeading>
        <div ref={region} tabIndex={-1} aria-live="polite" className="outline-none">
          <DockSlide step={phase.name} back={phase.name === 'idle'}>
            <div className="flex flex-col gap-2">
              {phase.name === 'idle' && (
                <LocationSources sources={locationDockActions({ gpsBlocked, mapAvailable, desktop })} {...ways} />
              )}
              {phase.name === 'locating' && <Locating onCancel={cancel} />}
              {phase.name === 'found' && (
                <LocationFound reading={phase.reading} onSend={() => send(phase.reading, 'gps')} {...ways} />
              )}
              {phase.name === 'failed' && (
                <LocationFailed message={phase.message} gpsBlocked={gpsBlocked} onSkip={skip} {...ways} />
              )}
            </div>
          </DockSlide>
        </div>
        <PlanTextButton className="-my-2 self-start" onClick={skip}>
          {LOCATION_COPY.skip}
        </PlanTextButton>
      </DockFrame>
      {mapAvailable && (
        <LocationPicker
          open={mapOpen}
          onOpenChange={setMapOpen}
          initialLocation={phase.name === 'found' ? phase.reading : mapStart(part)}
          currentLocationBlocked={gpsBlocked}
          onLocationSelect={(point) => send(point, 'pin')}
        />
      )}
    </>
  )
}
