/*
 * Works out what the viewer may do in the selected workspace from three facts: her role, the
 * workspace's mode and its number of staff seats. The role comes from the auth store's
 * memberships, matched by the selected workspace's id; the other two come from the workspace
 * store. `accessOf` turns them into flags without reading a store, and `useWorkspacePermissions`
 * narrows three of its answers to a viewer with an account.
 */
import { useMemo } from 'react'
import { useAuthStore } from '../session/auth-store'
import type { WorkspaceMode, WorkspaceRole } from './workspace'
import { useWorkspaceId, useWorkspaceStore } from './workspace-store'

/**
 * The values stay literal types through `as const`, and `CapabilityFlags` takes its keys from
 * them. An entry with a new flag therefore fails to compile until `accessOf` gives that flag a
 * value.
 */
const CAPABILITY_FLAGS = {
  operateApp: 'canOperateApp',
  viewCustomers: 'canViewCustomers',
  viewCustomerReports: 'canViewCustomerReports',
  viewWorkspaceReports: 'canViewWorkspaceReports',
  createAppointment: 'canCreateAppointment',
  createOrder: 'canCreateOrder',
  completeOrderWizard: 'canCompleteOrderWizard',
  closeOrder: 'canCloseOrder',
  workspaceBilling: 'canUseWorkspaceBilling',
  addStaff: 'canAddStaff',
  customerCredits: 'canUseCustomerCredits',
  surveys: 'canUseSurveys',
} as const

export type WorkspaceCapability = keyof typeof CAPABILITY_FLAGS

type CapabilityFlags = Record<(typeof CAPABILITY_FLAGS)[WorkspaceCapability], boolean>

export interface WorkspaceAccess extends CapabilityFlags {
  role: WorkspaceRole | null
  isOwner: boolean
  isAdmin: boolean
  isStaff: boolean
  /** The owner or an admin. */
  canManage: boolean
  mode: WorkspaceMode
  allowedStaffCount: number
  hasCapability(name: WorkspaceCapability): boolean
}

/**
 * Three flags depend on the arguments: the two about customers need some role, and adding staff
 * needs an owner, team mode and a seat. An owner in team mode with 0 seats gets `canAddStaff`
 * false but `canManage` true.
 */
function accessOf(role: WorkspaceRole | null, mode: WorkspaceMode, allowedStaffCount: number): WorkspaceAccess {
  const flags: CapabilityFlags = {
    canOperateApp: true,
    canViewCustomers: role !== null,
    canViewCustomerReports: role !== null,
    canViewWorkspaceReports: true,
    canCreateAppointment: true,
    canCreateOrder: true,
    canCompleteOrderWizard: true,
    canCloseOrder: true,
    canUseWorkspaceBilling: true,
    canAddStaff: role === 'owner' && mode === 'team' && allowedStaffCount > 0,
    canUseCustomerCredits: true,
    canUseSurveys: true,
  }
  return {
    ...flags,
    role,
    isOwner: role === 'owner',
    isAdmin: role === 'admin',
    isStaff: role === 'staff',
    canManage: role === 'owner' || role === 'admin',
    mode,
    allowedStaffCount,
    hasCapability: (name) => flags[CAPABILITY_FLAGS[name]],
  }
}

/** The viewer's membership of the selected workspace; its id is her id as a member. */
export function useMembership() {
  const workspaceId = useWorkspaceId()
  return useAuthStore((state) => state.userWorkspaces.find((membership) => membership.workspaceId === workspaceId))
}

/** What the panel offers the viewer in the selected workspace. The server enforces the same roles by itself. */
export function useWorkspaceAccess(): WorkspaceAccess {
  const role = useMembership()?.role ?? null
  // A missing workspace or mode counts as solo, so seats that failed to load grant nothing extra.
  const mode = useWorkspaceStore((state) => (state.selectedWorkspace?.mode === 'team' ? 'team' : 'solo'))
  const seats = useWorkspaceStore((state) => state.selectedWorkspace?.allowedStaffCount)
  const allowedStaffCount = typeof seats === 'number' && seats > 0 ? seats : 0
  // The three inputs are primitives, so the object keeps its identity until one of them really
  // changes.
  return useMemo(() => accessOf(role, mode, allowedStaffCount), [role, mode, allowedStaffCount])
}

export function useWorkspacePermissions() {
  const hasAccount = useAuthStore((state) => state.account !== null)
  const { isOwner, isAdmin, canManage } = useWorkspaceAccess()
  return {
    isOwner: hasAccount && isOwner,
    isAdmin: hasAccount && isAdmin,
    canManageWorkspaceOnline: hasAccount && canManage,
  }
}
