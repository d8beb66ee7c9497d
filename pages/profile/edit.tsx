/*
 * Default-exports the profile edit page, which the account feature owns.
 */
import { ProfileEditPage } from '@/features/account/profile/profile-edit-page'

export default ProfileEditPage
