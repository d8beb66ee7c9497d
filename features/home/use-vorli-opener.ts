import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { findChipSessionId } from '@/features/assistant/find-chip-session-id'
import { vorliSetupStepMessage } from '@/features/assistant/vorli-copy'
import { useVorliPanelStore } from '@/features/assistant/vorli-panel-store'

export function useVorliOpener() {
  const workspaceId = useWorkspaceId()
  const openPanel = useVorliPanelStore((store) => store.openPanel)
  return {
    openVorliDraft: async (text: string) => openPanel({ draft: text, sessionId: await findChipSessionId(workspaceId) }),
    openVorliSetupStep: (title: string) => openPanel({ send: vorliSetupStepMessage(title), sessionId: null }),
  }
}
