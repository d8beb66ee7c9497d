import type { SetupStatus, SetupStatusStep } from '@/core/workspace/workspace-api'

const ESSENTIAL_STEP_KEYS = ['business_type', 'working_hours', 'services', 'staff_services', 'online_page'] as const

export type EssentialStepKey = (typeof ESSENTIAL_STEP_KEYS)[number]

export type GetStartedView =
  | { mode: 'hidden' }
  | { mode: 'progress'; steps: SetupStatusStep[]; done: number; total: number; current: SetupStatusStep }

/** The steps without which a business is not set up, in the order in which they are offered. */
export function essentialSteps(steps: unknown): SetupStatusStep[] {
  if (!Array.isArray(steps)) return []
  return ESSENTIAL_STEP_KEYS.flatMap((key) => steps.find((step) => step?.key === key) ?? [])
}

export function isWorkspaceBookable({ isBookable, bookable }: SetupStatus): boolean {
  return typeof isBookable === 'boolean' ? isBookable : Boolean(bookable)
}

export function getStartedView(status: SetupStatus | null | undefined, { isOwner = false } = {}): GetStartedView {
  const steps = essentialSteps(status?.steps)
  const open = steps.filter(({ done }) => done !== true)
  // Only the owner can choose the type, so the others are first offered what they can do.
  const current = open.find(({ key }) => isOwner || key !== 'business_type') ?? open[0]
  if (!current) return { mode: 'hidden' }
  return { mode: 'progress', steps, done: steps.length - open.length, total: steps.length, current }
}
