import { isNativeApp } from '@/core/app-info'
import { toPersianDigits } from '@/core/digits'
import { type SignOutReason, useAuthStore } from '@/core/session/auth-store'

const questionAbout = (count: number) => ({
  title: 'تغییرهای فرستاده‌نشده پاک شوند؟',
  description: `${toPersianDigits(count)} تغییر هنوز به سرور نرسیده است. اگر خارج شوید، از این گوشی پاک می‌شود.`,
  confirmLabel: 'خروج و پاک کردن',
})

export interface UnsentWork {
  /** What has to be asked before the sign-out, which deletes it. */
  question?: ReturnType<typeof questionAbout>
  /** For the sign-out: what could not be counted is not deleted. */
  reason: SignOutReason
}

/** Read it at the tap. It asks the phone's file, since the store is empty while no business is open. */
export async function readUnsentWork(): Promise<UnsentWork> {
  const accountId = useAuthStore.getState().account?.id
  if (!isNativeApp() || !accountId) return { reason: 'chosen' }
  try {
    const { countWaiting } = await import('./offline-engine')
    const count = await countWaiting(accountId)
    return { reason: 'chosen', ...(count > 0 && { question: questionAbout(count) }) }
  } catch {
    return { reason: 'ended' }
  }
}

/** For a sign-out that asks nobody first: it deletes nothing that still waits, which the next sign-in then finds. */
export async function unaskedSignOut(): Promise<SignOutReason> {
  const { question, reason } = await readUnsentWork()
  return question ? 'ended' : reason
}
