/*
 * Turns an untrusted news answer into typed data and keeps cached pages in step when an item is
 * opened. Reading goes from the list to its items to their bullet points. At each level an entry
 * without its required texts is dropped, while a bad optional field only becomes null or a
 * default.
 */
import { readCount, readFields, readList, readText } from '@/core/api/read-answer'

/**
 * A kind outside this list is read as "release".
 */
export const NEWS_KINDS = ['release', 'learn', 'blog'] as const

/** One bullet point. */
export interface NewsItemEntry {
  title: string
  body: string | null
  /** Inside the panel. */
  path: string | null
  url: string | null
}

export interface NewsItem {
  id: string
  kind: (typeof NEWS_KINDS)[number]
  title: string
  body: string | null
  items: NewsItemEntry[]
  imageUrl: string | null
  videoUrl: string | null
  linkUrl: string | null
  publishedAt: string | null
  seen: boolean
}

export interface NewsList {
  /** Newest first. */
  items: NewsItem[]
  total: number
  /**
   * As sent by the server it may count items beyond this page.
   */
  unseenCount: number
}

/**
 * Gives the value back unchanged or null, never a repaired one.
 */
const matching = (pattern: RegExp, value: unknown) => (typeof value === 'string' && pattern.test(value) ? value : null)
const readSecureUrl = (value: unknown) => matching(/^https:\/\//i, value)
// A browser drops tabs and line breaks and reads "\" as "/", so these too can make a host of a path.
const readPanelPath = (value: unknown) => matching(/^\/(?![\t\n\r]*[/\\])/, value)

/**
 * Returns a list of none or one, so that flatMap drops the bad ones.
 */
function readEntry(sent: unknown): NewsItemEntry[] {
  const fields = readFields(sent)
  const title = readText(fields.title)
  if (!title) return []
  return [{ title, body: readText(fields.body), path: readPanelPath(fields.path), url: readSecureUrl(fields.url) }]
}

function readItem(sent: unknown): NewsItem[] {
  const fields = readFields(sent)
  // The id is needed to mark the item as seen, the title to show it.
  const [id, title] = [readText(fields.id), readText(fields.title)]
  if (!id || !title) return []
  return [
    {
      id,
      kind: NEWS_KINDS.find((kind) => kind === fields.kind) ?? 'release',
      title,
      body: readText(fields.body),
      items: readList(fields.items).flatMap(readEntry),
      imageUrl: readSecureUrl(fields.imageUrl),
      videoUrl: readSecureUrl(fields.videoUrl),
      linkUrl: readSecureUrl(fields.linkUrl),
      publishedAt: readText(fields.publishedAt),
      seen: fields.seen === true,
    },
  ]
}

/**
 * Counts that are missing or not numbers are taken from the items that survived: with one valid
 * item and a total of '9', the total is 1.
 */
export function readNewsList(answer: unknown): NewsList {
  const fields = readFields(answer)
  const items = readList(fields.items).flatMap(readItem)
  return {
    items,
    total: readCount(fields.total) ?? items.length,
    unseenCount: readCount(fields.unseenCount) ?? items.filter(({ seen }) => !seen).length,
  }
}

/** The same page when it does not hold the item unseen. */
export function withItemSeen(page: NewsList, newsId: string): NewsList {
  // Returning the same object for an item already seen keeps the count from falling twice: 2
  // becomes 1, and a second call leaves it at 1.
  if (!page.items.some(({ id, seen }) => id === newsId && !seen)) return page
  const items = page.items.map((item) => (item.id === newsId ? { ...item, seen: true } : item))
  // The floor matters when the server's count was already 0 although this item came unseen.
  return { ...page, items, unseenCount: Math.max(0, page.unseenCount - 1) }
}
