import useSWR from 'swr'
import { readAgainOnReturn } from '@/core/read-again'
import { quietAutomationsKey } from './automation-keys'
import { automationsApi } from './automations-api'

/** `data` is missing until the first answer, and null when the automations cannot be read. */
export const useWorkspaceAutomationsQuietly = (workspaceId?: string | null) =>
  useSWR(
    workspaceId ? quietAutomationsKey(workspaceId) : null,
    ([, id]) => automationsApi.getAutomationsQuietly(id),
    readAgainOnReturn(30_000),
  )
