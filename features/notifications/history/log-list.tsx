/*
 * Shows notification logs as rows and opens the pressed one in a dialog. One state holds both the
 * pressed log and whether the dialog is open: a row sets the two together, closing changes only
 * the flag. The dialog reads its log from that state and not from the list, so a refreshed list
 * leaves an open dialog as it was.
 */
import { useState } from 'react'
import { toPersianDigits } from '@/core/digits'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { StatusDot } from '@/kit/marks/status-dot'
import {
  ResponsiveDialog,
  ResponsiveDialogBody,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import type { NotificationLog } from '../notification-logs-api'
import { HISTORY_COPY, LOG_STATUS_TONES } from './history-copy'
import { channelLabel, logTime, logTitle, statusLabel } from './log-texts'

/**
 * `shown` is undefined until the first press, so the dialog starts closed and without content.
 */
export function LogList({ logs }: { logs: NotificationLog[] }) {
  // The log outlasts `open`, so that the dialog keeps its text while it slides away.
  const [shown, setShown] = useState<{ log: NotificationLog; open: boolean }>()

  return (
    <>
      <ListGroup>
        {logs.map((log) => (
          <ListRow
            key={log.id}
            asChild
            title={logTitle(log)}
            description={`${channelLabel(log.channel)} · ${logTime(log)}`}
            trailing={<StatusDot tone={LOG_STATUS_TONES[log.status]} label={statusLabel(log.status)} />}
          >
            <button type="button" onClick={() => setShown({ log, open: true })} />
          </ListRow>
        ))}
      </ListGroup>
      <ResponsiveDialog open={shown?.open ?? false} onOpenChange={(open) => setShown(shown && { ...shown, open })}>
        {shown && <LogDialogContent log={shown.log} />}
      </ResponsiveDialog>
    </>
  )
}

/**
 * Empty or null content gives a notice in place of the text. Line breaks in the content are kept,
 * and its direction follows its own letters.
 */
function LogDialogContent({ log }: { log: NotificationLog }) {
  return (
    <ResponsiveDialogContent>
      <ResponsiveDialogHeader>
        <ResponsiveDialogTitle>{logTitle(log)}</ResponsiveDialogTitle>
        <ResponsiveDialogDescription>{logTime(log)}</ResponsiveDialogDescription>
      </ResponsiveDialogHeader>
      <ResponsiveDialogBody>
        <p dir="auto" className="wrap-anywhere whitespace-pre-wrap rounded-xl bg-surface p-4 text-body shadow-card">
          {log.content ? toPersianDigits(log.content) : HISTORY_COPY.noContent}
        </p>
      </ResponsiveDialogBody>
    </ResponsiveDialogContent>
  )
}
