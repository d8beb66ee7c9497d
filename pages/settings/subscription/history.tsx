export { SubscriptionHistoryPage as default } from '@/features/billing/history/subscription-history-page'
