/*
 * Links the native shell's events to the panel while the component is mounted. Links and opened
 * notifications must pass safeNotificationPath before openFromOutside gets them, while shared
 * contacts are parsed and parked for a customer page first. In the other direction, the sign-in
 * state and the workspace decide when the phone is registered and what the widgets show. The shell
 * listeners and the widget timer are removed on unmount.
 */
import { useEffect } from 'react'
import { onReturn } from '@/core/on-return'
import { pathOf } from '@/core/router/resolve-page'
import { useAuthStore } from '@/core/session/auth-store'
import { useChanges } from '@/core/use-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import {
  SHARED_CONTACT_EVENT,
  setPendingSharedContact,
  setPendingSharedContacts,
} from '@/features/customers/shared-contacts'
import { parseVCards } from '@/features/customers/vcard'
import { VISITS } from '@/features/orders/visit-sources'
import { handleBackButton } from '@/shell/base/back-button'
import { AppLifeCycle, VorlaApp } from '../native-plugins'
import { OfflineController } from '../offline/offline-controller'
import { openFromOutside } from '../open-page'
import { isLockShown } from './gate-screen'
import { initNativeUi } from './native-ui'
import { listening } from './plugin-listeners'
import { listenPushEvents, registerPhone } from './push-events'
import { safeNotificationPath } from './safe-notification-path'
import { syncWidgets } from './widgets'

/**
 * A quarter of an hour.
 */
const WIDGETS_EVERY_MS = 900_000

function openLink({ url }: { url: string }) {
  const path = safeNotificationPath(url)
  if (path) openFromOutside(path)
}

/**
 * One contact leads to the form for a new customer, two or more to the import, and a card without
 * contacts changes nothing. The contacts are stored before the event goes out, so that whoever
 * hears it finds them in place.
 */
function takeSharedContacts({ vcard }: { vcard: string }) {
  const contacts = parseVCards(vcard)
  const [first, second] = contacts
  if (!first) return
  if (second) setPendingSharedContacts(contacts)
  else setPendingSharedContact(first)
  window.dispatchEvent(new Event(SHARED_CONTACT_EVENT))
  const page = second ? '/customers/import/' : '/customers/new/'
  // A page that is already open is not opened again; the event is its only signal.
  if (pathOf(window.location.pathname) !== pathOf(page)) openFromOutside(page)
}

/** Connects the phone shell's events to the panel, and keeps the shell informed of who is signed in where. */
export function NativeListeners() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated)
  const refreshToken = useAuthStore((state) => state.refreshToken)
  const workspaceId = useWorkspaceId()
  // Null after a sign-out even if a workspace id is still at hand, so that the widgets are
  // emptied.
  const widgetWorkspaceId = (isAuthenticated && workspaceId) || null

  useEffect(initNativeUi, [])
  useEffect(() => listenPushEvents(openFromOutside), [])
  useEffect(
    () =>
      listening(
        VorlaApp.addListener('contactShared', takeSharedContacts),
        AppLifeCycle.addListener('appUrlOpen', openLink),
        // Behind the lock a form may lie half filled.
        AppLifeCycle.addListener('backButton', ({ canGoBack }) =>
          isLockShown() ? AppLifeCycle.minimizeApp() : handleBackButton(canGoBack),
        ),
      ),
    [],
  )

  // Runs again when the refresh token changes, not only at sign-in. registerPhone reads the store
  // itself and also turns support sessions away.
  useEffect(() => {
    if (isAuthenticated && refreshToken) registerPhone()
  }, [isAuthenticated, refreshToken])

  useEffect(() => {
    syncWidgets(widgetWorkspaceId)
    // A hidden document skips its turn; the sync on return makes up for it.
    const timer = setInterval(() => document.hidden || syncWidgets(widgetWorkspaceId), WIDGETS_EVERY_MS)
    return () => clearInterval(timer)
  }, [widgetWorkspaceId])

  // The phone is soon put away, and its lock screen would go on announcing a visit that was cancelled, here or online.
  useChanges(VISITS, () => void syncWidgets(widgetWorkspaceId))
  useEffect(() => onReturn(() => void syncWidgets(widgetWorkspaceId)), [widgetWorkspaceId])

  return <OfflineController />
}
