import { connected } from '../connect-core'
import { sameJson } from '../same-json'
import { readProfile } from '../session/account'
import { authApi } from '../session/auth-api'
import { useAuthStore } from '../session/auth-store'
import { onSignOut, watchSession } from '../session/sign-out'
import type { Workspace, WorkspaceEntry } from './workspace'
import { workspaceApi } from './workspace-api'
import { selectedWorkspaceId, useWorkspaceStore } from './workspace-store'

const loadsInFlight = new Map<string, Promise<Workspace>>()
let lastAskedId: string | null = null

onSignOut(() => {
  loadsInFlight.clear()
  lastAskedId = null
})

/** The first active workspace, or the first of all when none is active. */
export function firstActiveWorkspace(workspaces: WorkspaceEntry[]): WorkspaceEntry | undefined {
  return workspaces.find(({ isActive }) => isActive) ?? workspaces[0]
}

async function loadWorkspace(workspaceId: string) {
  const isSameSession = watchSession()
  const { readSubscription, loadSubscriptionStore } = connected()
  const [record, subscriptionStore] = await Promise.all([
    workspaceApi.getWorkspaceById(workspaceId),
    loadSubscriptionStore(),
  ])
  const billing = await readSubscription(workspaceId).catch(() => null)
  const { selectedWorkspace, setSelectedWorkspace } = useWorkspaceStore.getState()
  const known = selectedWorkspace?.id === workspaceId ? selectedWorkspace : null
  const knownSeats = known?.mode && { mode: known.mode, allowedStaffCount: known.allowedStaffCount }
  const workspace: Workspace = { ...record, ...(billing ? billing.seats : knownSeats) }
  if (lastAskedId !== workspaceId || !isSameSession()) return workspace

  // A failed read is not "no subscription": this workspace's record stays as old as it is, another's goes.
  if (billing) subscriptionStore.getState().setSubscription(billing.subscription)
  else if (!known) subscriptionStore.getState().clear()
  if (!sameJson(selectedWorkspace, workspace)) setSelectedWorkspace(workspace)
  return workspace
}

/** Reads a workspace with its subscription and selects it, unless another one is asked for meanwhile. */
export function loadAndSelectWorkspace(workspaceId: string): Promise<Workspace> {
  lastAskedId = workspaceId
  const running = loadsInFlight.get(workspaceId)
  if (running) return running

  const load = loadWorkspace(workspaceId).finally(() => {
    if (loadsInFlight.get(workspaceId) === load) loadsInFlight.delete(workspaceId)
  })
  loadsInFlight.set(workspaceId, load)
  return load
}

/** The workspace being switched to, or else the selected one: loading the selected one would call a switch off. */
export function wantedWorkspaceId(): string | null {
  return lastAskedId && loadsInFlight.has(lastAskedId) ? lastAskedId : selectedWorkspaceId()
}

/** Reads the account, its workspaces and the one to work in. Rejects only when the account cannot be read. */
export async function refreshUserProfile(preferredWorkspaceId?: string | null): Promise<void> {
  const isSameSession = watchSession()
  const selectedBefore = selectedWorkspaceId()
  const profile = await authApi.getProfile()
  if (!isSameSession()) return
  // A switch that is under way, or ended while the profile was read, is the newer wish.
  const switchedTo = wantedWorkspaceId() === selectedBefore ? null : wantedWorkspaceId()

  const { account, memberships, workspaces } = readProfile(profile)
  const { setAccount, setUserWorkspaces } = useAuthStore.getState()
  setAccount(account)
  if (!profile.workspaceMemberships) return
  setUserWorkspaces(memberships)

  const stored = useWorkspaceStore.getState()
  const listed = (workspaceId?: string | null) => workspaces.find(({ id }) => id === workspaceId)
  const chosen =
    listed(switchedTo) ??
    listed(preferredWorkspaceId) ??
    listed(stored.selectedWorkspace?.id) ??
    firstActiveWorkspace(workspaces)
  if (!chosen) {
    if (stored.workspaces.length > 0 || stored.selectedWorkspace) stored.clearWorkspaces()
    lastAskedId = null
    return
  }

  if (!sameJson(stored.workspaces, workspaces)) stored.setWorkspaces(workspaces)
  await loadAndSelectWorkspace(chosen.id).catch(() => {})
}

/** `refreshUserProfile` for the splash and pull-to-refresh, which go on with what is stored when it fails. */
export function refreshGlobalData(preferredWorkspaceId?: string | null): Promise<void> {
  return refreshUserProfile(preferredWorkspaceId).catch(() => {})
}
