export { ShopPage as default } from '@/features/billing/shop/shop-page'
