/*
 * A link to the pending appointments with their count, drawn only when there are some.
 */
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { CountBadge } from '@/kit/format/count-badge'
import { CALENDAR_HEADER_COPY } from './header-copy'
import { ToolbarButton } from './toolbar-button'

/**
 * The spoken name puts the count into a sentence, and replaces the link's visible text for screen
 * readers.
 */
export function PendingInboxButton({ count }: { count: number }) {
  if (count === 0) return null
  return (
    <ToolbarButton asChild className="gap-1.5 pe-2">
      <Link href="/appointments/pending/" aria-label={CALENDAR_HEADER_COPY.pendingName(toPersianDigits(String(count)))}>
        {CALENDAR_HEADER_COPY.pending}
        <CountBadge count={count} />
      </Link>
    </ToolbarButton>
  )
}
