/*
 * Reads, adds and deletes workspace members over HTTP. Lists and single answers pass through the
 * same reader, so callers find the number in phone whichever field the server filled.
 */
import { apiClient } from '@/core/api/api-client'
import { deleteRecord } from '@/core/api/delete-record'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { readList } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { workspaceApi } from '@/core/workspace/workspace-api'
import type { WorkspaceMember } from './workspace-member'

const membersPath = (workspaceId: string) => restPath`/workspace/workspaces/${workspaceId}/users`

function readMembers(list: unknown): WorkspaceMember[] {
  // Uses || so that an empty phone also gives way: '' with phoneNumber '0912' becomes '0912'.
  return readList<WorkspaceMember>(list).map((member) => ({ ...member, phone: member.phone || member.phoneNumber }))
}

export const workspaceMembersApi = {
  getWorkspaceUsers: (workspaceId: string) =>
    reported(async () => {
      const answer = await apiClient.get<{ users?: unknown } | undefined>(membersPath(workspaceId))
      return readMembers(answer?.users)
    }),

  addWorkspaceUser: (workspaceId: string, body: { phone: string }, idempotencyKey: string) =>
    reported(async () => {
      const config = withIdempotencyKey({}, idempotencyKey)
      const answer = await apiClient.post<{ user?: unknown } | undefined>(membersPath(workspaceId), body, config)
      // Wraps the single user in a list to reuse the reader. An answer without a user gives
      // undefined, which callers must expect.
      return readMembers(answer?.user && [answer.user]).at(0)
    }),

  deleteWorkspaceUser: (workspaceId: string, userId: string) =>
    reported(() => deleteRecord(membersPath(workspaceId) + restPath`/${userId}`, 'WORKSPACE_STAFF_NOT_FOUND')),

  /** The members; when their list cannot be read, those that the workspace's own record names. */
  async getWorkspaceStaff(workspaceId: string): Promise<WorkspaceMember[]> {
    try {
      return await workspaceMembersApi.getWorkspaceUsers(workspaceId)
    } catch {
      // If this read fails as well, its error reaches the caller.
      const { users, members } = await workspaceApi.getWorkspaceById(workspaceId)
      // Uses ??, so an empty users list is accepted as it is and members is consulted only when
      // users is absent.
      return readMembers(users ?? members)
    }
  },
}
