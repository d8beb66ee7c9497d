// What the last reply still asks of the owner.
import type { ChatTurn } from './chat-turn'

/** The last turn, once it is a whole answer of the assistant. */
export function settledReply(turns: readonly ChatTurn[]): ChatTurn | null {
  const last = turns.at(-1)
  return last?.role === 'assistant' && !last.pending && !last.error ? last : null
}

/** Of the parts that ask the owner for something, the newest that still waits. */
export const newestOpenPart = <Part extends { answered?: true }>(parts: Part[] | undefined) =>
  parts?.findLast(({ answered }) => !answered) ?? null

export const selectLocationDock = (turns: readonly ChatTurn[]) => newestOpenPart(settledReply(turns)?.locationRequests)

export const selectPhotoDock = (turns: readonly ChatTurn[]) => newestOpenPart(settledReply(turns)?.photoRequests)

export const selectDeviceSetupDock = (turns: readonly ChatTurn[]) => newestOpenPart(settledReply(turns)?.deviceSetups)
