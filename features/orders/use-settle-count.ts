import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { createPublishedValue } from '@/shell/base/published-value'

const settleCounts = createPublishedValue<number>()

/** The unclosed past appointments, less those that are being settled right now. */
export const publishSettleCount = settleCounts.publish

export function useSettleCount(enabled = true) {
  const workspaceId = useWorkspaceId()
  return { count: Math.max(0, settleCounts.useValue(enabled ? workspaceId : null) ?? 0) }
}
