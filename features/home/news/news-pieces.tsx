/*
 * Draws the pieces from which the news views are built: the picture, the line of kind and age, the
 * full content and the outgoing link. NewsContent uses NewsArt when an item has no video, and
 * NewsArt uses SeededArt when it has no picture, so an item without media still gets a visual.
 */
import { ArrowUpRight, Play } from 'lucide-react'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { SeededArt } from '@/kit/art/seeded-art'
import { cn } from '@/kit/foundation/cn'
import type { NewsItem } from '../news-item'
import { NEWS_COPY, NEWS_KIND_LABEL, NEWS_LINK_LABEL } from './news-copy'
import { relativeTimeFa } from './relative-time-fa'

interface ItemProps {
  item: NewsItem
  className?: string
}

/**
 * A video item only gets a play mark here; the player itself is in NewsContent. The seed is the
 * item's id, so different views of one item pass the same seed.
 */
export function NewsArt({ item, className }: ItemProps) {
  return (
    <span className={cn('relative block aspect-2/1 shrink-0 overflow-hidden rounded-xl bg-sunken', className)}>
      {item.imageUrl ? (
        <img src={item.imageUrl} alt="" loading="lazy" className="absolute size-full object-cover" />
      ) : (
        <SeededArt seed={item.id} palette={item.kind} className="absolute size-full" />
      )}
      {item.videoUrl && (
        <span aria-hidden className="absolute inset-0 m-auto grid size-10 place-items-center rounded-full bg-black/45">
          <Play className="size-4 text-white" />
        </span>
      )}
    </span>
  )
}

/**
 * Leaving out `now` passes undefined on, and relativeTimeFa then takes the current time. An empty
 * age hides the dot along with the text.
 */
export function NewsMeta({ item, now }: { item: NewsItem; now?: number }) {
  const age = relativeTimeFa(item.publishedAt, now)
  return (
    <span className="flex min-w-0 items-center gap-1.5 text-caption text-ink-3">
      <span className="shrink-0">{NEWS_KIND_LABEL[item.kind]}</span>
      {age && (
        <>
          <span aria-hidden className="size-[3px] shrink-0 rounded-full bg-current" />
          <span className="truncate">{age}</span>
        </>
      )}
      {!item.seen && (
        <span className="relative size-[7px] shrink-0 rounded-full bg-brand">
          <span className="sr-only">{NEWS_COPY.unseen}</span>
        </span>
      )}
    </span>
  )
}

/** Picture or video, text and bullets. */
export function NewsContent({ item }: ItemProps) {
  // With preload="none" the browser is asked to fetch no video before playback starts. Bullets
  // carry no id, so their place is the key, and whitespace-pre-line keeps the line breaks of the
  // body.
  return (
    <>
      {item.videoUrl ? (
        <video src={item.videoUrl} controls playsInline preload="none" className="aspect-video rounded-xl bg-black">
          <track kind="captions" />
        </video>
      ) : (
        <NewsArt item={item} />
      )}
      {item.body && <p className="whitespace-pre-line text-body">{item.body}</p>}
      {item.items.length > 0 && (
        <ul className="divide-y divide-line">
          {[...item.items.entries()].map(([place, { title, body }]) => (
            <li key={place} className="py-3">
              <p className="font-semibold text-body">{title}</p>
              {body && <p className="text-body-sm text-ink-2">{body}</p>}
            </li>
          ))}
        </ul>
      )}
    </>
  )
}

export function NewsLinkButton({
  href,
  kind,
  size,
}: { href: string } & Pick<NewsItem, 'kind'> & Pick<ButtonProps, 'size'>) {
  // The anchor is the real element inside the button, so it behaves as a link. It opens a new tab,
  // and rel keeps that page from getting a handle on this window or the referrer.
  return (
    <Button asChild variant="neutral" size={size}>
      <a href={href} target="_blank" rel="noopener noreferrer">
        {NEWS_LINK_LABEL[kind]}
        <ArrowUpRight aria-hidden data-icon="inline-end" className="rtl:-scale-x-100" />
      </a>
    </Button>
  )
}
