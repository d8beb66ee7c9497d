import { apiClient, SILENT } from '@/core/api/api-client'
import { restPath } from '@/core/api/rest-path'
import type { DepositSettingsAnswer } from './deposit-settings'

/** No failure reaches the global toast: the deposit screens have their own words for them. */
export const depositsApi = {
  getSettings: (workspaceId: string) =>
    apiClient.get<DepositSettingsAnswer>(restPath`/workspace/${workspaceId}/deposit-settings`, SILENT),
}
