export { WalletPage as default } from '@/features/billing/wallet/wallet-page'
