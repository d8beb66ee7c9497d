export const IN_APP_NAV_KEY = 'vorla:in-app-nav'

let checkedLoad = false
let navigated = false
let lastPath: string | null = null

function withStorage<Result>(use: (storage: Storage) => Result) {
  try {
    return use(window.sessionStorage)
  } catch {
    return undefined
  }
}

/** A reload or a step through the history keeps the tab's past; a newly opened address has none. */
function forgetAfterFreshLoad() {
  if (checkedLoad) return
  checkedLoad = true
  const [load] = (performance.getEntriesByType?.('navigation') ?? []) as PerformanceNavigationTiming[]
  if (load?.type !== 'reload' && load?.type !== 'back_forward') {
    withStorage((storage) => storage.removeItem(IN_APP_NAV_KEY))
  }
}

export function trackRoute(path: string) {
  forgetAfterFreshLoad()
  if (lastPath !== null && lastPath !== path) {
    navigated = true
    withStorage((storage) => storage.setItem(IN_APP_NAV_KEY, '1'))
  }
  lastPath = path
}

/** Whether this tab has moved between pages of the panel, also before a reload. */
export function hasInAppHistory(): boolean {
  forgetAfterFreshLoad()
  return navigated || withStorage((storage) => storage.getItem(IN_APP_NAV_KEY)) === '1'
}
