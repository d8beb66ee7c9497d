export { WalletTopUpPage as default } from '@/features/billing/wallet/wallet-top-up-page'
