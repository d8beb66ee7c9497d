import type { ChatTurn } from './chat-turn'

/** The last turn, once it is a whole answer of the assistant. */
export function settledReply(turns: readonly ChatTurn[]): ChatTurn | null {
  const last = turns.at(-1)
  return last?.role === 'assistant' && !last.pending && !last.error ? last : null
}

/** Of the parts that ask the owner for something, the newest that still waits. */
export const newestOpenPart = <Part extends { answered?: true }>(parts: Part[] | undefined) =>
  parts?.findLast(({ answered }) => !answered) ?? null
