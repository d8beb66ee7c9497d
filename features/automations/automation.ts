/** One automatic SMS message of a workspace. */
export interface Automation {
  id: string
  isEnabled: boolean
  automationTemplateId: string
  /** `name` is the template's key. */
  automationTemplate?: { name: string; title?: string }
}

/** Sent to a customer the moment she joins the waiting list. */
export const WAITLIST_JOINED_TEMPLATE = 'waitlist_joined_sms'
