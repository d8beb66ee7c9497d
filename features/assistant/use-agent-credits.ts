/*
 * Reads a workspace's credits through SWR. Without a workspace id the key is null and nothing is
 * requested; `credits` stays null until there is an answer.
 */
import useSWR from 'swr'
import { readAgainWhenShown } from '@/core/read-again'
import { agentApi } from './vorli-api'
import { agentCreditsKey } from './vorli-keys'

export function useAgentCredits(workspaceId: string | null | undefined) {
  const { data, isLoading, isValidating, error, mutate } = useSWR(
    workspaceId ? agentCreditsKey(workspaceId) : null,
    ([, id]) => agentApi.getCredits(id),
    // Colleagues spend from the same allowance.
    readAgainWhenShown(),
  )
  return { credits: data ?? null, isLoading, isValidating, error, refresh: () => mutate() }
}
