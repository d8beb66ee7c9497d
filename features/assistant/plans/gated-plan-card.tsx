import { shouldRenderPlanCard } from '../model/plan-rules'
import type { PlanView } from '../model/plan-view'
import { PlanCard, type PlanCardProps } from './plan-card'

interface GatedPlanCardProps extends Omit<PlanCardProps, 'plan'> {
  plan: PlanView | null | undefined
  actionsEnabled: boolean | undefined
}

/** While the assistant may only answer, its plans are not drawn. */
export function GatedPlanCard({ plan, actionsEnabled, ...props }: GatedPlanCardProps) {
  return shouldRenderPlanCard(actionsEnabled, plan) ? <PlanCard plan={plan} {...props} /> : null
}
