/*
 * Reads a workspace's action-required summary through SWR, under a key that the settle code also
 * uses to lower the cached total after a close.
 */
import useSWR, { mutate } from 'swr'
import { computedFrom } from '@/core/follow-changes'
import { readAgainOnReturn } from '@/core/read-again'
import { VISITS } from './visit-sources'

// The same name heads the key below, so change both together.
computedFrom(VISITS, 'orders-action-required')

export const actionRequiredKey = (workspaceId: string) => ['orders-action-required', workspaceId] as const

async function readActionRequired([, workspaceId]: ReturnType<typeof actionRequiredKey>) {
  // The frame's badges read this on every page; the orders' client stays out of the first load.
  const { ordersApi } = await import('./orders-api')
  return ordersApi.getActionRequired(workspaceId, { silent: true })
}

/**
 * Without a workspace id the key is null, and SWR requests nothing.
 */
export const useActionRequired = (workspaceId: string | null | undefined) =>
  useSWR(workspaceId ? actionRequiredKey(workspaceId) : null, readActionRequired, readAgainOnReturn(5000))

export async function invalidateActionRequired(workspaceId: string): Promise<void> {
  await mutate(actionRequiredKey(workspaceId))
}
