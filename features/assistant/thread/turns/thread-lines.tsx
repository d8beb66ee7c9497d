/*
 * Holds the small lines that stand between or beside the bubbles: a notice, the sign of a queued
 * reply and the day separator.
 */
import { ClockIcon, InfoIcon } from 'lucide-react'
import { PENDING_REPLY_LABEL } from '../../model/turn-extras'
import type { AgentNotice } from '../../model/turn-facts'

const LINE = 'flex max-w-[90%] gap-1.5 px-1 text-caption text-ink-2'

export function NoticeLine({ notice }: { notice: AgentNotice }) {
  return (
    <p className={LINE}>
      <InfoIcon aria-hidden className="mt-1 size-3.5" />
      {notice.textFa}
    </p>
  )
}

export function QueuedReplyLine() {
  return (
    <p role="status" className={LINE}>
      <ClockIcon aria-hidden className="mt-1 size-3.5" />
      {PENDING_REPLY_LABEL}
    </p>
  )
}

/**
 * Only the first rule carries the label for screen readers; the text and the second rule are
 * hidden, so the day is read out once.
 */
export function DaySeparator({ label }: { label: string }) {
  return (
    <div className="flex items-center justify-center gap-3 text-ink-3 text-micro">
      <hr aria-label={label} className="w-8" />
      <span aria-hidden>{label}</span>
      <hr aria-hidden className="w-8" />
    </div>
  )
}
