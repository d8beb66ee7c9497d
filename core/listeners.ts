import { logger } from './logger'

/** Listeners are called in the order they were added; one that throws does not stop the rest. */
export function createListeners<Value = void>() {
  const listeners = new Set<(value: Value) => void>()
  return {
    add(listener: (value: Value) => void) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
    tell(value: Value) {
      for (const listener of [...listeners]) {
        try {
          listener(value)
        } catch (error) {
          logger.error(error)
        }
      }
    },
  }
}
