import { createPublishedValue } from '@/shell/base/published-value'

const actionsEnabled = createPublishedValue<boolean>()

export const publishAgentActionsEnabled = actionsEnabled.publish

/** Whether the assistant may change the workspace's data, and whether that is known yet. */
export function useAgentActionsStatus(workspaceId?: string | null) {
  const enabled = actionsEnabled.useValue(workspaceId)
  return { loaded: enabled !== undefined, enabled: enabled === true }
}
