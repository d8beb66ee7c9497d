import type { AutomationsSummary } from '@/features/automations/automation'
import { ok } from '../platform/answers'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { type Automation, automations, automationTemplates } from '../records/automations'
import { smsWalletSummary } from '../records/sms-wallets'

function answerOf(store: Store, { id, isEnabled, automationTemplateId }: Stored<Automation>) {
  const { name, title } = store.linked(automationTemplates, automationTemplateId)
  return { id, isEnabled, automationTemplateId, automationTemplate: { name, title } }
}

export const automationsArea: Area = {
  routes: [
    route('GET /workspaces/:workspaceId/automations', { need: 'member' }, ({ store, workspace }) => {
      const own = store.list(automations, { workspaceId: workspace.id })
      return ok({ automations: own.map((automation) => answerOf(store, automation)) })
    }),

    route('GET /workspaces/:workspaceId/automations/summary', { need: 'member' }, ({ store, now, workspace }) =>
      ok({ wallet: smsWalletSummary(store, workspace.id, now) } satisfies AutomationsSummary),
    ),
  ],
}
