/*
 * Draws one signed-in device with its name, last use and marks for this device or a support
 * session. Sign-out is offered only for the other devices. The row keeps no state of the sign-out:
 * it reports the click, and its parent says through leavingJti which session is going.
 */
import { useId } from 'react'
import type { DeviceSession } from '@/core/session/auth-api'
import { Button } from '@/kit/actions/button'
import { ListRow } from '@/kit/lists/list-row'
import { Badge } from '@/kit/marks/badge'
import { SESSIONS_COPY } from '../account-copy'
import { sessionDeviceLabel, sessionLastUse } from './session-labels'

interface SessionRowProps {
  session: DeviceSession
  /** The session that is being signed out, this one or another. */
  leavingJti: string | null
  onSignOut: () => void
}

export function SessionRow({ session, leavingJti, onSignOut }: SessionRowProps) {
  // The sign-out buttons share one text, so each is described by the device name in its own row
  // through this id.
  const labelId = useId()
  // Only the leaving row looks busy, while any value in leavingJti disables the button in the
  // others as well.
  const isLeaving = leavingJti === session.jti
  return (
    <ListRow
      size="avatar"
      title={
        <span className="flex items-center gap-2">
          <span id={labelId} className="truncate">
            {sessionDeviceLabel(session)}
          </span>
          {session.isCurrent && <Badge variant="secondary">{SESSIONS_COPY.thisDevice}</Badge>}
          {session.isSupport && <Badge variant="neutral">{SESSIONS_COPY.support}</Badge>}
        </span>
      }
      description={SESSIONS_COPY.lastUse(sessionLastUse(session))}
      trailing={
        !session.isCurrent && (
          <Button
            type="button"
            variant="neutral"
            size="sm"
            disabled={leavingJti !== null}
            busy={isLeaving}
            aria-describedby={labelId}
            onClick={onSignOut}
          >
            {SESSIONS_COPY.signOut}
          </Button>
        )
      }
    />
  )
}
