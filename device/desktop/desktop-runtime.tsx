import { useEffect, useState } from 'react'
import { useConnectionStore } from '@/core/api/connection-store'
import { usePath } from '@/core/router'
import { useAuthStore } from '@/core/session/auth-store'
import { useChanges } from '@/core/use-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { VISITS } from '@/features/orders/visit-sources'
import { loadDesktopInfo } from '../desktop-bridge'
import { openFromOutside } from '../open-page'
import { CallerCard } from './caller-card'
import { deliverNotification } from './deliver-notification'
import { openLiveStream } from './live-stream'
import { registerComputer } from './register-computer'
import { pathOfDeepLink, pathOfNotification } from './shell-links'
import { useBadge } from './use-badge'
import { useDesktopEvent } from './use-desktop-event'

const LOOK_EVERY_MS = 60_000

/** The reception's window is never left, so no return to it tells the panel to read what colleagues have written. */
function lookAgain() {
  const isConnected = useConnectionStore.getState().status === 'connected'
  if (isConnected && !document.hidden) window.dispatchEvent(new Event('focus'))
}

function openPage(path: string | null) {
  if (path) openFromOutside(path)
}

const signedInAccountId = ({ isAuthenticated, account } = useAuthStore.getState()) =>
  (isAuthenticated && account?.id) || null

function Runtime() {
  const accountId = useAuthStore(signedInAccountId)
  const workspaceId = useWorkspaceId()
  const refreshBadge = useBadge(accountId !== null, workspaceId)
  const [caller, setCaller] = useState<{ number: string; at: number } | null>(null)

  // Requests are decided here too, and what the live stream brings changes visits.
  useChanges(VISITS, () => void refreshBadge())

  useEffect(() => {
    if (!accountId) return
    registerComputer(() => signedInAccountId() === accountId).catch(() => {})
    return openLiveStream(deliverNotification)
  }, [accountId])

  useEffect(() => {
    const timer = setInterval(lookAgain, LOOK_EVERY_MS)
    return () => clearInterval(timer)
  }, [])

  useDesktopEvent('notification-click', (click) => openPage(pathOfNotification(click?.url)))
  useDesktopEvent('deep-link', (link) => openPage(pathOfDeepLink(link?.url)))
  useDesktopEvent('caller-id', (call) => setCaller({ number: call?.number ?? '', at: Date.now() }))

  // A call that rang before a sign-out, or at the sign-in page, is long over for whoever signs in.
  if (caller && !accountId) setCaller(null)

  if (!caller || !accountId || !workspaceId) return null
  const close = () => setCaller((shown) => (shown === caller ? null : shown))
  return <CallerCard key={caller.at} number={caller.number} workspaceId={workspaceId} onClose={close} />
}

/** The second display is a window of the same app: it must not ring twice, nor show callers to the customers. */
export function DesktopRuntime() {
  const isDisplay = usePath().startsWith('/display')
  // Every request names the app's version from here on.
  useEffect(() => void loadDesktopInfo(), [])
  return !isDisplay && <Runtime />
}
