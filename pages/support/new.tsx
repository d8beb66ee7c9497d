export { NewSupportRequestPage as default } from '@/features/support/new/new-support-request-page'
