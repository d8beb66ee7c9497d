import { tabStore } from '@/core/local-store'

export const IN_APP_NAV_KEY = 'vorla:in-app-nav'

let checkedLoad = false
let navigated = false
let lastPath: string | null = null

/** A reload or a step through the history keeps the tab's past; a newly opened address has none. */
function forgetAfterFreshLoad() {
  if (checkedLoad) return
  checkedLoad = true
  const [load] = (performance.getEntriesByType?.('navigation') ?? []) as PerformanceNavigationTiming[]
  if (load?.type !== 'reload' && load?.type !== 'back_forward') {
    tabStore.set(IN_APP_NAV_KEY, null)
  }
}

export function trackRoute(path: string) {
  forgetAfterFreshLoad()
  if (lastPath !== null && lastPath !== path) {
    navigated = true
    tabStore.set(IN_APP_NAV_KEY, '1')
  }
  lastPath = path
}

/** Whether this tab has moved between pages of the panel, also before a reload. */
export function hasInAppHistory(): boolean {
  forgetAfterFreshLoad()
  return navigated || tabStore.get(IN_APP_NAV_KEY) === '1'
}
