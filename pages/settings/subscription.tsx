export { SubscriptionPage as default } from '@/features/billing/current/subscription-page'
