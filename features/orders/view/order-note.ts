import { ordersApi } from '../orders-api'

const linesOf = (text: string) => text.split('\n')

/** `seen` are the notes that were typed over. Lines that somebody else has written since follow what was typed. */
export function mergeNotes(seen: string[], stored: string, typed: string) {
  if (seen.includes(stored)) return typed
  const known = new Set([...seen, typed].flatMap(linesOf))
  const others = linesOf(stored).filter((line) => !known.has(line))
  return [typed, ...others].filter(Boolean).join('\n')
}

/** Resolves to the note as it is stored. What was sent joins `seen`, for its answer may be lost. */
export async function saveOrderNote(orderId: string, workspaceId: string, typed: string, seen: string[]) {
  const { notes } = await ordersApi.getOrderById(orderId, workspaceId)
  const merged = mergeNotes(seen, notes ?? '', typed)
  seen.push(typed)
  await ordersApi.updateOrder(orderId, { notes: merged }, workspaceId)
  return merged
}
