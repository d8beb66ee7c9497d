import { useState } from 'react'
import useSWR from 'swr'
import { readAgainWhenShown } from '@/core/read-again'
import { parseAgentDate } from './model/message-time'
import type { AgentSession } from './model/records'
import { pendingReplyRefreshInterval } from './model/turn-extras'
import { agentApi } from './vorli-api'
import { agentSessionKey, agentSessionsKey } from './vorli-keys'

const SESSION_COPY = { untitled: 'گفت‌وگوی بدون عنوان' }

const NO_SESSIONS: AgentSession[] = []

export function useAgentSessions(workspaceId: string | null | undefined) {
  const { data, isLoading, error, mutate } = useSWR(
    workspaceId ? agentSessionsKey(workspaceId) : null,
    ([, id]) => agentApi.listSessions(id),
    readAgainWhenShown(5000),
  )
  return { sessions: data ?? NO_SESSIONS, isLoading, error, refresh: () => mutate() }
}

/** An answer goes on while nobody looks, so a conversation that comes back on screen is always read again. */
export function useAgentSession(workspaceId: string | null | undefined, sessionId: string | null | undefined) {
  // A number: SWR would not ask a function again once that had answered 0.
  const [refreshInterval, setRefreshInterval] = useState(0)
  const { data, isLoading, error, mutate } = useSWR(
    workspaceId && sessionId ? agentSessionKey(workspaceId, sessionId) : null,
    ([, workspace, session]) => agentApi.getSession(workspace, session),
    { ...readAgainWhenShown(0), refreshInterval },
  )
  const wantedInterval = pendingReplyRefreshInterval(data)
  if (wantedInterval !== refreshInterval) setRefreshInterval(wantedInterval)
  return { detail: data ?? null, isLoading, error, refresh: () => mutate(), mutate }
}

export const agentSessionTitle = ({ title }: Pick<AgentSession, 'title'>) => title?.trim() || SESSION_COPY.untitled

export const agentSessionTime = ({ updatedAt, createdAt }: AgentSession) => updatedAt ?? createdAt ?? ''

/** Newest first. The times come in Jalali and in ISO form, so their texts cannot be compared. */
export function sortAgentSessions(sessions: readonly AgentSession[]): AgentSession[] {
  return sessions
    .map((session) => ({ session, time: parseAgentDate(agentSessionTime(session))?.getTime() ?? 0 }))
    .sort((a, b) => b.time - a.time)
    .map(({ session }) => session)
}
