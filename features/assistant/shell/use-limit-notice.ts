import { useState } from 'react'
import type { AgentChat } from '../chat/use-chat'
import { type AgentCredits, creditsExhaustedLabel, creditsRefillNote, isCreditsExhaustedReply } from '../model/credits'

/** The notice at the end of the thread once the month's requests are used up; null while there is none. */
export function useLimitNotice({ turns, conversationKey }: AgentChat, credits: AgentCredits | null) {
  const [refusedIn, setRefusedIn] = useState<number | null>(null)
  const [dismissedReplyId, setDismissedReplyId] = useState<string>()

  const last = turns.at(-1)
  // Not any reply with "تمام شد" in it: the report of a finished plan ends the same way.
  const exhaustedReply =
    last?.role === 'assistant' && !last.pending && isCreditsExhaustedReply(last.content) ? last : undefined
  const isShown = refusedIn === conversationKey || (exhaustedReply && exhaustedReply.id !== dismissedReplyId)

  const notice = isShown
    ? {
        serverSaidIt: Boolean(exhaustedReply),
        labelFa: creditsExhaustedLabel(credits),
        refillFa: creditsRefillNote(credits, exhaustedReply?.content),
        onDismiss() {
          setRefusedIn(null)
          setDismissedReplyId(exhaustedReply?.id)
        },
      }
    : null

  /** Takes the key of the conversation in which a send was refused. */
  return { notice, setRefusedIn }
}
