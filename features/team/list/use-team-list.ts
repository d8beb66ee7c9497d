import { getErrorMessage } from '@/core/errors/error-message'
import { useLiveRead } from '@/core/use-changes'
import { TEAM_COPY } from '../team-copy'
import { keepWorkspaceMembers, MEMBERS } from '../workspace-member-keys'
import { workspaceMembersApi } from '../workspace-members-api'
import { sortMembers } from './sort-members'

async function readTeam(workspaceId: string) {
  const members = await workspaceMembersApi.getWorkspaceUsers(workspaceId)
  // The member page reads the shared list, and must find everybody whose row is shown here.
  keepWorkspaceMembers(workspaceId, members)
  return sortMembers(members)
}

/** Reads the members afresh on every visit. */
export function useTeamList(workspaceId: string) {
  const { status, data: members, error, reload } = useLiveRead(MEMBERS, readTeam, workspaceId)
  return { members, error: status === 'failed' ? getErrorMessage(error, TEAM_COPY.loadFailed) : null, retry: reload }
}
