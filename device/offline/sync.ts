import { logger } from '@/core/logger'
import { useOfflineStore } from '../offline-store'
import { pruneResponses } from './kept-answers'
import { countBreak, drainOutbox, replaceItem } from './outbox'
import { reopenItem } from './outbox-rows'
import { refreshOfflineStore, type Started, startedEngine } from './started'
import { syncWorkspace } from './sync-workspace'

let running: Promise<void> | null = null

async function sync(started: Started) {
  useOfflineStore.setState({ syncing: true })
  try {
    const suspect = await drainOutbox(started.db)
    // A snapshot may take a minute, and the chip must not count what has been sent.
    await refreshOfflineStore()
    await syncWorkspace(started, Date.now())
    if (suspect) await countBreak(started.db, suspect)
    await pruneResponses(started.db, Date.now())
  } catch (error) {
    // The next trigger tries again.
    logger.log('[offline] sync ended early', error)
  }
  useOfflineStore.setState({ syncing: false })
  await refreshOfflineStore()
}

/** Sends the outbox, then brings the phone's records up to date; or joins the sync that is running. Never rejects. */
export async function syncNow() {
  const started = startedEngine()
  if (!started) return
  running ??= sync(started).finally(() => {
    running = null
  })
  await running
}

/** For news that a running sync is past: it would leave a write waiting, or a workspace empty, for five minutes. */
export const syncAfresh = () => Promise.resolve(running).then(syncNow)

export const requestSync = () => void syncAfresh()

export async function retryOutboxItem(id: string) {
  await startedEngine()?.db.run(reopenItem(id))
  await refreshOfflineStore()
  requestSync()
}

export async function settleRedone(itemId: string, recordId: string) {
  await replaceItem(itemId, recordId)
  requestSync()
}
