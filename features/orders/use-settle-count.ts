/*
 * Subtracts the settles in flight for the current workspace from the unclosed total: a total of 5
 * with 2 in flight counts 3, while a missing total, or one no larger than the number in flight,
 * counts 0.
 */
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useSettleView } from './settle/settle-view'
import { useActionRequired } from './use-action-required'

/** The unclosed past appointments, less those that are being settled right now. */
export function useSettleCount(enabled = true) {
  const workspaceId = useWorkspaceId()
  const { data, isLoading, mutate } = useActionRequired(enabled ? workspaceId : null)
  const inFlight = useSettleView().inFlight.get(workspaceId ?? '') ?? 0
  const total = data?.unclosed?.total
  return {
    count: typeof total === 'number' && total > inFlight ? total - inFlight : 0,
    isLoading,
    refresh: async () => {
      await mutate()
    },
  }
}
