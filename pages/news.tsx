export { NewsPage as default } from '@/features/home/news/news-page'
