import { useEffect, useState } from 'react'
import { GOFTINO_ID, GOFTINO_SCRIPT_URL } from '../build-flags'
import { localStore } from '../local-store'
import { accountName } from '../session/account'
import { useAuthStore } from '../session/auth-store'
import { useWorkspaceStore } from '../workspace/workspace-store'
import { loadScript } from './load-script'

declare global {
  interface Window {
    Goftino?: {
      setWidget(options: { hasIcon: boolean }): void
      setUser(user: { name: string; phone: string; about: string; forceUpdate: boolean }): void
      open(): void
    }
  }
}

function loadWidget() {
  const visitor = localStore.get(`goftino_${GOFTINO_ID}`)
  loadScript('goftino-widget', GOFTINO_SCRIPT_URL + GOFTINO_ID + (visitor ? `?o=${encodeURIComponent(visitor)}` : ''))
}

/** A fault in the widget must not take the panel down with it. True when the widget heard. */
function tellWidget(call: (widget: NonNullable<Window['Goftino']>) => void) {
  try {
    if (window.Goftino) call(window.Goftino)
    return Boolean(window.Goftino)
  } catch {
    return false
  }
}

/** False while the widget has not loaded, and in a build without one. */
export const openLiveChat = () => tellWidget((widget) => widget.open())

/** Loads the live chat without its floating launcher, and keeps it told who is signed in. */
export function GoftinoLoader() {
  const account = useAuthStore((state) => state.account)
  const workspaceName = useWorkspaceStore((state) => state.selectedWorkspace?.name)
  const [isReady, setReady] = useState(false)

  useEffect(() => {
    if (!GOFTINO_ID || !GOFTINO_SCRIPT_URL) return
    const onReady = () => {
      tellWidget((widget) => widget.setWidget({ hasIcon: false }))
      setReady(true)
    }
    window.addEventListener('goftino_ready', onReady)
    if (document.readyState === 'complete') loadWidget()
    else window.addEventListener('load', loadWidget)
    return () => {
      window.removeEventListener('goftino_ready', onReady)
      window.removeEventListener('load', loadWidget)
    }
  }, [])

  useEffect(() => {
    if (!isReady || !account) return
    const user = {
      name: accountName(account),
      phone: account.phone ?? '',
      about: workspaceName ?? '',
      forceUpdate: true,
    }
    tellWidget((widget) => widget.setUser(user))
  }, [isReady, account, workspaceName])

  return null
}
