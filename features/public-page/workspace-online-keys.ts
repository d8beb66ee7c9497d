import { mutate } from 'swr'
import type { WorkspaceOnline } from './workspace-online'

export const workspaceOnlineKey = (workspaceId: string) => ['workspace-online', workspaceId] as const

/** Shows every reader the given record (null: there is no page); without one they read again. */
export function invalidateWorkspaceOnline(workspaceId: string, page?: WorkspaceOnline | null) {
  const key = workspaceOnlineKey(workspaceId)
  return page === undefined ? mutate(key) : mutate(key, page, { revalidate: false })
}
