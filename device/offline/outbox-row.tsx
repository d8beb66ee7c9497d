import { readFields, readList } from '@/core/api/read-answer'
import { formatPersianDateTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { getErrorMessage } from '@/core/errors/error-message'
import { Button } from '@/kit/actions/button'
import { Badge } from '@/kit/marks/badge'
import { isPending, type OutboxError, type OutboxItem } from '../offline-store'
import { OUTBOX_COPY, OUTBOX_OP_LABELS } from './connection-copy'
import { discardOutboxItem } from './outbox'
import { retryOutboxItem } from './sync'
import { useRunning } from './use-running'

const clockOf = (time = '') => toPersianDigits(time.slice(11, 16))

function refusalText(error: OutboxError | null) {
  const [other] = readList<{ startTime?: string; endTime?: string }>(readFields(error?.details).conflicts)
  return other?.startTime
    ? OUTBOX_COPY.conflict(clockOf(other.startTime), clockOf(other.endTime))
    : getErrorMessage(error, OUTBOX_COPY.refused)
}

export function OutboxRow({ item }: { item: OutboxItem }) {
  const [isBusy, run] = useRunning()
  const startTime = item.payload.body?.startTime
  const isRefused = !isPending(item)

  return (
    <li className="flex flex-col gap-1.5 rounded-xl border p-3">
      <div className="flex items-center justify-between gap-2">
        <span className="font-semibold text-body">{OUTBOX_OP_LABELS[item.op]}</span>
        <Badge variant={isRefused ? 'destructive' : 'secondary'}>
          {isRefused ? OUTBOX_COPY.review : OUTBOX_COPY.pending}
        </Badge>
      </div>
      {typeof startTime === 'string' && (
        <p className="text-body-sm text-ink-2">{toPersianDigits(formatPersianDateTime(startTime))}</p>
      )}
      {isRefused && (
        <>
          <p className="text-body-sm text-danger">{refusalText(item.error)}</p>
          <div className="mt-1 flex gap-2">
            <Button size="sm" variant="outline" disabled={isBusy} onClick={() => run(() => retryOutboxItem(item.id))}>
              {OUTBOX_COPY.resend}
            </Button>
            <Button size="sm" variant="ghost" disabled={isBusy} onClick={() => run(() => discardOutboxItem(item.id))}>
              {OUTBOX_COPY.discard}
            </Button>
          </div>
        </>
      )}
    </li>
  )
}
