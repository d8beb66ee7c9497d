import { ok } from '../platform/answers'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { type Automation, automations, automationTemplates } from '../records/automations'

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
  ],
}
