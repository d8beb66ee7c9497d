import { createPublishedValue } from '@/shell/base/published-value'

export interface AutomationsSummary {
  /** The SMS wallet: "low" and "empty" need attention, any other state is fine. */
  wallet?: { state: string } | null
}

const summaries = createPublishedValue<AutomationsSummary>()

export const publishAutomationsSummary = summaries.publish

export const useAutomationsSummary = (workspaceId?: string | null) => ({ data: summaries.useValue(workspaceId) })
