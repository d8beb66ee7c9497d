// The events of the plugins, named "Plugin.event".
import { overTheBridge } from '../shared/device'

const listeners = new Map<string, { topic: string; hear: (payload: unknown) => void }>()
const unheard: { topic: string; payload: unknown }[] = []

/**
 * A fresh array, so that a listener that adds or removes listeners does not disturb the round of
 * `emit` under way.
 */
const hearersOf = (topic: string) => [...listeners.values()].filter((listener) => listener.topic === topic)

export const isHeard = (topic: string) => hearersOf(topic).length > 0

export function emit(topic: string, payload: unknown = {}) {
  for (const { hear } of hearersOf(topic)) hear(overTheBridge(payload))
}

/** Waits for the first listener, as the tap does that started the app. */
export function emitWhenHeard(topic: string, payload: unknown) {
  if (isHeard(topic)) emit(topic, payload)
  else unheard.push({ topic, payload })
}

export function addListener(topic: string, hear: (payload: unknown) => void) {
  const id = crypto.randomUUID()
  listeners.set(id, { topic, hear })
  // `splice(0)` empties the list before anything is retried, and the timeout lets the caller
  // receive its id first. An event for another topic goes back to `unheard` through
  // `emitWhenHeard`.
  for (const event of unheard.splice(0)) setTimeout(emitWhenHeard, 0, event.topic, event.payload)
  return id
}

export const removeListener = (id: string) => void listeners.delete(id)
