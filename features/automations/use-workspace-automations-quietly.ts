import useSWR from 'swr'
import { QUIET_READ_OPTIONS, quietAutomationsKey } from './automation-keys'
import { automationsApi } from './automations-api'

/** `data` is missing until the first answer, and null when the automations cannot be read. */
export const useWorkspaceAutomationsQuietly = (workspaceId?: string | null) =>
  useSWR(
    workspaceId ? quietAutomationsKey(workspaceId) : null,
    ([, id]) => automationsApi.getAutomationsQuietly(id),
    QUIET_READ_OPTIONS,
  )
