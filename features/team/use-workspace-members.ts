/*
 * Reads the selected workspace's members through SWR and adds the viewer's id and role, so screens
 * can judge permissions from one result.
 */
import { useCallback, useMemo } from 'react'
import useSWR from 'swr'
import { readAgainWhenShown } from '@/core/read-again'
import { useMembership } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { activeMembersOf, type WorkspaceMember } from './workspace-member'
import { workspaceMembersKey } from './workspace-member-keys'
import { workspaceMembersApi } from './workspace-members-api'

/**
 * One constant array keeps its identity between renders; a new [] each time would defeat the memo
 * below while nothing has loaded.
 */
const NO_MEMBERS: WorkspaceMember[] = []

/** The selected workspace's members, one cached list for every screen. */
export function useWorkspaceMembers() {
  const workspaceId = useWorkspaceId()
  const viewer = useMembership()
  // A null key tells SWR not to fetch, so without a workspace the list is empty and not loading.
  const { data, error, isLoading, mutate } = useSWR(
    workspaceId ? workspaceMembersKey(workspaceId) : null,
    ([, id]) => workspaceMembersApi.getWorkspaceUsers(id),
    readAgainWhenShown(30_000),
  )
  const members = data ?? NO_MEMBERS
  const activeMembers = useMemo(() => activeMembersOf(members), [members])
  // Calls mutate without data, which asks for a new read and does not write to the cache.
  const refresh = useCallback(() => mutate(), [mutate])

  return {
    workspaceId,
    members,
    activeMembers,
    viewerId: viewer?.id ?? null,
    viewerRole: viewer?.role ?? null,
    isLoading,
    error: error as unknown,
    refresh,
  }
}
