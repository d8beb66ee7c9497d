/*
 * Opens a chosen news item in a drawer if it is short and has no video, and on its own page
 * otherwise.
 */
import { useState } from 'react'
import { useRouter } from '@/core/router'
import { trackEvent } from '@/core/telemetry/session-recording'
import type { NewsItem } from '../news-item'
import { useMarkNewsSeen } from '../use-news'
import { NEWS_HREF } from './news-copy'

const MOST_BULLETS = 4
const LONGEST_BODY = 400

/**
 * The limits are inclusive, and a missing body counts as length 0.
 */
const fitsDrawer = ({ videoUrl, items, body }: NewsItem) =>
  !videoUrl && items.length <= MOST_BULLETS && (body?.length ?? 0) <= LONGEST_BODY

export function useNewsDrawer(workspaceId: string | null) {
  const router = useRouter()
  const markSeen = useMarkNewsSeen(workspaceId)
  const [item, setItem] = useState<NewsItem | null>(null)

  function open(chosen: NewsItem) {
    trackEvent(`news_open_${chosen.kind}`)
    if (!chosen.seen) markSeen(chosen.id)
    if (fitsDrawer(chosen)) setItem(chosen)
    else router.push(`${NEWS_HREF}/item?id=${encodeURIComponent(chosen.id)}`)
  }

  // Only closing is handled here, because opening needs an item and goes through `open`.
  return { item, open, onOpenChange: (isOpen: boolean) => void (isOpen || setItem(null)) }
}
