import useSWR from 'swr'
import { automationsSummaryKey, QUIET_READ_OPTIONS } from './automation-keys'
import { automationsApi } from './automations-api'

/** `data` is missing until the first answer, and null when the summary cannot be read. */
export const useAutomationsSummary = (workspaceId?: string | null) =>
  useSWR(
    workspaceId ? automationsSummaryKey(workspaceId) : null,
    ([, id]) => automationsApi.getSummary(id),
    QUIET_READ_OPTIONS,
  )
