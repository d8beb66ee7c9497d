import { useLiveRead } from '@/core/use-changes'
import { useSave } from '@/shell/base/use-save'
import type { DepositSettings } from '../deposit-settings'
import { policyFailureText, readPolicy, savePolicy } from './policy-requests'
import { usePolicyAccess } from './use-policy-access'

/** The policy of one workspace, changed in place. What is shown follows the server's answer, never the tap. */
export function useDepositPolicy(workspaceId: string) {
  // Also after a lost answer: the next save would else undo what that one has stored.
  const policyRead = useLiveRead(['deposit-settings', 'payment-methods'], readPolicy, workspaceId)
  const { status, data: policy, error, reload, setData } = policyRead
  const { mayEdit, noteFailure } = usePolicyAccess(workspaceId)
  const { busy, save } = useSave({
    toastText: (error) => policyFailureText(error),
    onFailure: noteFailure,
  })

  /** Resolves to whether it was saved. */
  const change = (fields: Partial<DepositSettings>) =>
    save(async () => {
      if (!policy) return false
      const saved = await savePolicy(workspaceId, fields)
      setData({ settings: saved.settings, eligibility: saved.eligibility ?? policy.eligibility })
    })

  return { policy, hasFailed: status === 'failed', error, reload, editing: { mayEdit, saving: busy, change } }
}

export type PolicyEditing = ReturnType<typeof useDepositPolicy>['editing']
