// The app asks for notifications never at its first start, at most twice, and at least a week apart.
import { readCount, readFields } from '@/core/api/read-answer'
import { localStore, parseJson } from '@/core/local-store'

const RECORD_KEY = 'vorla-push-ask'
const MOST_ASKS = 2
const BETWEEN_ASKS_MS = 604_800_000

function readRecord() {
  const { opens, asks, lastAskAt } = readFields(parseJson(localStore.get(RECORD_KEY)))
  return { opens: readCount(opens) ?? 0, asks: readCount(asks) ?? 0, lastAskAt: readCount(lastAskAt) ?? 0 }
}

const writeRecord = (record: ReturnType<typeof readRecord>) => localStore.set(RECORD_KEY, JSON.stringify(record))

export function countAppStart() {
  const record = readRecord()
  writeRecord({ ...record, opens: record.opens + 1 })
}

/** When an ask is due, notes it as made and gives its number; else null. */
export function takePushAsk(now = Date.now()): number | null {
  const { opens, asks, lastAskAt } = readRecord()
  if (opens < 2 || asks >= MOST_ASKS || (asks > 0 && now - lastAskAt < BETWEEN_ASKS_MS)) return null
  writeRecord({ opens, asks: asks + 1, lastAskAt: now })
  return asks + 1
}
