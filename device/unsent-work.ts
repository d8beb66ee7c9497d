import { isNativeApp } from '@/core/app-info'
import { toPersianDigits } from '@/core/digits'
import { localStore, parseStoredState } from '@/core/local-store'
import { useAuthStore } from '@/core/session/auth-store'
import type { SignOutReason } from '@/core/session/sign-out'
import { UNSAVED_NOTES_KEY } from '@/core/session/storage-keys'
import { within } from '@/core/within'

/** The phone may never answer. */
const LONGEST_COUNT_MS = 3000

const questionAbout = (count: number | null) => ({
  title: 'تغییرهای فرستاده‌نشده پاک شوند؟',
  description:
    count === null
      ? 'معلوم نشد که همهٔ تغییرها به سرور رسیده یا نه. اگر خارج شوید، آنچه مانده از این گوشی پاک می‌شود.'
      : `${toPersianDigits(count)} تغییر هنوز به سرور نرسیده است. اگر خارج شوید، از این گوشی پاک می‌شود.`,
  confirmLabel: 'خروج و پاک کردن',
})

export type SignOutQuestion = ReturnType<typeof questionAbout>

/** What a sign-out asks before it deletes the phone's file. One that cannot be read would be in the way for good. */
export async function questionBeforeSignOut(): Promise<SignOutQuestion | null> {
  const accountId = useAuthStore.getState().account?.id
  if (!isNativeApp() || !accountId) return null
  // The store is empty while no business is open.
  const counting = import('./offline-engine').then((engine) => engine.countWaiting(accountId))
  const count = await within(LONGEST_COUNT_MS, counting).catch(() => null)
  const notes = Object.keys(parseStoredState(localStore.get(UNSAVED_NOTES_KEY))?.state ?? {})
  const total = count === null ? null : count + notes.filter((key) => key.startsWith(accountId)).length
  return total === 0 ? null : questionAbout(total)
}

/** For a sign-out that asks nobody first: it deletes nothing that still waits, which the next sign-in then finds. */
export const unaskedSignOut = async (): Promise<SignOutReason> => ((await questionBeforeSignOut()) ? 'ended' : 'chosen')
