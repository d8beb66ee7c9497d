import { useState } from 'react'
import { logger } from '@/core/logger'

/** A failure is not told: the list shows the outbox as it is after each action. */
export function useRunning() {
  const [isRunning, setRunning] = useState(false)
  async function run(action: () => Promise<unknown>) {
    setRunning(true)
    await action().catch(logger.error)
    setRunning(false)
  }
  return [isRunning, run] as const
}
