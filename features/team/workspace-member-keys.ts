import { mutate } from 'swr'
import type { WorkspaceMember } from './workspace-member'

export const workspaceMembersKey = (workspaceId: string) => ['workspace-members', workspaceId] as const

/**
 * The list is dropped as well as read again: a key that no screen shows at the moment is not fetched,
 * and the next screen would take the old list as it stands.
 */
export async function invalidateWorkspaceMembers(workspaceId: string) {
  await mutate(workspaceMembersKey(workspaceId), undefined, { revalidate: true })
}

/** Shares a list that was just read from the server with every other screen. */
export function keepWorkspaceMembers(workspaceId: string, members: WorkspaceMember[]) {
  void mutate(workspaceMembersKey(workspaceId), members, { revalidate: false })
}

/** Shows a change that the server has accepted at once, so that it stands even if the read that follows fails. */
export function changeWorkspaceMembers(workspaceId: string, change: (members: WorkspaceMember[]) => WorkspaceMember[]) {
  void mutate<WorkspaceMember[]>(workspaceMembersKey(workspaceId), (members) => members && change(members))
}
