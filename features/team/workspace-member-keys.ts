import { mutate } from 'swr'
import { computedFrom, keepAnswer } from '@/core/follow-changes'
import type { WorkspaceMember } from './workspace-member'

/** A member's own profile names her, in every business. */
export const MEMBERS = ['users', 'online-booking', 'auth']

computedFrom(MEMBERS, 'workspace-members')

export const workspaceMembersKey = (workspaceId: string) => ['workspace-members', workspaceId] as const

/** Shares a list that was just read from the server with every other screen. */
export const keepWorkspaceMembers = (workspaceId: string, members: WorkspaceMember[]) =>
  void keepAnswer(workspaceMembersKey(workspaceId), members)

/** Shows a change that the server has accepted at once, so that it stands even if the read that follows fails. */
export function changeWorkspaceMembers(workspaceId: string, change: (members: WorkspaceMember[]) => WorkspaceMember[]) {
  void mutate<WorkspaceMember[]>(workspaceMembersKey(workspaceId), (members) => members && change(members))
}
