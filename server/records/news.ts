/*
 * Declares the news items and, apart from them, the marks of which workspace has seen which.
 */
import type { NewsItem } from '@/features/home/news-item'
import { defineKind } from '../platform/store'

/** Published to every workspace. */
export const newsItems = defineKind<Omit<NewsItem, 'id' | 'publishedAt' | 'seen'>>('news')

/**
 * An item is shared by all workspaces, so what one of them has seen cannot be stored on it.
 */
export const seenMarks = defineKind<{ workspaceId: string; newsId: string }>('newsSeen', {
  unique: ({ newsId }) => newsId,
})
