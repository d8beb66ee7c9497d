import useSWR from 'swr'
import { agentApi } from './agent-api'
import { agentCreditsKey } from './agent-keys'

export function useAgentCredits(workspaceId: string | null | undefined) {
  const { data, isLoading, isValidating, error, mutate } = useSWR(
    workspaceId ? agentCreditsKey(workspaceId) : null,
    ([, id]) => agentApi.getCredits(id),
    // Colleagues spend from the same allowance.
    { revalidateIfStale: true },
  )
  return { credits: data ?? null, isLoading, isValidating, error, refresh: () => mutate() }
}
