// What a turn changes in the cached reads, which every surface of the workspace shares.
import { mutate } from 'swr'
import type { AgentCredits } from '../model/credits'
import type { AgentSession, AgentSessionDetail } from '../model/records'
import { agentCreditsKey, agentSessionKey, agentSessionsKey } from '../vorli-keys'

const WITHOUT_READING = { revalidate: false }

/** A refresh that is asked for while one runs shares that one. */
function singleFlight(key: readonly string[]) {
  let running: Promise<unknown> | null = null
  return () => {
    running ??= mutate(key).finally(() => {
      running = null
    })
    return running
  }
}

export function chatCaches(workspaceId: string) {
  const refreshCredits = singleFlight(agentCreditsKey(workspaceId))
  const refreshSessions = singleFlight(agentSessionsKey(workspaceId))

  const keepSession = (sessionId: string, detail: AgentSessionDetail) =>
    mutate(agentSessionKey(workspaceId, sessionId), detail, WITHOUT_READING)

  return {
    refreshCredits,

    /** What a turn has left stands until the next read, which knows of a refill and of the colleagues' questions. */
    keepCreditsLeft: (total: number) =>
      mutate<AgentCredits>(
        agentCreditsKey(workspaceId),
        (credits) => credits && { ...credits, total },
        WITHOUT_READING,
      ),

    refreshAfterTurn: () => Promise.all([refreshCredits(), refreshSessions()]),
    rereadSession: (sessionId: string) => mutate(agentSessionKey(workspaceId, sessionId)),
    keepSession,

    async addSession(session: AgentSession) {
      // A list that was never read stays unread: this session alone would pass for all of it.
      const putFirst = (sessions?: AgentSession[]) =>
        sessions && [session, ...sessions.filter(({ id }) => id !== session.id)]
      await mutate(agentSessionsKey(workspaceId), putFirst, WITHOUT_READING)
      await keepSession(session.id, { session, messages: [], fetchedAt: Date.now() })
    },
  }
}
