import { orAsStored } from '@/core/lost-answers'
import type { Automation, AutomationCreateBody } from '../automation'
import { automationsApi } from '../automations-api'

/**
 * The server decides whether a new automation is on, so a second request may be needed. Rejects when nothing was
 * created, and otherwise resolves to whether the switch stands as wanted.
 */
export async function createSwitched(workspaceId: string, body: AutomationCreateBody, isEnabled: boolean) {
  const findStored = async (isWanted: (automation: Automation) => boolean) =>
    (await automationsApi.getAutomationsQuietly(workspaceId))?.find(isWanted)

  // A business has one automation for a template, so one whose answer was lost can be looked up.
  const created = await orAsStored(automationsApi.createAutomation(workspaceId, body), () =>
    findStored(({ automationTemplateId }) => automationTemplateId === body.automationTemplateId),
  )
  if (created.isEnabled !== !isEnabled) return true
  const switching = orAsStored(
    automationsApi.updateAutomation(workspaceId, created.id, { isEnabled }, { silent: true }),
    () => findStored((automation) => automation.id === created.id && automation.isEnabled === isEnabled),
  )
  return switching.then(
    () => true,
    () => false,
  )
}
