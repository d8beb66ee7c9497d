/*
 * Shows one news item on its own page, picked by the `id` in the query string from the first 50
 * items that useNews returns. The item found sets the page title, is reported as seen by an effect
 * and is drawn by Article. Without an item, the page tries the loading, error and not-found views
 * in that order.
 */
import { useEffect, useEffectEvent } from 'react'
import { Link, useQuery } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { StickyFooter, StickyFooterSpacer } from '@/kit/chrome/sticky-footer'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { Skeleton } from '@/kit/feedback/skeleton'
import { usePageHeader } from '@/shell/base/page-header-store'
import type { NewsItem } from '../news-item'
import { useMarkNewsSeen, useNews } from '../use-news'
import { NEWS_COPY, NEWS_HREF, NEWS_KIND_LABEL, NEWS_TITLE } from './news-copy'
import { NewsContent, NewsLinkButton } from './news-pieces'
import { relativeTimeFa } from './relative-time-fa'

/** The server has no address for one item, so it is looked for among the newest. */
const SEARCHED = 50

function Article({ item }: { item: NewsItem }) {
  // An empty age text is filtered out below, so no separator is left hanging after the kind.
  const facts = [NEWS_KIND_LABEL[item.kind], relativeTimeFa(item.publishedAt)]
  return (
    <article className="flex flex-col gap-4">
      <header>
        <h2 className="text-title-1">{item.title}</h2>
        <p className="text-caption text-ink-3">{facts.filter(Boolean).join(' · ')}</p>
      </header>
      <NewsContent item={item} />
      {item.linkUrl && (
        <>
          <StickyFooterSpacer />
          <StickyFooter>
            <NewsLinkButton href={item.linkUrl} kind={item.kind} size="lg" />
          </StickyFooter>
        </>
      )}
    </article>
  )
}

export function NewsItemPage() {
  const workspaceId = useWorkspaceId()
  const id = useQuery().get('id')
  const { data, error, isLoading, mutate } = useNews(workspaceId, { limit: SEARCHED, strict: true })
  // A missing `id` is null and matches nothing, so it ends in the not-found view, as does an item
  // beyond the searched ones.
  const item = data?.items.find((candidate) => candidate.id === id)
  usePageHeader({ title: item?.title ?? NEWS_TITLE })

  // The effect event calls the latest marking function, so the effect can depend on the id alone
  // and does not run again when that function changes.
  const markSeen = useEffectEvent(useMarkNewsSeen(workspaceId))
  // The effect depends on an id and not on the item object, so a refreshed copy of the same unseen
  // item does not report it twice.
  const unseenId = item?.seen === false ? item.id : null
  useEffect(() => {
    if (unseenId) markSeen(unseenId)
  }, [unseenId])

  // Tested before the error, so a failed refresh leaves an already loaded article on screen.
  if (item) return <Article item={item} />
  if (isLoading) {
    return (
      <div role="status" aria-label={NEWS_COPY.loadingItem} className="flex flex-col gap-4">
        <Skeleton className="aspect-video rounded-xl" />
        <Skeleton className="h-6 w-2/3" />
        <Skeleton className="h-20" />
      </div>
    )
  }
  if (error && !data) {
    return <ErrorState title={NEWS_COPY.itemFailed} body={NEWS_COPY.checkNetwork} onRetry={() => mutate()} />
  }
  return (
    <AppEmptyState
      title={NEWS_COPY.notFound}
      description={NEWS_COPY.notFoundHint}
      action={
        <Button asChild variant="neutral">
          <Link href={NEWS_HREF}>{NEWS_TITLE}</Link>
        </Button>
      }
    />
  )
}
