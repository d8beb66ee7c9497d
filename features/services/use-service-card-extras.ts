import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useDepositSettings } from '@/features/payments/use-deposit-settings'
import { useWorkspaceOnline } from '@/features/public-page/use-workspace-online'
import { depositLabel } from './deposit-label'
import type { Service } from './service'

/** What the cards show of the public page and of the deposit policy. They do without whatever cannot be read. */
export function useServiceCardExtras() {
  const workspaceId = useWorkspaceId()
  const { data: deposit } = useDepositSettings(workspaceId)
  const featuredIds = useWorkspaceOnline(workspaceId).data?.theme?.published?.featured
  return {
    isFeatured: (serviceId: string) => featuredIds?.includes(serviceId) ?? false,
    depositLabel: (service: Service) => depositLabel(deposit, service),
  }
}
