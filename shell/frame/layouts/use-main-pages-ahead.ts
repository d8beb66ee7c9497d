import { useEffect } from 'react'
import { useRouter } from '@/core/router'
import { navigationItems } from '@/shell/base/navigation/navigation-items'

const SETTLED_AFTER_MS = 500

const savesData = () => (navigator as { connection?: { saveData?: boolean } }).connection?.saveData === true

/** A finger gives no warning as a pointer does, so the code of the main pages is fetched ahead. */
export function useMainPagesAhead() {
  const { prefetch } = useRouter()
  useEffect(() => {
    if (savesData()) return
    const timer = setTimeout(() => {
      for (const { href } of navigationItems) prefetch(href)
    }, SETTLED_AFTER_MS)
    return () => clearTimeout(timer)
  }, [prefetch])
}
