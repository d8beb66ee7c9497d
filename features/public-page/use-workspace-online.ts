import useSWR from 'swr'
import { readAgainWhenShown } from '@/core/read-again'
import { workspaceOnlineApi } from './workspace-online-api'
import { workspaceOnlineKey } from './workspace-online-keys'

/** `data` is null while the workspace has no public page. */
export const useWorkspaceOnline = (workspaceId?: string | null) =>
  useSWR(
    workspaceId ? workspaceOnlineKey(workspaceId) : null,
    ([, id]) => workspaceOnlineApi.get(id),
    readAgainWhenShown(),
  )
