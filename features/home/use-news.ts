import useSWR, { type Arguments, unstable_serialize, useSWRConfig } from 'swr'
import { statusOf } from '@/core/errors/app-error'
import { readAgainOnReturn } from '@/core/read-again'
import { newsApi } from './news-api'
import { type NewsList, withItemSeen } from './news-item'

export const NEWS_FETCH_OPTIONS = readAgainOnReturn()

export const isNewsKeyOf = (workspaceId: string) => (key: unknown) =>
  Array.isArray(key) && key[0] === 'news' && key[1] === workspaceId

/** A failure is no news. Only `strict` makes an error of it, and never of a 404. */
export function useNews(workspaceId?: string | null, { limit = 4, offset = 0, strict = false } = {}) {
  return useSWR(
    workspaceId ? (['news', workspaceId, limit, offset] as const) : null,
    ([, id]) =>
      newsApi.list(id, { limit, offset }).catch((error) => {
        if (strict && statusOf(error) !== 404) throw error
        return null
      }),
    NEWS_FETCH_OPTIONS,
  )
}

/** Every cached page shows the item as seen at once; the server is told in the background. */
export function useMarkNewsSeen(workspaceId?: string | null) {
  const { mutate, cache } = useSWRConfig()
  return (newsId: string) => {
    if (!workspaceId) return
    const isNewsKey = isNewsKeyOf(workspaceId)
    // SWR would drop the answer of a page that is being read for the first time, and not ask again.
    const isRead = (key: Arguments) => isNewsKey(key) && cache.get(unstable_serialize(key))?.data !== undefined
    void mutate<NewsList | null>(isRead, (page) => page && withItemSeen(page, newsId), { revalidate: false })
    newsApi.markSeen(workspaceId, newsId).catch(() => {})
  }
}
