import useSWR from 'swr'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useDepositSettings } from '@/features/payments/use-deposit-settings'
import { workspaceOnlineApi } from '@/features/public-page/workspace-online-api'
import { depositLabel } from './deposit-label'
import type { Service } from './service'

const featuredServicesKey = (workspaceId: string) => ['featured-services', workspaceId] as const

async function readFeaturedIds([, workspaceId]: ReturnType<typeof featuredServicesKey>) {
  return (await workspaceOnlineApi.get(workspaceId))?.theme?.published?.featured ?? []
}

/** What the cards show of the public page and of the deposit policy. They do without whatever cannot be read. */
export function useServiceCardExtras() {
  const workspaceId = useWorkspaceId()
  const { data: deposit } = useDepositSettings(workspaceId)
  const { data: featuredIds } = useSWR(workspaceId ? featuredServicesKey(workspaceId) : null, readFeaturedIds, {
    revalidateIfStale: true,
  })
  return {
    isFeatured: (serviceId: string) => featuredIds?.includes(serviceId) ?? false,
    depositLabel: (service: Service) => depositLabel(deposit, service),
  }
}
