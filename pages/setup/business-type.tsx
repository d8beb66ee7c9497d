export { BusinessTypeSetupPage as default } from '@/features/onboarding/business-type/business-type-setup-page'
