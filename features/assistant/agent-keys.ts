/**
 * Builds the cache keys of the assistant's reads, each scoped by workspace, so that two workspaces
 * never share an entry.
 */
export const agentSessionsKey = (workspaceId: string) => ['agent-sessions', workspaceId] as const

export const agentSessionKey = (workspaceId: string, sessionId: string) =>
  ['agent-session', workspaceId, sessionId] as const

export const agentCreditsKey = (workspaceId: string) => ['agent-credits', workspaceId] as const

export const agentPlanActivityKey = (workspaceId: string) => ['agent-plan-activity', workspaceId] as const
