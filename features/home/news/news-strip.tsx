/*
 * Shows up to four news items as a swipeable row and opens a tapped one through useNewsDrawer. The
 * drawer is mounted once a pointer enters the row or an item is opened, and isReachedFor never
 * goes back to false, so it stays mounted after closing. While there is no news the strip renders
 * nothing.
 */
import { useState } from 'react'
import { lazyPart } from '@/core/lazy-part'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { cn } from '@/kit/foundation/cn'
import { SectionHeader } from '@/kit/lists/section-header'
import type { NewsItem } from '../news-item'
import { SWIPE_ROW_CLASSES } from '../swipe-row'
import { useNews } from '../use-news'
import { NEWS_TITLE } from './news-copy'
import { NewsArt, NewsMeta } from './news-pieces'
import { useNewsDrawer } from './use-news-drawer'

// The code of the sheets is no part of the day's first view.
const NewsDrawer = lazyPart(() => import('./news-drawer').then((code) => code.NewsDrawer))

interface NewsCardProps {
  item: NewsItem
  onOpen: (item: NewsItem) => void
  className?: string
}

/**
 * The art lies at a negative z-index, so the card needs the `isolate` class that NewsStrip passes;
 * without it the picture could slip behind backgrounds outside the card.
 */
function NewsCard({ item, onOpen, className }: NewsCardProps) {
  return (
    <button
      type="button"
      onClick={() => onOpen(item)}
      className={cn('pressable focus-inset flex min-w-0 flex-col rounded-xl text-start', className)}
    >
      <NewsArt item={item} className="-z-10 mb-2 w-full" />
      <NewsMeta item={item} />
      <span className="w-full truncate font-semibold text-body">{item.title}</span>
    </button>
  )
}

export function NewsStrip() {
  const workspaceId = useWorkspaceId()
  const { data: news } = useNews(workspaceId, { limit: 4 })
  const { item: opened, open, onOpenChange } = useNewsDrawer(workspaceId)
  const [isReachedFor, setReachedFor] = useState(false)
  // Covers an item opened without a pointer, as by keyboard. React allows setting state during
  // render when guarded like this; without the second condition it would loop.
  if (opened && !isReachedFor) setReachedFor(true)
  // Must stay below the hooks, whose order may not change between renders.
  if (!news?.items.length) return null

  return (
    <section aria-label={NEWS_TITLE} className="flex flex-col gap-2">
      <SectionHeader title={NEWS_TITLE} />
      <div className={SWIPE_ROW_CLASSES} onPointerEnter={() => setReachedFor(true)}>
        {news.items.map((item) => (
          <NewsCard
            key={item.id}
            item={item}
            onOpen={open}
            className="isolate w-[72%] shrink-0 snap-start md:w-[45%]"
          />
        ))}
      </div>
      {isReachedFor && <NewsDrawer item={opened} onOpenChange={onOpenChange} />}
    </section>
  )
}
