// How the live rows of a turn give way to what the server has stored. It finishes every answer, also one whose stream
// broke off.
import { isBrowserOffline } from '@/core/api/connection-store'
import { tabStore } from '@/core/local-store'
import { sleep } from '@/core/sleep'
import type { AgentSessionDetail } from '../model/records'
import { agentApi } from '../vorli-api'
import { type createChatState, STOPPED_QUESTION_KEY, type Turn } from './chat-state'
import { allDone, type PendingRetry, settled } from './live-turn'
import { holdsQuestion, holdsReply, storedIdsOf } from './stored-turn'

/** For how long a stored answer is looked for before the turn fails. */
export const RECOVERY = { timeout: 8000, interval: 1000 }
/** And for a while after that, behind what the thread says by then. */
export const LATE_REPLY = { timeout: 120_000, interval: 4000 }
/** How long the read after a stop waits for the server to have stored the words so far. */
const STOP_PATIENCE_MS = 3000

/** `giveBack` takes a message that the server has not kept. */
export function createReadingBack(
  { workspaceId, store, caches, changeLive, report }: ReturnType<typeof createChatState>,
  giveBack: (message: PendingRetry) => void,
) {
  const { getState: get, setState: set } = store

  /** The stored copies take the place of the live turn, with its keys and tools, so that no row is drawn anew. */
  async function handOver(turn: Turn, sessionId: string, detail: AgentSessionDetail) {
    await caches.keepSession(sessionId, detail)
    const { live, clientKeys, activity } = get()
    if (!live || !turn.isCurrent()) return
    const { questionId, replyId } = storedIdsOf(live, detail.messages)
    set({
      live: null,
      clientKeys: {
        ...clientKeys,
        ...(questionId && { [questionId]: live.question?.clientKey }),
        ...(replyId && { [replyId]: live.reply.clientKey }),
      },
      activity: { ...activity, ...(replyId && { [replyId]: allDone(live.reply.activity) }) },
    })
    // Not awaited: the next message has nothing to do with them.
    void caches.refreshAfterTurn()
  }

  const readBriefly = (sessionId: string, timeout = RECOVERY.timeout) =>
    agentApi.getSession(workspaceId, sessionId, { timeout }).catch(() => null)

  /** Without the history an earlier answer to the same question would pass for the new one. */
  async function findReply(turn: Turn, { timeout, interval }: typeof RECOVERY, signal?: AbortSignal) {
    const { sessionId, live } = get()
    const end = Date.now() + timeout
    while (sessionId && live?.history && !signal?.aborted && Date.now() < end) {
      const detail = isBrowserOffline() ? null : await readBriefly(sessionId, end - Date.now())
      if (!turn.isCurrent()) return false
      if (detail && holdsReply(live, detail.messages)) {
        await handOver(turn, sessionId, detail)
        report(turn, { type: 'turn_finished' })
        return true
      }
      await sleep(interval, signal)
    }
    return false
  }

  /** An answer that has arrived stands. Its stored copy takes its place as soon as that can be read. */
  async function settle(turn: Turn, sessionId: string) {
    const detail = await readBriefly(sessionId)
    if (detail) return handOver(turn, sessionId, detail)
    if (!turn.isCurrent()) return
    changeLive(settled)
    void findReply(turn, LATE_REPLY)
  }

  /** The words so far stay. A message that the server has not kept goes back to the composer. */
  async function settleHalf(turn: Turn) {
    await Promise.race([turn.stopping, sleep(STOP_PATIENCE_MS)])
    const { sessionId } = get()
    const detail = sessionId && turn.isCurrent() ? await readBriefly(sessionId) : null
    const { live } = get()
    if (!live || !turn.isCurrent()) return
    if (live.reply.content && !(detail && holdsReply(live, detail.messages))) {
      changeLive(settled)
      void findReply(turn, LATE_REPLY)
    } else if (sessionId && detail && (!live.message || holdsQuestion(live, detail.messages))) {
      const stoppedId = detail.messages.at(-1)?.id ?? null
      set({ stoppedId })
      tabStore.set(STOPPED_QUESTION_KEY, stoppedId)
      await handOver(turn, sessionId, detail)
    } else {
      set({ live: null })
      if (live.message) giveBack(live.message)
    }
  }

  return { readBriefly, findReply, settle, settleHalf }
}
