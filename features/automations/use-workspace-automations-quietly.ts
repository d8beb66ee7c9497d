import useSWR from 'swr'
import { automationsApi } from './automations-api'

/** `data` is missing until the first answer, and null when the automations cannot be read. */
export const useWorkspaceAutomationsQuietly = (workspaceId?: string | null) =>
  useSWR(
    workspaceId ? (['automations-quiet', workspaceId] as const) : null,
    ([, id]) => automationsApi.getAutomationsQuietly(id),
    { revalidateIfStale: true, revalidateOnFocus: true, shouldRetryOnError: false, dedupingInterval: 30_000 },
  )
