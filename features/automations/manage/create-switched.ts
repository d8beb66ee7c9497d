import { isNetworkError } from '@/core/errors/app-error'
import type { AutomationCreateBody } from '../automation'
import { automationsApi } from '../automations-api'

/** A business has one automation for a template, so one whose answer was lost can be looked up. */
async function createOrFind(workspaceId: string, body: AutomationCreateBody) {
  try {
    return await automationsApi.createAutomation(workspaceId, body)
  } catch (error) {
    const listed = isNetworkError(error) ? await automationsApi.getAutomationsQuietly(workspaceId) : null
    const stored = listed?.find(({ automationTemplateId }) => automationTemplateId === body.automationTemplateId)
    if (stored) return stored
    throw error
  }
}

/**
 * The server decides whether a new automation is on, so a second request may be needed. Rejects when nothing was
 * created, and otherwise resolves to whether the switch stands as wanted.
 */
export async function createSwitched(workspaceId: string, body: AutomationCreateBody, isEnabled: boolean) {
  const created = await createOrFind(workspaceId, body)
  if (created.isEnabled !== !isEnabled) return true
  try {
    await automationsApi.updateAutomation(workspaceId, created.id, { isEnabled }, { silent: true })
    return true
  } catch {
    return false
  }
}
