import { WAITLIST_JOINED_TEMPLATE } from '@/features/automations/automation'
import { automations, automationTemplates } from '../records/automations'
import type { Seed } from './context'
import { SAMPLE } from './sample'

export const seedAutomations: Seed = ({ store }) => {
  const joined = store.put(automationTemplates, { name: WAITLIST_JOINED_TEMPLATE, title: 'ثبت در فهرست انتظار' })
  store.put(automations, { workspaceId: SAMPLE.businessA.id, automationTemplateId: joined.id, isEnabled: true })
}
