export type AutomationGroup = 'appointment' | 'owner' | 'care' | 'credit'

export type AutomationConfig = Record<string, unknown>

export interface AutomationDisplay {
  /** The template's key. */
  key?: string
  titleFa?: string
  /** When the message is sent. */
  whenFa?: string
  group?: AutomationGroup
}

/** A message that the platform offers. */
export interface AutomationTemplate {
  id: string
  /** The template's key, such as "deposit_requested_sms". */
  name: string
  title?: string
  description?: string | null
  /** Only a plain object counts. */
  defaultConfig?: unknown
  display?: AutomationDisplay
}

/** One automatic SMS message of a workspace. */
export interface Automation {
  id: string
  name?: string | null
  description?: string | null
  isEnabled: boolean
  config?: AutomationConfig
  automationTemplateId: string
  automationTemplate?: Pick<AutomationTemplate, 'name' | 'title' | 'description' | 'defaultConfig'>
  display?: AutomationDisplay & { removable?: boolean }
  stats30d?: { sent?: number | string; notSent?: number | string; topNotSentReasonFa?: string | null }
}

export interface AutomationCreateBody {
  automationTemplateId: string
  name: string
  description: string | null
  config: AutomationConfig
}

export type AutomationPatch = Partial<Pick<Automation, 'isEnabled' | 'config'>>

export interface AutomationsSummary {
  /** The SMS wallet. */
  wallet: {
    /** "low" and "empty" need attention, any other state is fine. */
    state: string
    daysLeft?: number | null
    /** Messages of the last 7 days that were not sent for want of balance. */
    blockedCount7d?: number
    balanceToman?: number
    /** Recipients whose messages will not go out tomorrow. */
    atRiskTomorrow?: number
  }
}

export interface AutomationPreview {
  /** As the recipient gets it. */
  text: string
  parts: number
  /** Of one such message. */
  costToman?: number
  /** At the pace of the last 30 days. */
  monthlyEstimate?: { costToman: number } | null
}

export const AUTOMATION_RUN_STATUSES = ['pending', 'running', 'completed', 'failed', 'skipped', 'canceled'] as const

export type AutomationRunStatus = (typeof AUTOMATION_RUN_STATUSES)[number]

export interface AutomationRun {
  id: string
  status: AutomationRunStatus
  customerName?: string | null
  startedAt?: string | null
  skipReason?: string | null
}

export interface AutomationRunsPage {
  runs?: AutomationRun[]
  pagination?: { page: number; pages: number }
}

export interface CreditReport {
  activeToman: number
  usedToman30d: number
  issuedToman30d: number
  ordersWithCredit30d: number
}

// The template keys that screens rely on.

/** Sent to a customer the moment she joins the waiting list. */
export const WAITLIST_JOINED_TEMPLATE = 'waitlist_joined_sms'

/** An automation of either is a sign that deposits were set up once. */
export const DEPOSIT_TEMPLATES = ['deposit_requested_sms', 'deposit_proof_rejected_sms']
