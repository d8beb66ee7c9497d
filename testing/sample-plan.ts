import { type PlanView, parsePlanView } from '@/features/assistant/model/plan-view'

type Fields = Record<string, unknown>

/** A waiting plan "p1" of the assistant, read as the server's answer is. Its steps are "s1", "s2" and so on. */
export const samplePlan = (steps: Fields[] = [{}], fields: Fields = {}): PlanView =>
  parsePlanView({
    id: 'p1',
    hash: 'h1',
    status: 'pending_approval',
    steps: steps.map((step, index) => ({
      id: `s${index + 1}`,
      status: 'pending',
      summaryFa: `کار ${index + 1}`,
      ...step,
    })),
    ...fields,
  })!
