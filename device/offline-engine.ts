import { setOfflineHandlers } from '@/core/api/api-client'
import { noteOldAnswer, onChange } from '@/core/api/changes'
import { useConnectionStore } from '@/core/api/connection-store'
import { getAppInfo, isNativeApp } from '@/core/app-info'
import { readInstant } from '@/core/dates/tehran'
import { onReturn } from '@/core/on-return'
import { useAuthStore } from '@/core/session/auth-store'
import { onSignOut } from '@/core/session/sign-out'
import { VISITS } from '@/features/orders/visit-sources'
import { closeDatabase, deleteDatabase, type OfflineDb, openDatabase } from './offline/database'
import { keepAnswer } from './offline/kept-answers'
import { answerOffline } from './offline/offline-answers'
import { readOutbox } from './offline/outbox-rows'
import { refreshOfflineStore, setStarted } from './offline/started'
import { requestSync, syncNow } from './offline/sync'
import { isPending, type OutboxItem, useOfflineStore } from './offline-store'

const SYNC_EVERY_MS = 300_000

/** The newest start, from its call on. */
let wanted: { workspaceId: string; stopTriggers?: () => void } | null = null

const isDebug = () => getAppInfo()?.debug === true

function answerReadsFrom(opening: Promise<OfflineDb>, workspaceId: string) {
  setOfflineHandlers({
    async store(url, params, body) {
      try {
        await keepAnswer(await opening, workspaceId, { url, params }, body)
      } catch (error) {
        if (isDebug()) console.warn('[offline] keeping a GET answer failed', url, error)
      }
    },
    async read(url, params) {
      const answer = await answerOffline(await opening, { url, params })
      if (answer) noteOldAnswer()
      return answer
    },
  })
}

/** A write that the server breaks over has few tries, and some glances at the phone would use them up in a minute. */
const hasJustBroken = (item: OutboxItem) =>
  isPending(item) && item.error?.breaks !== undefined && Date.now() - (readInstant(item.updatedAt) ?? 0) < SYNC_EVERY_MS

function startTriggers() {
  const timer = setInterval(() => document.visibilityState === 'visible' && void syncNow(), SYNC_EVERY_MS)
  // A server that answers again fires no "online". Every answer sets the status anew.
  const unsubscribe = useConnectionStore.subscribe(({ status }, before) => {
    const { items, syncing } = useOfflineStore.getState()
    const next = items.find(isPending)
    if (status !== 'connected' || !next) return
    // A booking is sent silently, so its failure has left the status as it was.
    const isUntried = next.attempts === 0 && before.status === 'connected' && !syncing
    if (isUntried || before.status === 'unreachable') requestSync()
  })
  window.addEventListener('online', requestSync)
  // A phone is looked at for moments, which the interval misses for hours.
  const ignoreReturns = onReturn(() => useOfflineStore.getState().items.some(hasJustBroken) || requestSync())
  // What this phone has just sent, it must still know when the network goes.
  const unfollow = onChange(VISITS, () => useOfflineStore.getState().items.some(isPending) || requestSync())
  return () => {
    clearInterval(timer)
    unsubscribe()
    unfollow()
    ignoreReturns()
    window.removeEventListener('online', requestSync)
  }
}

function exposeForDebugging(workspaceId: string) {
  function state() {
    const { active, items } = useOfflineStore.getState()
    return { workspaceId, active, items }
  }
  Object.assign(window, { __vorlaOffline: { state, syncNow } })
}

/** Starts the engine for a workspace, or turns it to another. Rejects when the database cannot be opened. */
export async function startOffline(workspaceId: string) {
  const accountId = useAuthStore.getState().account?.id
  if (!isNativeApp() || !accountId || wanted?.workspaceId === workspaceId) return
  stopOffline()
  const start: typeof wanted = { workspaceId }
  wanted = start

  // Ahead of the open: in flight mode the first page's reads fail at once, and have to wait for the database.
  const opening = openDatabase(accountId)
  answerReadsFrom(opening, workspaceId)
  const db = await opening.catch((error) => {
    if (wanted === start) stopOffline()
    throw error
  })
  if (wanted !== start) return

  setStarted({ db, workspaceId })
  start.stopTriggers = startTriggers()
  if (isDebug()) exposeForDebugging(workspaceId)
  await refreshOfflineStore()
  requestSync()
}

/** The database stays open for the next start. */
export function stopOffline() {
  wanted?.stopTriggers?.()
  wanted = null
  setOfflineHandlers(null)
  setStarted(null)
}

/** Also while no business is open. */
export const countWaiting = async (accountId: string) => (await readOutbox(await openDatabase(accountId))).length

/** Never rejects. */
export async function wipeOfflineData() {
  if (!isNativeApp()) return
  stopOffline()
  await deleteDatabase()
}

// At once: a sign-out that deletes reaches `wipeOfflineData` only through a lazy import.
onSignOut(() => {
  stopOffline()
  closeDatabase()
})
