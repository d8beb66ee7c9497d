import { mutate } from 'swr'
import { AppError } from '@/core/errors/app-error'
import { createListeners } from '@/core/listeners'
import { onSignOut } from '@/core/session/sign-out'
import { trackEvent } from '@/core/telemetry/session-recording'
import { openPageOf } from '@/device/open-page'
import { TOUCH_TOAST_ACTION_STYLE, toast } from '@/kit/feedback/toast'
import type { ActionRequiredSummary } from '../action-required'
import { orderPath } from '../order-paths'
import { ordersApi } from '../orders-api'
import { actionRequiredKey } from '../use-action-required'
import { classifySettleFailure } from './settle-failure'
import { type SettleEntry, type SettleEvent, SettleQueue } from './settle-queue'
import { publishSettleView } from './settle-view'

const ANSWER_DEADLINE_MS = 100_000
const FAILURE_TOAST_MS = 8000

const SETTLE_TOAST_COPY = {
  closed: 'نوبت بسته شد',
  whose: (customerName: string) => `نوبت ${customerName}`,
  undo: 'برگرداندن',
  openOrder: 'دیدن نوبت',
}

export interface SettleResult {
  type: 'undone' | 'committed' | 'failed'
  orderId: string
  workspaceId: string
}

const results = createListeners<SettleResult>()
let pageQueue: SettleQueue | undefined

/** Past the deadline the request goes on unheeded. */
function withinDeadline<Answer>(request: Promise<Answer>) {
  return new Promise<Answer>((resolve, reject) => {
    const giveUp = () => reject(new AppError('settle answer deadline', { code: 'NETWORK_ERROR', isNetworkError: true }))
    const timer = setTimeout(giveUp, ANSWER_DEADLINE_MS)
    request.then(resolve, reject).finally(() => clearTimeout(timer))
  })
}

/** Without this the badge would count the order again from the answer until the summary is reloaded. */
function dropFromUnclosed({ orderId, workspaceId }: SettleEntry) {
  const without = (summary?: ActionRequiredSummary) =>
    summary && {
      ...summary,
      unclosed: {
        total: Math.max(0, summary.unclosed.total - 1),
        items: summary.unclosed.items.filter(({ id }) => id !== orderId),
      },
    }
  return mutate(actionRequiredKey(workspaceId), without, { revalidate: false, throwOnError: false })
}

async function commit(entry: SettleEntry, keepalive: boolean) {
  const answer = await withinDeadline(ordersApi.quickComplete(entry.orderId, entry.workspaceId, { keepalive }))
  await dropFromUnclosed(entry)
  return answer
}

const undoToastId = (orderId: string) => `settle-undo:${orderId}`

function offerUndo(queue: SettleQueue, { orderId, meta }: SettleEntry) {
  toast(SETTLE_TOAST_COPY.closed, {
    id: undoToastId(orderId),
    description: meta.customerName ? SETTLE_TOAST_COPY.whose(meta.customerName) : undefined,
    // The queue keeps the time: sonner's own timer would pause under the pointer.
    duration: Number.POSITIVE_INFINITY,
    action: { label: SETTLE_TOAST_COPY.undo, onClick: () => queue.undo(orderId) },
    actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
    onDismiss: () => queue.commitNow(orderId, 'dismissed'),
  })
}

function tellFailure({ orderId, workspaceId }: SettleEntry, error: unknown) {
  const { message, opensOrder } = classifySettleFailure(error)
  toast.error(message, {
    duration: FAILURE_TOAST_MS,
    ...(opensOrder && {
      action: { label: SETTLE_TOAST_COPY.openOrder, onClick: () => openPageOf(workspaceId, orderPath(orderId)) },
      actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
    }),
  })
}

function react(queue: SettleQueue, event: SettleEvent) {
  const { orderId, workspaceId } = event.entry
  switch (event.type) {
    case 'queued':
      trackEvent('settle_done')
      offerUndo(queue, event.entry)
      return
    case 'committing':
      toast.dismiss(undoToastId(orderId))
      return
    case 'undone':
      trackEvent('settle_undo')
      toast.dismiss(undoToastId(orderId))
      break
    case 'failed':
      // Still up when the close was abandoned before it was sent.
      if (event.entry.state === 'pending') toast.dismiss(undoToastId(orderId))
      tellFailure(event.entry, event.error)
  }
  results.tell({ type: event.type, orderId, workspaceId })
}

function installQueue() {
  const queue = new SettleQueue(commit)
  queue.subscribe(() => publishSettleView(queue.entries, queue.committedIds))
  queue.onEvent((event) => react(queue, event))

  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'hidden') queue.flush(true)
  })
  window.addEventListener('pagehide', () => queue.flush(true))
  // The token is gone by now, and the close must not go out in the next person's name.
  onSignOut(() => queue.abandon())
  return queue
}

/** Closes the order after the undo time. False when it has no id or is being closed already. */
export function settleDone(row: { id: string; customerName?: string | null }, workspaceId: string): boolean {
  pageQueue ??= installQueue()
  return pageQueue.enqueue(row.id, workspaceId, { customerName: row.customerName?.trim() ?? '' })
}

/** Sends the waiting close at once. */
export function flushSettle() {
  pageQueue?.flush()
}

/** Returns the function that removes the listener. */
export const onSettleResult = results.add
