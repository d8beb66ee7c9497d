import { isNetworkError } from '@/core/errors/app-error'
import { useLiveRead } from '@/core/use-changes'
import { useSave } from '@/shell/base/use-save'
import type { DepositSettings } from '../deposit-settings'
import { readPolicy, savePolicy } from './policy-requests'
import { usePolicyAccess } from './use-policy-access'

/** The policy of one workspace, changed in place. What is shown follows the server's answer, never the tap. */
export function useDepositPolicy(workspaceId: string) {
  const { status, data: policy, error, reload, refresh, setData } = useLiveRead([], readPolicy, workspaceId)
  const { mayEdit, onSaveFailure } = usePolicyAccess(workspaceId)
  const { busy, save } = useSave({ onFailure: onSaveFailure })

  /** Resolves to whether it was saved. */
  const change = (fields: Partial<DepositSettings>) =>
    save(async () => {
      if (!policy) return false
      try {
        const saved = await savePolicy(workspaceId, { ...policy.settings, ...fields })
        setData({ settings: saved.settings, eligibility: saved.eligibility ?? policy.eligibility })
      } catch (failure) {
        // Only the answer may have been lost, and the next save would then undo this one.
        if (isNetworkError(failure)) void refresh()
        throw failure
      }
    })

  return { policy, hasFailed: status === 'failed', error, reload, editing: { mayEdit, saving: busy, change } }
}

export type PolicyEditing = ReturnType<typeof useDepositPolicy>['editing']
