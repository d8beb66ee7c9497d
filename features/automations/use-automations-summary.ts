import useSWR from 'swr'
import { readAgainOnReturn } from '@/core/read-again'
import { automationsSummaryKey } from './automation-keys'
import { automationsApi } from './automations-api'

/** `data` is missing until the first answer, and null when the summary cannot be read. */
export const useAutomationsSummary = (workspaceId?: string | null) =>
  useSWR(
    workspaceId ? automationsSummaryKey(workspaceId) : null,
    ([, id]) => automationsApi.getSummary(id),
    readAgainOnReturn(30_000),
  )
