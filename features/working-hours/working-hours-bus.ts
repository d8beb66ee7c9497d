import { logger } from '@/core/logger'

/** Null stands for any workspace: updates and deletions know only the row's id. */
type Listener = (workspaceId: string | null) => void

export type WorkingHoursChangeBus = Set<Listener>

const listeners: WorkingHoursChangeBus = new Set()

/** Returns the function that stops listening. */
export function onWorkingHoursChanged(listener: Listener): () => void {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

export function notifyWorkingHoursChanged(workspaceId: string | null = null) {
  for (const listener of [...listeners]) {
    try {
      listener(workspaceId)
    } catch (error) {
      // This runs inside the writer's call, and the write is saved whatever a listener makes of it.
      logger.error(error)
    }
  }
}

export function planTouchesWorkingHours(
  plan: { steps?: readonly { op?: unknown }[] | null } | null | undefined,
): boolean {
  return plan?.steps?.some(({ op }) => typeof op === 'string' && op.startsWith('working_hours.')) ?? false
}
