import useSWR from 'swr'
import { computedFrom } from '@/core/follow-changes'
import { readAgainOnReturn } from '@/core/read-again'
import { getCapabilities, resolveActionsEnabled } from './vorli-capabilities'

computedFrom(null, 'agent-capabilities')

/**
 * Whether the assistant may change the workspace's data, and whether that is known yet. A failed read is not a no,
 * which would end an owner's onboarding: it is tried again, and SWR doubles the gap each time.
 */
export function useAgentActionsStatus(workspaceId?: string | null) {
  const { data } = useSWR(workspaceId ? ['agent-capabilities', workspaceId] : null, ([, id]) => getCapabilities(id), {
    shouldRetryOnError: true,
    errorRetryInterval: 1000,
    // The platform may switch it while a tab stays open for days.
    ...readAgainOnReturn(),
    revalidateOnReconnect: true,
  })
  return { loaded: data !== undefined, enabled: resolveActionsEnabled(data) }
}

export const useAgentActionsEnabled = (workspaceId?: string | null) => useAgentActionsStatus(workspaceId).enabled
