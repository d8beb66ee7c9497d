/*
 * Gathers the Persian wording of the news pages. Title and address come from the navigation
 * catalog, so the menu entry and the page cannot drift apart.
 */
import { NEWS_PAGE } from '@/shell/base/navigation/catalog'
import type { NewsItem } from '../news-item'

export const { label: NEWS_TITLE, href: NEWS_HREF } = NEWS_PAGE

/**
 * A record over the kinds makes the type check fail when a new kind lacks a label.
 */
type ByKind = Record<NewsItem['kind'], string>

export const NEWS_KIND_LABEL: ByKind = { release: 'نسخهٔ جدید', learn: 'آموزش', blog: 'وبلاگ' }
export const NEWS_LINK_LABEL: ByKind = { release: 'بیشتر بخوانید', learn: 'دیدن آموزش', blog: 'خواندن در وبلاگ' }

export const NEWS_COPY = {
  unseen: 'جدید',
  feedFailed: 'خبرها خوانده نشد',
  restFailed: 'ادامهٔ خبرها خوانده نشد',
  itemFailed: 'خبر خوانده نشد',
  checkNetwork: 'اینترنت را بررسی کنید و دوباره امتحان کنید.',
  empty: 'هنوز خبری نیست',
  emptyHint: 'نسخه‌های تازه و آموزش‌های ورلا اینجا می‌آیند.',
  more: 'بیشتر',
  loadingItem: 'در حال بارگذاری خبر…',
  notFound: 'این خبر پیدا نشد',
  notFoundHint: 'شاید قدیمی شده باشد.',
}
