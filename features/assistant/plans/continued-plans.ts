// The assistant goes on by itself once after a plan: once for the whole tab, across surfaces and reloads. It has another
// word on a plan that failed halfway and was finished then.
import { tabStore } from '@/core/local-store'
import type { PlanView } from '../model/plan-view'

export const CONTINUED_PLANS_KEY = 'vorli:continued-plans'

const MAX_STORED = 20

const continued = new Set<string>()

const storedIds = () => tabStore.get(CONTINUED_PLANS_KEY)?.split(',').filter(Boolean) ?? []

const endOf = ({ id, status }: PlanView) => (status === 'partially_failed' ? `${id}:failed` : id)

export const wasPlanContinued = (plan: PlanView) => continued.has(endOf(plan)) || storedIds().includes(endOf(plan))

export function markPlanContinued(plan: PlanView) {
  continued.add(endOf(plan))
  tabStore.set(CONTINUED_PLANS_KEY, [...storedIds(), endOf(plan)].slice(-MAX_STORED).join(','))
}
