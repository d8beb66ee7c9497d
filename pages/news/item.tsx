export { NewsItemPage as default } from '@/features/home/news/news-item-page'
