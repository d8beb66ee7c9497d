/*
 * Keeps what the owner has ticked on a plan and turns it into the selection an approval sends.
 * Ticks sit in a store keyed by plan id, outside the card, together with the hash they were made
 * for. Each render derives the groups, left-out steps and money confirmations from the plan and
 * those ticks. Every change writes a whole new entry, which re-renders the hook's users.
 */
import { create } from 'zustand'
import { onSignOut } from '@/core/session/sign-out'
import type { PlanView } from '../model/plan-view'
import {
  type ApprovalSelection,
  approvalSelection,
  pendingMoneySteps,
  pendingStepGroups,
  stepsNeedingOwnApproval,
  unconfirmedMoneySteps,
} from './plan-approval'

const untouched = (hash: string) => ({ hash, confirmedIds: [] as string[], unticked: [] as string[], insists: false })

type Ticks = ReturnType<typeof untouched>

/** By plan. A card comes and goes with its surface, and the ticks must not. */
const useTicks = create<Record<string, Ticks>>()(() => ({}))
// The true replaces the state; a merge with an empty object would leave the previous owner's ticks
// in place.
onSignOut(() => useTicks.setState({}, true))

export type PlanChoices = ReturnType<typeof usePlanChoices>

/**
 * Adding does not look for duplicates, but removing takes out every copy of the entry.
 */
const toggled = (list: string[], entry: string, isIn: boolean) =>
  isIn ? [...list, entry] : list.filter((other) => other !== entry)

/** What the owner has ticked on a waiting plan. It counts for the hash that they saw, and for no other. */
export function usePlanChoices(plan: PlanView) {
  const kept = useTicks((ticks) => ticks[plan.id])
  const keep = (ticks: Ticks) => useTicks.setState({ [plan.id]: ticks })
  // A changed hash makes the kept ticks count as untouched at once. The old entry stays in the
  // store until the next change overwrites it.
  const choices = kept?.hash === plan.hash ? kept : untouched(plan.hash)
  const { confirmedIds, unticked } = choices

  const groups = pendingStepGroups(plan.steps)
  const leftOutIds = groups.flatMap(({ labelFa, stepIds }) => (unticked.includes(labelFa) ? stepIds : []))
  const remaining = plan.steps.filter(({ id, status }) => status === 'pending' && !leftOutIds.includes(id)).length

  // Left-out steps move from approved to skipped, and the Set keeps an id from being listed twice.
  // If approvalSelection gives a and b to run and c to skip, and the unticked group holds b and c,
  // the result runs a and skips c and b.
  function selection(withOwn: boolean): ApprovalSelection {
    const { stepIds, skipStepIds } = approvalSelection(plan, withOwn, confirmedIds)
    return {
      stepIds: stepIds.filter((id) => !leftOutIds.includes(id)),
      skipStepIds: [...new Set([...skipStepIds, ...leftOutIds])],
    }
  }

  return {
    groups,
    unticked,
    remaining,
    selection,
    leavesSomeOut: leftOutIds.length > 0,
    leavesNothing: groups.length > 0 && remaining === 0,
    ownSteps: stepsNeedingOwnApproval(plan),
    moneySteps: pendingMoneySteps(plan),
    unconfirmed: unconfirmedMoneySteps(plan, confirmedIds).filter(({ id }) => !leftOutIds.includes(id)),
    /** An approval was refused for want of a confirmation. */
    insists: choices.insists,
    insist: () => keep({ ...choices, insists: true }),
    // The flag is inverted because the list holds unticked labels: ticking a group removes its
    // label.
    tickGroup: (labelFa: string, isTicked: boolean) =>
      keep({ ...choices, unticked: toggled(unticked, labelFa, !isTicked) }),
    confirmOf: (stepId: string) => ({
      checked: confirmedIds.includes(stepId),
      // Any change to a confirmation also clears insists, so the demand does not outlast the
      // owner's response.
      onChange: (checked: boolean) =>
        keep({ ...choices, confirmedIds: toggled(confirmedIds, stepId, checked), insists: false }),
    }),
  }
}
