/*
 * Lists the workspace's news in pages of 12 and opens a chosen item through useNewsDrawer. Feed
 * fetches the first page to settle loading, failure and emptiness for the whole list, and keeps
 * the offsets of the pages asked for so far. Each offset gets a NewsPageSection that fetches its
 * own page and shows its own error. A tap goes up through onOpen to the hook, whose item is handed
 * to the single NewsDrawer.
 */
import { Newspaper } from 'lucide-react'
import { useState } from 'react'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { Skeleton } from '@/kit/feedback/skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { PageHeader } from '@/shell/base/page-header'
import type { NewsItem } from '../news-item'
import { useNews } from '../use-news'
import { NEWS_COPY, NEWS_TITLE } from './news-copy'
import { NewsDrawer } from './news-drawer'
import { NewsArt, NewsMeta } from './news-pieces'
import { useNewsDrawer } from './use-news-drawer'

const PAGE_SIZE = 12

/**
 * Feed leaves the offset out and the first section passes 0, so both ask for the first page with
 * equal options.
 */
const useNewsPage = (workspaceId: string | null, offset = 0) =>
  useNews(workspaceId, { limit: PAGE_SIZE, offset, strict: true })

const Waiting = () => <Skeleton className="h-20 rounded-card" />

interface FeedProps {
  workspaceId: string | null
  onOpen: (item: NewsItem) => void
}

function NewsPageSection({ workspaceId, offset, onOpen }: FeedProps & { offset: number }) {
  const { data, error, isLoading, mutate } = useNewsPage(workspaceId, offset)
  if (isLoading) return <Waiting />
  // Replaces this page alone; the pages around it stay, and the retry calls this page's own
  // mutate.
  if (error && !data) return <ErrorState title={NEWS_COPY.restFailed} onRetry={() => mutate()} />

  return (
    <ListGroup aria-label={NEWS_TITLE}>
      {data?.items.map((item) => (
        <ListRow
          key={item.id}
          asChild
          size="avatar"
          dividerInset="none"
          leading={<NewsArt item={item} className="w-24 rounded-lg" />}
          title={item.title}
          description={<NewsMeta item={item} />}
        >
          <button type="button" onClick={() => onOpen(item)} />
        </ListRow>
      ))}
    </ListGroup>
  )
}

function Feed({ workspaceId, onOpen }: FeedProps) {
  // Each press of the button adds one offset: [0] becomes [0, 12], then [0, 12, 24].
  const [offsets, setOffsets] = useState([0])
  const { data: first, error, isLoading, mutate } = useNewsPage(workspaceId)
  // Both the start of the next page and the number of places already covered. With two pages it is
  // 24, so a total of 25 still offers the button and a total of 24 does not.
  const nextOffset = offsets.length * PAGE_SIZE

  if (isLoading) return [1, 2, 3].map((place) => <Waiting key={place} />)
  if (error && !first) {
    return <ErrorState title={NEWS_COPY.feedFailed} body={NEWS_COPY.checkNetwork} onRetry={() => mutate()} />
  }
  // Absent data and an empty first page are treated alike, and below this line `first` is known to
  // exist, which the comparison with its total needs.
  if (!first?.items.length) {
    return <AppEmptyState icon={Newspaper} title={NEWS_COPY.empty} description={NEWS_COPY.emptyHint} />
  }
  return (
    <>
      {offsets.map((offset) => (
        <NewsPageSection key={offset} workspaceId={workspaceId} offset={offset} onOpen={onOpen} />
      ))}
      {nextOffset < first.total && (
        <Button
          type="button"
          variant="neutral"
          className="self-center"
          onClick={() => setOffsets([...offsets, nextOffset])}
        >
          {NEWS_COPY.more}
        </Button>
      )}
    </>
  )
}

export function NewsPage() {
  const workspaceId = useWorkspaceId()
  const { item, open, onOpenChange } = useNewsDrawer(workspaceId)
  return (
    <div className="flex flex-col gap-3">
      <PageHeader title={NEWS_TITLE} />
      <Feed workspaceId={workspaceId} onOpen={open} />
      <NewsDrawer item={item} onOpenChange={onOpenChange} />
    </div>
  )
}
