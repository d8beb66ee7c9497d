/*
 * Shows the connection status, the time of the last sync and the queued writes, and lets the owner
 * retry or go and mend a refused one. Status and items come from two stores, so the dialog redraws
 * as either changes. Each row gets its button label from mendingOf, and a press on it closes the
 * dialog before the page opens.
 */
import { useConnectionStore } from '@/core/api/connection-store'
import { Button } from '@/kit/actions/button'
import { formatTime } from '@/kit/format/day-and-time'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { isPending, type OutboxItem, useOfflineStore } from '../offline-store'
import { openPageOf } from '../open-page'
import { CONNECTION_TITLES, OUTBOX_COPY } from './connection-copy'
import { mendingOf } from './outbox-facts'
import { OutboxRow } from './outbox-row'
import { syncAfresh } from './sync'
import { useRunning } from './use-running'

export function OutboxDialog(props: { open: boolean; onOpenChange: (isOpen: boolean) => void }) {
  const status = useConnectionStore((state) => state.status)
  const items = useOfflineStore((state) => state.items)
  const lastSyncAt = useOfflineStore((state) => state.lastSyncAt)
  const [isRetrying, run] = useRunning()
  // Refused items come first because they need the owner. Both filters keep the store's order
  // within their group: pending A, refused B, pending C is shown as B, A, C.
  const refusedFirst = [...items.filter((item) => !isPending(item)), ...items.filter(isPending)]

  // The item's own workspace goes along, since the list can hold writes of a business other than
  // the selected one. mendingOf needs the whole list, because a booking may have to be mended at
  // the refused creation of its customer.
  function mend(item: OutboxItem) {
    props.onOpenChange(false)
    afterSheetClosed(() => openPageOf(item.workspaceId, mendingOf(item, items).href))
  }

  return (
    <ResponsiveDialog {...props}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{CONNECTION_TITLES[status]}</ResponsiveDialogTitle>
          <ResponsiveDialogDescription>
            {OUTBOX_COPY.about(lastSyncAt === null ? null : formatTime(lastSyncAt))}
          </ResponsiveDialogDescription>
        </ResponsiveDialogHeader>
        {/* biome-ignore lint/a11y/noNoninteractiveTabindex: a list of waiting items has nothing else to scroll it by */}
        <ul tabIndex={0} className="flex max-h-[50dvh] flex-col gap-2 overflow-y-auto">
          {refusedFirst.map((item) => (
            <OutboxRow key={item.id} item={item} mending={mendingOf(item, items).label} onMend={() => mend(item)} />
          ))}
        </ul>
        <ResponsiveDialogFooter>
          <Button className="w-full" busy={isRetrying} onClick={() => run(syncAfresh)}>
            {isRetrying ? OUTBOX_COPY.retrying : OUTBOX_COPY.retry}
          </Button>
        </ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
