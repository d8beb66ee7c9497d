import { noteChange, onChange } from '@/core/api/changes'

const HOURS = ['working-hours']

/** For hours that changed past the REST client, whose own writes tell of themselves. */
export const notifyWorkingHoursChanged: (workspaceId?: string | null) => void = () => noteChange(HOURS)

/** Returns the function that stops listening. */
export const onWorkingHoursChanged = (listener: () => void) => onChange(HOURS, listener)

export function planTouchesWorkingHours(
  plan: { steps?: readonly { op?: unknown }[] | null } | null | undefined,
): boolean {
  return plan?.steps?.some(({ op }) => typeof op === 'string' && op.startsWith('working_hours.')) ?? false
}
