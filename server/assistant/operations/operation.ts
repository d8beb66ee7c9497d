import type { PlanStep } from '@/features/assistant/model/plan-view'
import { refuse } from '../../platform/answers'
import type { WorkspaceNeed } from '../../platform/roles'
import { smsCostOf } from '../../records/sms-wallets'
import type { Scope } from '../scope'

const CHANGED_SINCE = 'این بخش بعد از کار راهنما دوباره عوض شده است و خودکار برنمی‌گردد.'

export interface StepFacts extends Pick<PlanStep, 'summaryFa'>, Partial<Pick<PlanStep, 'details' | 'sms' | 'money'>> {
  warning?: string
}

/** One kind of change that a plan can make. */
export interface Operation<Args, Trace> {
  /** The role that the same change needs on its own route. */
  need: WorkspaceNeed
  tier: PlanStep['tier']
  describe(scope: Scope, args: Args): StepFacts
  /** What the step is about to overwrite. It must stand still between proposal and approval, and between run and undo. */
  basis?(scope: Scope, args: Args): unknown
  run(scope: Scope, args: Args): Trace
  /** Absent where a customer has been told. */
  revert?(scope: Scope, args: Args, trace: Trace): void
}

export const operation = <Args, Trace>(definition: Operation<Args, Trace>) => definition

export const detail = (labelFa: string, valueFa: string) => ({ labelFa, valueFa })

export const oneSms = (text: string) => ({ text, recipients: 1, ...smsCostOf(text) })

export function refuseChangedSince(): never {
  refuse(409, 'AGENT_UNDO_CONFLICT', CHANGED_SINCE)
}
