import { isNativeApp } from '@/core/app-info'
import { toPersianDigits } from '@/core/digits'
import { type SignOutReason, useAuthStore } from '@/core/session/auth-store'
import { useOfflineStore } from './offline-store'

/** What a sign-out would delete from the phone, with the texts of the question before it. */
export function useUnsentWork() {
  const count = useOfflineStore(({ items }) => items.length)
  return {
    hasUnsentWork: count > 0,
    question: {
      title: 'تغییرهای فرستاده‌نشده پاک شوند؟',
      description: `${toPersianDigits(count)} تغییر هنوز به سرور نرسیده است. اگر خارج شوید، از این گوشی پاک می‌شود.`,
      confirmLabel: 'خروج و پاک کردن',
    },
  }
}

/** For a sign-out that asks nobody first: it deletes nothing that still waits, which the next sign-in then finds. */
export async function unaskedSignOut(): Promise<SignOutReason> {
  const accountId = useAuthStore.getState().account?.id
  if (!isNativeApp() || !accountId) return 'chosen'
  const { countWaiting } = await import('./offline-engine')
  const mayWait = await countWaiting(accountId).catch(() => true)
  return mayWait ? 'ended' : 'chosen'
}
