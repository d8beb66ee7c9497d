import { Headset } from 'lucide-react'
import { useEffect, useState } from 'react'
import { readInstant } from '@/core/dates/tehran'
import { useAuthStore } from '@/core/session/auth-store'
import { useAuth } from '@/core/session/use-auth'
import { useNow } from '@/core/use-now'
import { unaskedSignOut } from '@/device/unsent-work'
import { Button } from '@/kit/actions/button'
import { formatTime } from '@/kit/format/day-and-time'
import { ACCOUNT_COPY, BANNER_COPY } from './chrome-copy'

function SessionBar({ endsAt }: { endsAt: number | null }) {
  const { logout } = useAuth()
  const [isLeaving, setLeaving] = useState(false)

  // By the clock: one long timer would stand still while a laptop sleeps.
  const isOver = useNow(endsAt === null ? null : 1000) >= (endsAt ?? Number.POSITIVE_INFINITY)
  useEffect(() => {
    if (isOver) void unaskedSignOut().then(logout)
  }, [isOver, logout])

  function leave() {
    setLeaving(true)
    unaskedSignOut().then(logout)
  }

  return (
    <div
      role="status"
      data-slot="support-session-banner"
      // The bars that follow stick below this one.
      className="sticky top-0 z-45 flex h-12 shrink-0 items-center gap-2 border-b bg-warning-soft px-4 text-body-sm text-ink lg:px-8 [&~*]:[--connection-banner-offset:3rem]"
    >
      <Headset className="text-warning" />
      <p className="min-w-0 flex-1 truncate">
        {BANNER_COPY.supportSession}
        <span className="max-sm:hidden">{BANNER_COPY.supportSessionDetail}</span>
        {endsAt !== null && BANNER_COPY.until(formatTime(endsAt))}
      </p>
      <Button type="button" variant="neutral" size="sm" className="bg-surface" disabled={isLeaving} onClick={leave}>
        {ACCOUNT_COPY.signOut}
      </Button>
    </div>
  )
}

/** Shown while the platform's team is signed in for the owner; it ends that session when its time is up. */
export function SupportSessionBanner() {
  const session = useAuthStore((state) => state.supportSession)
  return session ? <SessionBar endsAt={readInstant(session.expiresAt)} /> : null
}
