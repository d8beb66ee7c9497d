// Which of the last reply's requests the dock asks: one at a time, by priority.
import type { CtaButton } from '../model/cta-part'
import type { DeviceSetupPart } from '../model/device-setup-part'
import type { LocationRequestPart } from '../model/location-request'
import type { QuestionsPart } from '../model/message-parts'
import type { PhotoRequestPart } from '../model/photo-request'

export interface ReadyCta {
  ctaId: string
  button: CtaButton
}

/**
 * A field that is missing and one that is null mean the same: nothing of that kind is asked.
 */
export interface OfferedParts {
  locationPart?: LocationRequestPart | null
  /**
   * Skipping is remembered by id, so a later request with another id opens the dock again.
   */
  skippedLocationId?: string | null
  deviceSetupPart?: DeviceSetupPart | null
  photoPart?: PhotoRequestPart | null
  questionPart?: QuestionsPart | null
  skippedPartId?: string | null
  readyCta?: ReadyCta | null
}

export type OpenDock =
  | { kind: 'location'; part: LocationRequestPart }
  | { kind: 'app'; part: DeviceSetupPart }
  | { kind: 'photo'; part: PhotoRequestPart }
  | { kind: 'question'; part: QuestionsPart }
  | { kind: 'ready'; part: { id: string; button: CtaButton } }

/**
 * The order of the checks is the priority, and the first match wins. With a skipped location, a
 * photo request and a question all present, the photo is asked. Device setup and photo requests
 * have no skipped id here, so they hold back whatever follows until they are no longer offered.
 */
export function openDockOf(offered: OfferedParts): OpenDock | null {
  const { locationPart, deviceSetupPart, photoPart, questionPart, readyCta } = offered
  if (locationPart && locationPart.id !== offered.skippedLocationId) return { kind: 'location', part: locationPart }
  if (deviceSetupPart) return { kind: 'app', part: deviceSetupPart }
  if (photoPart) return { kind: 'photo', part: photoPart }
  if (questionPart && questionPart.id !== offered.skippedPartId) return { kind: 'question', part: questionPart }
  // The button comes last, and its `ctaId` is passed on as the part's `id`.
  return readyCta ? { kind: 'ready', part: { id: readyCta.ctaId, button: readyCta.button } } : null
}
