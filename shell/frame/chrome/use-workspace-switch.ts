import { useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { watchSession } from '@/core/session/sign-out'
import { showErrorToast } from '@/core/toast'
import { loadAndSelectWorkspace } from '@/core/workspace/session-loading'
import type { WorkspaceEntry } from '@/core/workspace/workspace'
import { SWITCHER_COPY } from './chrome-copy'

/** The old business stays on screen until the new one is read, so both the wait and a failure have to be told. */
export function useWorkspaceSwitch() {
  const [awaitedId, setAwaitedId] = useState<string | null>(null)

  async function switchTo({ id, name }: WorkspaceEntry) {
    const isSameSession = watchSession()
    setAwaitedId(id)
    try {
      await loadAndSelectWorkspace(id)
    } catch (failure) {
      if (isSameSession()) showErrorToast(SWITCHER_COPY.failed(name, getErrorMessage(failure)), 'workspace-switch')
    }
    setAwaitedId((awaited) => (awaited === id ? null : awaited))
  }

  return { isSwitching: awaitedId !== null, switchTo }
}
