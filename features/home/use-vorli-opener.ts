/*
 * Opens the assistant's panel in one of two ways: with a draft in the session found for the
 * workspace, or with a message to send and no session.
 */
import { loadOnTap } from '@/core/lazy-part'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { findChipSessionId } from '@/features/assistant/find-chip-session-id'
import { useVorliPanelStore } from '@/features/assistant/vorli-panel-store'

export function useVorliOpener() {
  const workspaceId = useWorkspaceId()
  const openPanel = useVorliPanelStore((store) => store.openPanel)
  return {
    // The session is looked up before openPanel is called, so the panel opens only after that.
    openVorliDraft: async (text: string) => openPanel({ draft: text, sessionId: await findChipSessionId(workspaceId) }),
    async openVorliSetupStep(title: string) {
      const copy = await loadOnTap(() => import('@/features/assistant/vorli-copy'))
      // Without the loaded copy there is no message to send, and the panel stays as it is.
      if (copy) openPanel({ send: copy.vorliSetupStepMessage(title), sessionId: null })
    },
  }
}
