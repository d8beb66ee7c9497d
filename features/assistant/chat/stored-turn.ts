// Finding a live turn again among the messages that the server has stored.

import { turnsFromMessages } from '../model/chat-turn'
import type { AgentMessage } from '../model/records'
import type { LiveTurn, StoredHistory } from './live-turn'

/** The place of the last user message, when it is the given text; else -1. */
function placeOfQuestion(messages: readonly AgentMessage[], text: string) {
  const place = messages.findLastIndex(({ role }) => role === 'user')
  return messages[place]?.content.trim() === text ? place : -1
}

/** The earliest place at which the live turn can be stored: an earlier one of the same words does not count. */
const firstPlace = ({ history, earlier }: LiveTurn) => (history?.messages.length ?? 0) + earlier.length

const placeOfTurn = (live: LiveTurn, messages: readonly AgentMessage[]) =>
  live.question ? placeOfQuestion(messages, live.question.content) : firstPlace(live)

export const holdsQuestion = (live: LiveTurn, messages: readonly AgentMessage[]) =>
  placeOfTurn(live, messages) >= firstPlace(live)

export const holdsReply = (live: LiveTurn, messages: readonly AgentMessage[]) =>
  holdsQuestion(live, messages) &&
  messages.slice(placeOfTurn(live, messages)).some(({ role, content }) => role === 'assistant' && content.trim())

/** Without what the server kept of the failed attempt, which the new live turn shows again. */
export function historyForRetry(stored: StoredHistory, text: string, failed: LiveTurn | null): StoredHistory {
  const place = placeOfQuestion(stored.messages, text)
  const firstOwn = Math.min(failed?.history?.messages.length ?? Number.POSITIVE_INFINITY, stored.messages.length - 1)
  return place >= Math.max(firstOwn, 0) ? { ...stored, messages: stored.messages.slice(0, place) } : stored
}

/** The ids under which the live question and the live answer were stored, as far as they were. */
export function storedIdsOf({ history, question }: LiveTurn, messages: readonly AgentMessage[]) {
  const earlier = new Set(history?.messages.map(({ id }) => id))
  const added = turnsFromMessages(messages.filter(({ id }) => !earlier.has(id)))
  if (!question) return { replyId: added.findLast(({ role }) => role === 'assistant')?.id }
  const place = added.findLastIndex(({ role }) => role === 'user')
  return place < 0 ? {} : { questionId: added[place]?.id, replyId: added[place + 1]?.id }
}
