import { useCallback, useEffect, useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { TEAM_COPY } from '../team-copy'
import type { WorkspaceMember } from '../workspace-member'
import { keepWorkspaceMembers } from '../workspace-member-keys'
import { workspaceMembersApi } from '../workspace-members-api'
import { sortMembers } from './sort-members'

/** Reads the members afresh on every visit. It serves one workspace: the caller is keyed by its id. */
export function useTeamList(workspaceId: string) {
  const [list, setList] = useState<{ members?: WorkspaceMember[]; error?: string }>({})

  const load = useCallback(async () => {
    setList({})
    try {
      const members = await workspaceMembersApi.getWorkspaceUsers(workspaceId)
      // The member page reads the shared list, and must find everybody whose row is shown here.
      keepWorkspaceMembers(workspaceId, members)
      setList({ members: sortMembers(members) })
    } catch (error) {
      setList({ error: getErrorMessage(error, TEAM_COPY.loadFailed) })
    }
  }, [workspaceId])

  useEffect(() => void load(), [load])

  return { ...list, retry: load }
}
