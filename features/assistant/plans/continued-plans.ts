// The assistant goes on by itself once after a plan: once for the whole tab, across surfaces and reloads.
import { tabStore } from '@/core/local-store'

export const CONTINUED_PLANS_KEY = 'vorli:continued-plans'

const MAX_STORED = 20

const continued = new Set<string>()

const storedIds = () => tabStore.get(CONTINUED_PLANS_KEY)?.split(',').filter(Boolean) ?? []

export const wasPlanContinued = (planId: string) => continued.has(planId) || storedIds().includes(planId)

export function markPlanContinued(planId: string) {
  continued.add(planId)
  tabStore.set(CONTINUED_PLANS_KEY, [...storedIds(), planId].slice(-MAX_STORED).join(','))
}
