/*
 * Stands in for the desktop event system. The page registers a callback, gets an id, and names
 * that id as `handler` when it listens; `emit` then follows listener to callback.
 */
import type { DesktopEvents } from '@/device/desktop-commands'

const callbacks = new Map<number, (event: object) => void>()
const listeners = new Map<number, { event: string; handler: number }>()
/**
 * Callbacks and listeners draw from one counter, so no id is given out twice.
 */
let lastId = 0

export function transformCallback(callback: (event: object) => void) {
  callbacks.set(++lastId, callback)
  return lastId
}

export const unregisterCallback = (id: number) => void callbacks.delete(id)

export const EVENT_COMMANDS = {
  'plugin:event|listen'(listener: { event: string; handler: number }) {
    listeners.set(++lastId, listener)
    return lastId
  },
  'plugin:event|unlisten': ({ eventId }: { eventId: number }) => void listeners.delete(eventId),
}

export const isHeard = (event: keyof DesktopEvents) => [...listeners.values()].some((each) => each.event === event)

/** An event that nobody listens to is lost. */
export function emit<Event extends keyof DesktopEvents>(event: Event, payload: DesktopEvents[Event]) {
  // A listener whose callback was unregistered is passed over silently.
  for (const [id, listener] of listeners) {
    if (listener.event === event) callbacks.get(listener.handler)?.({ event, id, payload })
  }
}
