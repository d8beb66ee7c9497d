import type { AutomationRunStatus } from '@/features/automations/automation'
import type { SkipReason } from '@/features/automations/automation-labels'
import type { RecipeConfig } from '@/features/automations/credit-recipes'
import { defineKind, type Store } from '../platform/store'
import { type TemplateKey, templateOf } from './automation-templates'

export interface Automation {
  workspaceId: string
  templateKey: TemplateKey
  name: string
  description: string | null
  isEnabled: boolean
  /** What it lacks comes from the template. */
  config: RecipeConfig
  /** What the clock brought up to this moment has been sent, or fell into a time when it was off. */
  settledUntil: number
}

export const automations = defineKind<Automation>('workspaceAutomation', {
  unique: ({ templateKey }) => templateKey,
  missing: ['WORKSPACE_AUTOMATION_NOT_FOUND', 'این پیامک خودکار پیدا نشد.'],
})

export const automationOf = (store: Store, workspaceId: string, key: TemplateKey) =>
  store.findUnique(automations, key, workspaceId)

export const configOf = ({ templateKey, config }: Pick<Automation, 'templateKey' | 'config'>): RecipeConfig => ({
  ...templateOf(templateKey).defaultConfig,
  ...config,
})

/** It names the template and not the automation, so that the history outlasts a removal and its undo. */
export interface AutomationRun {
  workspaceId: string
  templateKey: TemplateKey
  /** Null for a message to the owner. */
  customerId: string | null
  status: AutomationRunStatus
  skipReason: SkipReason | null
  /** The credit that a rule gave, and the order that earned it. */
  reward?: { creditId: string; orderId?: string }
}

export const automationRuns = defineKind<AutomationRun>('automationRun', {
  missing: ['AUTOMATION_RUN_NOT_FOUND', 'این ارسال پیدا نشد.'],
})
