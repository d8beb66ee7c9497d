// Which steps an approval covers.
import type { PlanStep, PlanView } from '../model/plan-view'

export interface ApprovalSelection {
  stepIds: string[]
  skipStepIds: string[]
}

export interface StepGroup {
  labelFa: string
  stepIds: string[]
}

const idsOf = (steps: PlanStep[]) => steps.map(({ id }) => id)

/**
 * A step that is no longer pending drops out, so a selection built from this list does not name it
 * again.
 */
export const stepsNeedingOwnApproval = (plan: PlanView) =>
  plan.steps.filter(({ requiresOwnApproval, status }) => requiresOwnApproval && status === 'pending')

export const pendingMoneySteps = (plan: PlanView) => stepsNeedingOwnApproval(plan).filter(({ money }) => money)

export const unconfirmedMoneySteps = (plan: PlanView, confirmedIds: readonly string[]) =>
  pendingMoneySteps(plan).filter(({ id }) => !confirmedIds.includes(id))

/** A money step that the owner has not ticked is in neither list. */
export function approvalSelection(
  plan: PlanView,
  withOwn: boolean,
  confirmedIds: readonly string[] = [],
): ApprovalSelection {
  // Take a pending money step s1, a pending s2 that also needs its own approval, and an ordinary
  // s3. With s1 ticked, `withOwn` gives stepIds [s1, s2]; with s1 unticked, [s2]. Without
  // `withOwn`, both go to skipStepIds, ticked or not. s3 is in neither list.
  const own = stepsNeedingOwnApproval(plan)
  if (!withOwn) return { stepIds: [], skipStepIds: idsOf(own) }
  return { stepIds: idsOf(own.filter(({ id, money }) => !money || confirmedIds.includes(id))), skipStepIds: [] }
}

/** None unless there are at least two to choose between. */
export function pendingStepGroups(steps: PlanStep[]): StepGroup[] {
  const pending = steps.filter(({ status }) => status === 'pending')
  // Steps without a group add nothing, and the Set keeps the labels in the order in which they
  // first appear.
  const labels = [...new Set(pending.flatMap(({ groupFa }) => groupFa ?? []))]
  if (labels.length < 2) return []
  return labels.map((labelFa) => ({ labelFa, stepIds: idsOf(pending.filter(({ groupFa }) => groupFa === labelFa)) }))
}
