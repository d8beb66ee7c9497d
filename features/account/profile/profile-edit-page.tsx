/*
 * Shows the profile form once the store holds an account and a skeleton until then, so the form
 * can take its first values from a real account.
 */
import { useAuthStore } from '@/core/session/auth-store'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { getSettingsRow } from '@/shell/base/navigation/catalog'
import { PageHeader } from '@/shell/base/page-header'
import { ProfileForm } from './profile-form'

export function ProfileEditPage() {
  const account = useAuthStore((state) => state.account)
  return (
    <div className="flex flex-col gap-6">
      <PageHeader title={getSettingsRow('profile').label} />
      {account ? <ProfileForm account={account} /> : <FormSkeleton />}
    </div>
  )
}
