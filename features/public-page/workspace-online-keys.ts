/*
 * Registers `workspace-online` as computed from `online` and builds each workspace's key, whose
 * first part must match that registered name.
 */
import { computedFrom } from '@/core/follow-changes'

computedFrom(['online'], 'workspace-online')

export const workspaceOnlineKey = (workspaceId: string) => ['workspace-online', workspaceId] as const
