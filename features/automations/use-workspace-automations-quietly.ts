import useSWR from 'swr'
import { quietAutomationsKey } from './automation-keys'
import { automationsApi } from './automations-api'

/** `data` is missing until the first answer, and null when the automations cannot be read. */
export const useWorkspaceAutomationsQuietly = (workspaceId?: string | null) =>
  useSWR(workspaceId ? quietAutomationsKey(workspaceId) : null, ([, id]) => automationsApi.getAutomationsQuietly(id), {
    revalidateIfStale: true,
    revalidateOnFocus: true,
    dedupingInterval: 30_000,
  })
