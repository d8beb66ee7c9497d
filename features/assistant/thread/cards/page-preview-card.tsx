/*
 * Previews a booking page inside an answer: picture, title, services, and buttons to open the page
 * or copy its link. The optional parts appear only when the data has them, and a missing or broken
 * picture gives way to a tile with the title's first character. Opening and copying use the full
 * url, while displayUrl is only shown.
 */
import { CheckIcon, CopyIcon, MapPinIcon, XIcon } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import type { PagePreviewPart } from '../../model/message-parts'
import { NewTabLink } from '../new-tab-link'
import { CARD_COPY } from '../thread-copy'
import { PartCard } from './part-card'
import { useCopyFeedback } from './use-copy-feedback'

/**
 * Keyed by the states of useCopyFeedback. The same state also picks the button's text, so a
 * further state would need an entry here and in CARD_COPY.copyBookingLink.
 */
const COPY_ICONS = { idle: CopyIcon, copied: CheckIcon, failed: XIcon }

/**
 * Hidden from screen readers, since the heading below already gives the title.
 */
function InitialTile({ title }: { title: string }) {
  // Destructuring a string goes by code point, so a character made of two UTF-16 units is not cut
  // in half as title[0] would do. A title of nothing but spaces trims to an empty string, yields
  // no element and falls back to the dot.
  const [initial = '·'] = title.trim()
  return (
    <div aria-hidden className="grid size-full place-items-center bg-sunken">
      <span className="grid size-14 place-items-center rounded-xl bg-surface text-title-1 shadow-card">{initial}</span>
    </div>
  )
}

export function PagePreviewCard({ preview }: { preview: PagePreviewPart }) {
  const { url, displayUrl, title, tagline, city, imageUrl, services, moreServices } = preview
  // Starts false so that the picture is tried first; its error event then swaps in the tile, which
  // fills the same frame.
  const [hasImageFailed, setImageFailed] = useState(false)
  // The new text stands in a polite live region inside the button, so the outcome is read out
  // without a toast.
  const { state, copy } = useCopyFeedback(url)
  const CopyStateIcon = COPY_ICONS[state]

  return (
    <PartCard aria-label={CARD_COPY.previewOf(title)}>
      <div className="-mx-4 -mt-4 aspect-16/7 overflow-hidden">
        {imageUrl && !hasImageFailed ? (
          <img src={imageUrl} alt="" onError={() => setImageFailed(true)} className="size-full object-cover" />
        ) : (
          <InitialTile title={title} />
        )}
      </div>
      <div>
        <h2 className="truncate text-headline">
          <bdi>{title}</bdi>
        </h2>
        {tagline && <p className="line-clamp-2 text-body-sm text-ink-2">{tagline}</p>}
        {city && (
          <p className="mt-1 flex items-center gap-1 text-caption text-ink-2">
            <MapPinIcon aria-hidden className="size-4" />
            {city}
          </p>
        )}
      </div>
      {services.length > 0 && (
        <ul aria-label={CARD_COPY.services} className="divide-y border-t *:py-2 *:last:pb-0">
          {services.map(({ name, durationFa, priceFa }) => (
            <li key={`${name} ${durationFa} ${priceFa}`} className="flex items-baseline justify-between gap-3">
              <bdi className="truncate font-medium text-body-sm">{name}</bdi>
              <span className="shrink-0 text-caption text-ink-2">{`${durationFa} · ${priceFa}`}</span>
            </li>
          ))}
          {moreServices > 0 && <li className="text-caption text-ink-2">{CARD_COPY.moreServices(moreServices)}</li>}
        </ul>
      )}
      <div className="flex gap-2">
        <Button asChild variant="tonal" className="flex-1">
          <NewTabLink href={url}>{CARD_COPY.viewPage}</NewTabLink>
        </Button>
        <Button type="button" variant="neutral" size="icon" title={CARD_COPY.copyBookingLink[state]} onClick={copy}>
          <CopyStateIcon aria-hidden />
          <span aria-live="polite" className="sr-only">
            {CARD_COPY.copyBookingLink[state]}
          </span>
        </Button>
      </div>
      <p dir="ltr" className="-my-1 truncate text-center text-caption text-ink-2">
        {displayUrl}
      </p>
    </PartCard>
  )
}
