/*
 * Keeps one news feed for the whole platform and, for each business, marks of what it has seen.
 * The command adds items, the first route gives a page of them joined with the caller's marks, and
 * the second route adds a mark. A mark belongs to the workspace, not to a member, so one member's
 * reading counts for all of them.
 */
import { z } from 'zod'
import { NEWS_KINDS, type NewsList } from '@/features/home/news-item'
import { ok, PLATFORM_COPY, refuse } from '../platform/answers'
import { type Area, command, route } from '../platform/route'
import { newsItems, seenMarks } from '../records/news'

const NEWS_COPY = { sampleTitle: 'نسخهٔ تازهٔ ورلا آمد' }

/**
 * Empty input publishes a sample release. The null body stands before the input, so it holds only
 * when no body was given.
 */
export const publishNewsCommand = command(
  'publish-news',
  {
    about: 'The platform publishes a news item to every business.',
    input: z.object({
      kind: z.enum(NEWS_KINDS).default('release'),
      title: z.string().min(1).max(200).default(NEWS_COPY.sampleTitle),
      body: z.string().max(5000).optional(),
    }),
  },
  ({ store, input }) =>
    store.put(newsItems, { body: null, ...input, items: [], imageUrl: null, videoUrl: null, linkUrl: null }),
)

const feedQuery = z.object({
  limit: z.coerce.number().int().min(1).max(200).default(4),
  offset: z.coerce.number().int().min(0).default(0),
})

export const newsArea: Area = {
  routes: [
    route('GET /workspaces/:workspaceId/news', { need: 'member', query: feedQuery }, ({ store, workspace, query }) => {
      const seenIds = new Set(store.list(seenMarks, { workspaceId: workspace.id }).map(({ newsId }) => newsId))
      // Turned round to put the newest item first.
      const feed = store.list(newsItems).toReversed()
      // Both counts are taken over the whole feed, not the page: with 6 items, offset 4 and limit
      // 4 give 2 items and a total of 6.
      return ok({
        items: feed.slice(query.offset, query.offset + query.limit).map(({ createdAt, updatedAt: _, ...item }) => ({
          ...item,
          publishedAt: new Date(createdAt).toISOString(),
          seen: seenIds.has(item.id),
        })),
        total: feed.length,
        unseenCount: feed.filter(({ id }) => !seenIds.has(id)).length,
      } satisfies NewsList)
    }),

    route('POST /workspaces/:workspaceId/news/:newsId/seen', { need: 'member' }, ({ store, workspace, params }) => {
      const { id: newsId } = store.get(newsItems, params.newsId) ?? refuse(404, 'NOT_FOUND', PLATFORM_COPY.notFound)
      // A second call finds the mark and adds none, so repeating it does no harm.
      if (!store.findUnique(seenMarks, newsId, workspace.id))
        store.put(seenMarks, { workspaceId: workspace.id, newsId })
      return ok()
    }),
  ],
  commands: [publishNewsCommand],
}
