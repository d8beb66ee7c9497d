import { mutate } from 'swr'
import { computedFrom } from '@/core/follow-changes'

// A conversation is kept by its own engine.
computedFrom(null, 'agent-sessions', 'agent-session', 'agent-credits')
computedFrom(['plans'], 'agent-plan-activity')

export const agentSessionsKey = (workspaceId: string) => ['agent-sessions', workspaceId] as const

export const agentSessionKey = (workspaceId: string, sessionId: string) =>
  ['agent-session', workspaceId, sessionId] as const

export const agentCreditsKey = (workspaceId: string) => ['agent-credits', workspaceId] as const

export const agentPlanActivityKey = (workspaceId: string) => ['agent-plan-activity', workspaceId] as const

/** Reads again whichever conversations of the workspace are on screen. */
export const invalidateAgentSessions = (workspaceId: string) =>
  mutate((key) => Array.isArray(key) && key[0] === 'agent-session' && key[1] === workspaceId)
