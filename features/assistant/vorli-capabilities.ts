// Apart from the rest of the client: the frame asks this of every owner, long before the assistant is opened.
import { apiClient } from '@/core/api/api-client'
import { readFields } from '@/core/api/read-answer'
import { restPath } from '@/core/api/rest-path'
import { isRecord } from '@/core/is-record'

export interface AgentCapabilities {
  actionsEnabled: boolean
}

export function parseCapabilities(body: unknown): AgentCapabilities {
  const { capabilities } = readFields(body)
  return { actionsEnabled: (isRecord(capabilities) ? capabilities : readFields(body)).actionsEnabled === true }
}

/** `override` keeps the assistant to answering, whatever the server allows. */
export const resolveActionsEnabled = (capabilities: AgentCapabilities | null | undefined, override?: unknown) =>
  !override && capabilities?.actionsEnabled === true

export const getCapabilities = async (workspaceId: string) =>
  parseCapabilities(await apiClient.get(restPath`/workspace/${workspaceId}/agent/capabilities`))
