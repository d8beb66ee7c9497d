import { useEffect } from 'react'
import { usePath, useRouter } from '@/core/router'
import { liesUnder } from '@/core/router/resolve-page'
import { untilIdle } from '@/core/until-idle'
import { navigationItems } from '@/shell/base/navigation/navigation-items'

const SETTLED_AFTER_MS = 500
const LONGEST_IDLE_WAIT_MS = 300

/** Where the buttons of these pages lead, beside the main pages. The first that fits counts. */
const NEXT_PAGES: [page: string, next: string[]][] = [
  ['/home', ['/appointments/new']],
  ['/calendar', ['/appointments/item', '/appointments/new']],
  ['/appointments/item', ['/orders/_/complete']],
  ['/orders', ['/orders/_', '/orders/_/complete']],
  ['/customers', ['/customers/_', '/customers/new']],
  ['/tools/surveys', ['/tools/surveys/reviews']],
]

const savesData = () => (navigator as { connection?: { saveData?: boolean } }).connection?.saveData === true

/**
 * A finger gives no warning as a pointer does, so the code of the likely next pages is fetched ahead. One in each idle
 * moment: all at once they would keep a slow phone from answering the first tap.
 */
export function usePagesAhead() {
  const path = usePath()
  const { prefetch } = useRouter()
  useEffect(() => {
    if (savesData()) return
    let isLeft = false
    const next = NEXT_PAGES.find(([page]) => liesUnder(path, page))?.[1] ?? []
    const timer = setTimeout(async () => {
      for (const address of [...next, ...navigationItems.map(({ href }) => href)]) {
        await untilIdle(LONGEST_IDLE_WAIT_MS)
        if (isLeft) return
        await prefetch(address)
      }
    }, SETTLED_AFTER_MS)
    return () => {
      isLeft = true
      clearTimeout(timer)
    }
  }, [path, prefetch])
}
