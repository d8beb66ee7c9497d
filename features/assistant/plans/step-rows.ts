// Which of a plan's steps a list shows.
import type { PlanStep } from '../model/plan-view'

export type StepRow = { type: 'step'; step: PlanStep } | { type: 'gap'; count: number }

export const sendingSmsSteps = (steps: PlanStep[]) => steps.filter(({ sms }) => sms && !sms.sample)

/** Bookkeeping that rides along with what the owner asked for. */
export const isRiderStep = ({ op }: PlanStep, steps: PlanStep[]) =>
  op === 'onboarding.mark' ||
  op === 'workspace.set_business_type' ||
  (op === 'staff_services.assign' && steps.some((step) => step.op === 'services.create'))

const needsAttention = ({ status, requiresOwnApproval }: PlanStep) =>
  status === 'running' || status === 'failed' || (requiresOwnApproval && status === 'pending')

export function collapsedStepRows(steps: PlanStep[], head = 3): StepRow[] {
  // A gap row in place of a single step would save nothing.
  const showsAll = steps.length <= head + 1
  const rows: StepRow[] = []
  for (const [index, step] of steps.entries()) {
    const last = rows.at(-1)
    if (showsAll || index < head || needsAttention(step)) rows.push({ type: 'step', step })
    else if (last?.type === 'gap') last.count += 1
    else rows.push({ type: 'gap', count: 1 })
  }
  return rows
}

export const stepRowKey = (row: StepRow, index: number) => (row.type === 'step' ? row.step.id : `gap-${index}`)

export const recipientsOf = (steps: PlanStep[]) =>
  sendingSmsSteps(steps).reduce((sum, { sms }) => sum + (sms?.recipients ?? 0), 0)
