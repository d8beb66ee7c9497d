import { cleanup } from '@testing-library/react'
import { onTestFinished } from 'vitest'
import type { Account } from '@/core/session/account'
import { useAuthStore } from '@/core/session/auth-store'
import type { Workspace, WorkspaceRole } from '@/core/workspace/workspace'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { connectFeatures } from '@/shell/frame/connect-features'

/**
 * Fills the stores as a sign-in does: account "a1" with the tokens "access-1" and "refresh-1" is member "m1"
 * of the selected team workspace "w1". The test's end signs out, which empties every store.
 */
export function signInAs(role: WorkspaceRole = 'owner', workspaceFields: Partial<Workspace> = {}) {
  const account: Account = {
    id: 'a1',
    phone: '09121234567',
    roles: ['user'],
    firstName: 'مریم',
    lastName: 'احمدی',
    fullName: 'مریم احمدی',
    email: null,
  }
  const workspace: Workspace = { id: 'w1', name: 'سالن مریم', mode: 'team', allowedStaffCount: 5, ...workspaceFields }
  const membership = { id: 'm1', workspaceId: workspace.id, role }

  connectFeatures()
  useAuthStore.getState().login(account, 'access-1', 'refresh-1', [membership])
  useWorkspaceStore.setState({
    workspaces: [{ id: workspace.id, name: workspace.name, role, isActive: true }],
    selectedWorkspace: workspace,
  })
  onTestFinished(() => {
    cleanup()
    useAuthStore.getState().logout()
  })
  return { account, workspace, membership }
}
