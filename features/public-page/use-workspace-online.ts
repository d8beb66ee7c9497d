import useSWR from 'swr'
import { workspaceOnlineApi } from './workspace-online-api'

/** `data` is null while the workspace has no public page. */
export const useWorkspaceOnline = (workspaceId?: string | null) =>
  useSWR(workspaceId ? (['workspace-online', workspaceId] as const) : null, ([, id]) => workspaceOnlineApi.get(id), {
    revalidateIfStale: true,
    revalidateOnFocus: false,
    shouldRetryOnError: false,
  })
