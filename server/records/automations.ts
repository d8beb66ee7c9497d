import { defineKind } from '../platform/store'

/** An automatic SMS that the platform offers to every workspace. */
export interface AutomationTemplate {
  /** The key by which the panel knows it, "waitlist_joined_sms". */
  name: string
  title: string
}

export const automationTemplates = defineKind<AutomationTemplate>('automationTemplate', { unique: ({ name }) => name })

export interface Automation {
  workspaceId: string
  automationTemplateId: string
  isEnabled: boolean
}

export const automations = defineKind<Automation>('automation')
