/*
 * Turns the introduction's state into rows of the chat thread and into the label shown while
 * something runs. Lines already spoken come from introLines, and introPrompt then decides whether
 * one pending row follows them.
 */
import type { ChatTurn } from '@/features/assistant/model/chat-turn'
import { agentToolLabel } from '@/features/assistant/vorli-copy'
import { introLines } from '../intro-lines'
import { type IntroState, introPrompt } from '../intro-state'
import type { LiveReply } from './intro-flow'
import { ONBOARDING_VIEW_COPY } from './onboarding-view-copy'

/** The thread lets a row with a live key enter; the pending row hands its key on to the line that it becomes. */
const turnOf = (id: string, role: ChatTurn['role'], content = ''): ChatTurn => ({
  id,
  clientKey: `live-${id}`,
  role,
  content,
  citations: [],
})

export function introTurns(intro: IntroState, live: LiveReply | null, firstName: string | null): ChatTurn[] {
  const turns = introLines(intro, firstName).map(({ id, role, text }) => turnOf(id, role, text))
  const prompt = introPrompt(intro)
  // With 2 lines revealed the pending row is intro-2, the id that introLines will give the next
  // line, so the row is kept when its text arrives.
  if (prompt === 'typing') turns.push({ ...turnOf(`intro-${intro.revealed}`, 'assistant'), pending: true })
  if (prompt === 'busy') {
    const activity = live?.tools.length ? live.tools : undefined
    turns.push({
      ...turnOf('kickoff-live', 'assistant', live?.text),
      pending: true,
      activity,
      startedAt: live?.startedAt,
    })
  }
  return turns
}

export function workingLabel({ status }: IntroState, live: LiveReply | null) {
  if (status === 'creating') return ONBOARDING_VIEW_COPY.creating
  // The first tool not yet done gives the label; with none open, the label says that text is being
  // written.
  const open = live?.tools.find(({ done }) => !done)
  return open ? agentToolLabel(open.name) : ONBOARDING_VIEW_COPY.writing
}
