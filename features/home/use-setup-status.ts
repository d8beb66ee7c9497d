/*
 * Reads how far the setup of a workspace has come, cached per workspace, and lets other code ask
 * for a fresh read.
 */
import useSWR, { mutate } from 'swr'
import { computedFrom } from '@/core/follow-changes'
import { readAgainOnReturn } from '@/core/read-again'
import { workspaceApi } from '@/core/workspace/workspace-api'

computedFrom(['online'], 'workspace-setup-status')

const setupStatusKey = (workspaceId: string) => ['workspace-setup-status', workspaceId] as const

/**
 * A null key stops the request, both without a workspace and while not enabled.
 */
export function useSetupStatus(workspaceId: string | null | undefined, enabled = true) {
  return useSWR(
    workspaceId && enabled ? setupStatusKey(workspaceId) : null,
    ([, id]) => workspaceApi.getSetupStatus(id),
    readAgainOnReturn(5000),
  )
}

/**
 * Given a key and no data, SWR reads again for the components that show it now, and this waits for
 * that.
 */
export async function invalidateSetupStatus(workspaceId: string) {
  await mutate(setupStatusKey(workspaceId))
}
