import { createStore } from 'zustand'
import { DAY_MS, HOUR_MS } from '@/core/dates/jalali'
import { readInstant } from '@/core/dates/tehran'
import { latest } from '@/core/latest'
import type { PagePreviewToken } from '../../workspace-online'
import { workspaceOnlineApi } from '../../workspace-online-api'
import { PREVIEW_COPY } from '../theme-copy'

interface PreviewTokenState {
  entry: (PagePreviewToken & { expiresAtLocal: number }) | null
  error: string | null
  reloads: number
}

const REFRESH_AHEAD_MS = 300_000
const MIN_REFRESH_DELAY_MS = 60_000
/** A server that hands out only short-lived tokens would otherwise reload the frame every minute for good. */
const MAX_SHORT_REFRESHES = 5
const DEFAULT_LIFETIME_MS = 2 * HOUR_MS

/** A count is preferred to a date, which a wrong clock would bend. More than a day of seconds is milliseconds. */
export function tokenLifetimeMs({ expiresIn, ttl, expiresAt }: Partial<PagePreviewToken>, now: number) {
  const count = [expiresIn, ttl].find((value) => typeof value === 'number')
  if (count && Number.isFinite(count) && count > 0) {
    return Math.min(DAY_MS, count > DAY_MS / 1000 ? count : count * 1000)
  }
  const left = (readInstant(expiresAt) ?? now) - now
  return left > 0 && left <= DAY_MS ? left : DEFAULT_LIFETIME_MS
}

/** Keeps a valid preview address at hand between `start` and the function that it returns. */
export function createPreviewTokens(workspaceId: string) {
  const store = createStore<PreviewTokenState>()(() => ({ entry: null, error: null, reloads: 0 }))
  const requests = latest()
  let timer: ReturnType<typeof setTimeout> | undefined
  let shortRefreshes = 0

  function scheduleRefresh(lifetime: number) {
    const delay = lifetime - REFRESH_AHEAD_MS
    shortRefreshes = delay < MIN_REFRESH_DELAY_MS ? shortRefreshes + 1 : 0
    clearTimeout(timer)
    if (shortRefreshes <= MAX_SHORT_REFRESHES) timer = setTimeout(fetchToken, Math.max(MIN_REFRESH_DELAY_MS, delay))
  }

  async function fetchToken() {
    const isLatest = requests.begin()
    try {
      const answer = await workspaceOnlineApi.createPreviewToken(workspaceId)
      if (!isLatest()) return
      const lifetime = tokenLifetimeMs(answer, Date.now())
      store.setState({ entry: { ...answer, expiresAtLocal: Date.now() + lifetime }, error: null })
      scheduleRefresh(lifetime)
    } catch {
      if (isLatest()) store.setState({ error: PREVIEW_COPY.tokenFailed })
    }
  }

  return {
    store,

    start() {
      shortRefreshes = 0
      timer = setTimeout(fetchToken)
      return () => {
        clearTimeout(timer)
        requests.cancel()
      }
    },

    /** Builds the frame again, on a new token unless the present one has some time left. */
    reload() {
      const { entry, reloads } = store.getState()
      if (entry && entry.expiresAtLocal - Date.now() > REFRESH_AHEAD_MS) {
        return store.setState({ error: null, reloads: reloads + 1 })
      }
      store.setState({ error: null })
      shortRefreshes = 0
      void fetchToken()
    },
  }
}
