import { toPersianDigits } from '@/core/digits'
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
