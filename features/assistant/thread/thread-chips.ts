/*
 * Works out the chips under the thread from the state of its last turn. An empty thread gets
 * opening questions; a finished reply gets the plan check, follow-ups and the way to support, in
 * that order. While a reply is pending, a message is being sent or the dock is open, there are
 * none.
 */
import type { ChatTurn } from '../model/chat-turn'
import { visibleFollowUps } from '../model/turn-extras'
import type { ChatThreadProps } from './chat-thread-props'
import { THREAD_COPY } from './thread-copy'

export interface ThreadChip {
  key: string
  label: string
  support?: boolean
  onPress: () => void
}

function openingChips({ chips, onChip, suggestions, onSuggest }: ChatThreadProps): ThreadChip[] {
  const chipOf = (text: string, onPress: () => void) => ({ key: `chip:${text}`, label: text, onPress })
  // Only missing `chips` fall back to the suggestions; an empty array gives an empty row.
  if (!chips) return suggestions.map((text) => chipOf(text, () => onSuggest(text)))
  return chips.map((chip) => chipOf(chip.text, () => (onChip ? onChip(chip) : onSuggest(chip.text))))
}

/** The assistant's own word on a finished plan comes after the reply that proposed it. */
function planCheckChips({ turns, onPlanCheck, onTapback, canReact, planCheckVisible }: ChatThreadProps) {
  // Looks only at turns after the last question. With roles user, assistant, user, assistant, the
  // last user index is 2 and the slice starts at 3; with no user turn, -1 + 1 = 0 keeps them all.
  const sinceQuestion = turns.slice(turns.findLastIndex(({ role }) => role === 'user') + 1)
  const reply = sinceQuestion.findLast(({ plans }) => plans?.length)
  if (!reply || !onPlanCheck || !onTapback || !canReact?.(reply) || !planCheckVisible?.(reply)) return []
  return [
    { key: 'check:ok', label: THREAD_COPY.planWorked, onPress: () => onPlanCheck(reply, true) },
    { key: 'check:no', label: THREAD_COPY.planDidNotWork, onPress: () => onPlanCheck(reply, false) },
  ]
}

function followUpChips({ onFollowUp, isSending = false, dockOpen = false }: ChatThreadProps, reply: ChatTurn) {
  if (!onFollowUp) return []
  return visibleFollowUps({ turn: reply, isLast: true, isSending, dockOpen }).map(({ text }) => ({
    key: `next:${text}`,
    label: text,
    onPress: () => onFollowUp(text),
  }))
}

function supportChips({ turns, onHandoff, errorHandoff }: ChatThreadProps, reply: ChatTurn) {
  if (!onHandoff || !(reply.handoff || (reply.error && errorHandoff))) return []
  // Passes on the owner's latest message, or an empty text if there is none.
  const onPress = () => onHandoff(turns.filter(({ role }) => role === 'user').at(-1)?.content ?? '')
  return [{ key: 'support', label: THREAD_COPY.talkToSupport, support: true, onPress }]
}

/** The row under the thread: the page's questions before the first message, the next steps after a reply. */
export function threadChips(thread: ChatThreadProps): ThreadChip[] {
  const last = thread.turns.at(-1)
  if (!last) return openingChips(thread)
  if (last.role !== 'assistant' || last.pending || thread.dockOpen || thread.isSending) return []
  return [...planCheckChips(thread), ...followUpChips(thread, last), ...supportChips(thread, last)]
}
