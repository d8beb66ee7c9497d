import { createPublishedValue } from '@/shell/base/published-value'
import type { AutomationsSummary } from './automation'

const summaries = createPublishedValue<AutomationsSummary>()

export const publishAutomationsSummary = summaries.publish

export const useAutomationsSummary = (workspaceId?: string | null) => ({ data: summaries.useValue(workspaceId) })
