export const agentSessionsKey = (workspaceId: string) => ['agent-sessions', workspaceId] as const

export const agentSessionKey = (workspaceId: string, sessionId: string) =>
  ['agent-session', workspaceId, sessionId] as const
