/*
 * Draws what the owner has sent besides text: a picture, or a place on a small map with its
 * address and how it was found. Both are plain figures with a hidden caption text for screen
 * readers.
 */
import { lazyPart } from '@/core/lazy-part'
import type { ChatTurn } from '../../model/chat-turn'
import { accuracyLabel, coordinatesLabel } from '../../model/location-labels'
import type { MessageLocation } from '../../model/location-request'
import { THREAD_COPY } from '../thread-copy'

/**
 * The map's code is imported on demand, so a thread without a sent location need not load it.
 */
const StaticMapView = lazyPart(async () => (await import('@/features/map/static-map-view')).StaticMapView)

/**
 * The ratio reserves the picture's room before it loads, as in 1200 / 1600; a missing or zero side
 * gives 3 / 4.
 */
export function SentImageFigure({ image: { thumbnail, width, height } }: { image: NonNullable<ChatTurn['image']> }) {
  return (
    <figure className="w-40 overflow-hidden rounded-xl border bg-sunken">
      {thumbnail ? (
        <img
          src={thumbnail}
          alt={THREAD_COPY.sentImage}
          style={{ aspectRatio: width && height ? `${width} / ${height}` : '3 / 4' }}
          className="max-h-56 w-full object-cover"
        />
      ) : (
        <div className="grid h-24 place-items-center text-caption text-ink-2">{THREAD_COPY.sentImageMissing}</div>
      )}
      <figcaption className="sr-only">{THREAD_COPY.sentImageCaption}</figcaption>
    </figure>
  )
}

/**
 * A pin shows no accuracy even if one is given. For other sources the type check lets an accuracy
 * of 0 through, which a plain truth test would drop.
 */
function sourceLine({ source, accuracyM }: MessageLocation) {
  if (source === 'pin') return THREAD_COPY.byPin
  return typeof accuracyM === 'number' ? `${THREAD_COPY.byGps} · ${accuracyLabel(accuracyM)}` : THREAD_COPY.byGps
}

export function SentLocationFigure({ location }: { location: MessageLocation }) {
  const { latitude, longitude, addressFa } = location
  return (
    <figure className="w-48 overflow-hidden rounded-xl border bg-surface">
      {/* The map cancels wheel and touch; the thread must scroll over it all the same. */}
      <div className="pointer-events-none h-28 bg-sunken">
        <StaticMapView latitude={latitude} longitude={longitude} height={112} className="rounded-none border-0" />
      </div>
      <figcaption className="px-3 py-2 text-caption">
        <span className="sr-only">{THREAD_COPY.sentLocation(coordinatesLabel(location))}</span>
        {addressFa && <p>{addressFa}</p>}
        <p className="text-ink-2 text-micro">{sourceLine(location)}</p>
      </figcaption>
    </figure>
  )
}
