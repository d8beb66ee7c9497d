import { createPublishedValue } from '@/shell/base/published-value'

export interface NewsFeed {
  /** Newest first. */
  items: { title: string }[]
  unseenCount: number
}

const feeds = createPublishedValue<NewsFeed>()

export const publishNews = feeds.publish

export function useNews(workspaceId?: string | null, { limit = 4 } = {}) {
  const feed = feeds.useValue(workspaceId)
  return { data: feed && { ...feed, items: feed.items.slice(0, limit) } }
}
