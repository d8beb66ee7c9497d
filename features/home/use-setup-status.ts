import useSWR, { mutate } from 'swr'
import { computedFrom } from '@/core/follow-changes'
import { workspaceApi } from '@/core/workspace/workspace-api'

computedFrom(['online'], 'workspace-setup-status')

const setupStatusKey = (workspaceId: string) => ['workspace-setup-status', workspaceId] as const

export function useSetupStatus(workspaceId: string | null | undefined, enabled = true) {
  return useSWR(
    workspaceId && enabled ? setupStatusKey(workspaceId) : null,
    ([, id]) => workspaceApi.getSetupStatus(id),
    {
      revalidateOnFocus: true,
      // The steps are done on other pages, so a screen that comes back to them reads them again.
      revalidateIfStale: true,
      dedupingInterval: 5000,
    },
  )
}

export async function invalidateSetupStatus(workspaceId: string) {
  await mutate(setupStatusKey(workspaceId))
}
