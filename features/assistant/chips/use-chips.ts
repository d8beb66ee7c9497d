/*
 * Finds the chips for a route and a viewer. The server's answer and the built-in chips, narrowed
 * to what the viewer may do, meet in `chipsContext`, and are worked out again when either of them
 * or the published automation keys change.
 */
import { useMemo } from 'react'
import useSWR from 'swr'
import { readAgainWhenShown } from '@/core/read-again'
import { useMembership, useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { type ChipsContext, chipsContext, chipsPath } from '../model/chips'
import { useVorliPageChipsStore } from './chips-store'
import { getChips } from './get-chips'
import type { ChipAccess } from './offered-chips'

export type BuiltInChips = (path: string, access: ChipAccess) => ChipsContext

/** The server's chips for a route, and the built-in ones while it has none or cannot be asked. */
export function useVorliChips(route: string | null | undefined, builtInChips: BuiltInChips) {
  const workspaceId = useWorkspaceId()
  const { canManage } = useWorkspaceAccess()
  const canManageCredit = useMembership()?.role === 'owner'
  // Joined into a string, which compares by value: a new array with the same keys causes no new
  // render and no new context.
  const automationKeys = useVorliPageChipsStore((state) => state.enabledAutomationKeys?.join(','))
  const path = chipsPath(route)
  // A null key keeps SWR from asking while there is no workspace. A failed request resolves to
  // null, so SWR sees an answer and not an error, and the built-in chips can stand in.
  const { data, isLoading } = useSWR(
    workspaceId ? ['agent-chips', workspaceId, path] : null,
    ([, id]) => getChips(id, path).catch(() => null),
    // They follow the setup, which goes on elsewhere too.
    readAgainWhenShown(),
  )

  const context = useMemo(() => {
    const access = { canManage, canManageCredit, enabledAutomationKeys: automationKeys?.split(',') }
    return chipsContext(data, builtInChips(path, access))
  }, [data, builtInChips, path, canManage, canManageCredit, automationKeys])

  return { context, isLoading }
}
