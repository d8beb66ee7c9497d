import { mutate } from 'swr'

export const workspaceMembersKey = (workspaceId: string) => ['workspace-members', workspaceId] as const

/**
 * The list is dropped as well as read again: a key that no screen shows at the moment is not fetched,
 * and the next screen would take the old list as it stands.
 */
export async function invalidateWorkspaceMembers(workspaceId: string) {
  await mutate(workspaceMembersKey(workspaceId), undefined, { revalidate: true })
}
