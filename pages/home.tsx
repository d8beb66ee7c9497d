export { HomePage as default } from '@/features/home/screen/home-page'
