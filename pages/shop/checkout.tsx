export { SubscriptionCheckoutPage as default } from '@/features/billing/checkout/subscription-checkout-page'
