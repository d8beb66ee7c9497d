import { agentInstant } from '../model/message-time'

/** A deadline of a plan in epoch milliseconds; null when it is absent or unreadable. */
export const planTimeMs = (text: string | undefined) => agentInstant(text)
