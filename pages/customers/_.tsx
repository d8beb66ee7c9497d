import { CustomerProfileScreen } from '@/features/customers/profile/customer-profile-screen'

export default CustomerProfileScreen
