/*
 * Draws one queued write: what it does, whom it concerns, when the visit starts and whether it was
 * refused. A pending item offers no buttons, while a refused one shows the reason and can be
 * mended, resent or discarded. Resending is left out when holderOf finds a record that already
 * stands in the item's place, so there the owner can only open that record or discard the item.
 */
import { formatPersianDateTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { formatCustomerName } from '@/features/customers/customer'
import { Button } from '@/kit/actions/button'
import { Badge } from '@/kit/marks/badge'
import { isPending, type OutboxItem } from '../offline-store'
import { personOf } from '../redo'
import { OUTBOX_COPY, OUTBOX_OP_LABELS } from './connection-copy'
import { discardOutboxItem } from './outbox'
import { holderOf, refusalText } from './outbox-facts'
import { retryOutboxItem } from './sync'
import { useRunning } from './use-running'

interface OutboxRowProps {
  item: OutboxItem
  /** What the button says that leads to the place where a refused item can be mended. */
  mending: string
  onMend: () => void
}

export function OutboxRow({ item, mending, onMend }: OutboxRowProps) {
  // Resend and discard share this flag, so while one runs neither can be pressed again. The
  // mending button stays usable.
  const [isBusy, run] = useRunning()
  const isOfOpenBusiness = useWorkspaceStore((state) => state.selectedWorkspace?.id === item.workspaceId)
  // Undefined when the workspace is not in the list; the row then leaves the business out. The
  // name is shown only for an item of another business than the open one.
  const business = useWorkspaceStore((state) => state.workspaces.find(({ id }) => id === item.workspaceId)?.name)
  // Status and notes changes are queued without a body, so the row checks for a string before it
  // formats the time.
  const startTime = item.payload.body?.startTime
  // Whatever isPending does not accept counts as refused here, a conflict included.
  const isRefused = !isPending(item)
  const { firstName, lastName, phone } = personOf(item)
  const name = formatCustomerName(firstName, lastName)

  return (
    <li className="flex flex-col gap-1.5 rounded-xl border p-3">
      <div className="flex items-center justify-between gap-2">
        <span className="font-semibold text-body">{OUTBOX_OP_LABELS[item.op]}</span>
        <Badge variant={isRefused ? 'destructive' : 'secondary'}>
          {isRefused ? OUTBOX_COPY.review : OUTBOX_COPY.pending}
        </Badge>
      </div>
      {(name || phone) && (
        <p className="wrap-anywhere text-body-sm">
          <bdi>{name}</bdi> {phone && <bdi dir="ltr">{toPersianDigits(phone)}</bdi>}
        </p>
      )}
      {typeof startTime === 'string' && (
        <p className="text-body-sm text-ink-2">{toPersianDigits(formatPersianDateTime(startTime))}</p>
      )}
      {!isOfOpenBusiness && business && <p className="text-body-sm text-ink-2">{business}</p>}
      {isRefused && (
        <>
          <p className="text-body-sm text-danger">{refusalText(item.error)}</p>
          <div className="mt-1 flex flex-wrap gap-2">
            <Button size="sm" variant="outline" onClick={onMend}>
              {mending}
            </Button>
            {!holderOf(item) && (
              <Button size="sm" variant="outline" disabled={isBusy} onClick={() => run(() => retryOutboxItem(item.id))}>
                {OUTBOX_COPY.resend}
              </Button>
            )}
            <Button size="sm" variant="ghost" disabled={isBusy} onClick={() => run(() => discardOutboxItem(item.id))}>
              {OUTBOX_COPY.discard}
            </Button>
          </div>
        </>
      )}
    </li>
  )
}
