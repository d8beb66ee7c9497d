import type { Automation } from './automation'

export const AUTOMATIONS_PATH = '/settings/automations'
export const AUTOMATION_TEMPLATES_PATH = '/settings/automations/templates'
export const CUSTOMER_CREDITS_PATH = '/settings/customer-credits'
export const CUSTOMER_CREDIT_RULE_PATH = '/settings/customer-credits/rule'
export const CUSTOMER_CREDIT_TEMPLATES_PATH = '/settings/customer-credits/templates'
export const WALLET_CHARGE_HREF = '/settings/wallet'

export const automationRunsPath = ({ id }: Automation) => `${AUTOMATIONS_PATH}/${encodeURIComponent(id)}/runs`

export const creditRuleRunsPath = (rule: Automation) => `${automationRunsPath(rule)}?from=credits`

/** By its key where it has one: that outlasts a removal and its undo, which give the rule a new id. */
export const creditRulePath = ({ id, display }: Automation) =>
  `${CUSTOMER_CREDIT_RULE_PATH}?kind=${encodeURIComponent(display?.key || id)}`
