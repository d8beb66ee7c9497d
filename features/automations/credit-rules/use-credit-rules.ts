/*
 * Narrows the workspace's automations and the automation templates to credit recipes, giving both
 * hooks the same group and failure texts, so that the two lists differ only in their filter.
 */
import { isCreditRecipeAutomation, isCreditRecipeTemplate } from '../credit-recipes'
import { useAutomationTemplates } from '../manage/use-automation-templates'
import { useWorkspaceAutomations } from '../manage/use-workspace-automations'
import { CREDIT_LIST_ERROR_COPY, CREDIT_ROLE_LIMITED_COPY } from './credit-rules-copy'

const OF_CREDITS = {
  group: 'credit',
  roleLimitedCopy: CREDIT_ROLE_LIMITED_COPY,
  listErrorCopy: CREDIT_LIST_ERROR_COPY,
} as const

export const useCreditRules = () => useWorkspaceAutomations({ ...OF_CREDITS, filter: isCreditRecipeAutomation })

export const useCreditRuleTemplates = () => useAutomationTemplates({ ...OF_CREDITS, filter: isCreditRecipeTemplate })
