/*
 * Lists the templates that the selected business can still add, and adds one. The list comes from
 * comparing all templates with the existing automations, and is then narrowed by the screen's
 * filter. Adding goes through `createSwitched`, and the added template is taken out of the local
 * list. Refusals by role are kept apart from other failures, both when reading and when adding.
 */
import { useState } from 'react'
import { tellFailure } from '@/core/api/tell-failure'
import { useLiveRead } from '@/core/use-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { toast } from '@/kit/feedback/toast'
import { isRoleRefusal, useRoleLimit } from '@/shell/base/use-role-limit'
import type { AutomationConfig, AutomationGroup, AutomationTemplate } from '../automation'
import { getTemplateTitle, normalizeTemplateDefaultConfig } from '../automation-display'
import { automationsApi } from '../automations-api'
import { createSwitched } from './create-switched'
import { MANAGE_COPY } from './manage-copy'
import type { ListOptions } from './use-workspace-automations'

async function readUnusedTemplates(workspaceId: string, filter: { group?: AutomationGroup }) {
  // Both reads run side by side, and the failure of either fails the whole list. Given templates
  // t1 and t2 and one automation made from t1, only t2 is left.
  const [templates, { automations }] = await Promise.all([
    automationsApi.getTemplates(workspaceId, filter),
    automationsApi.getAutomations(workspaceId, filter),
  ])
  const used = new Set(automations.map(({ automationTemplateId }) => automationTemplateId))
  return templates.filter(({ id }) => !used.has(id))
}

/** The templates that the selected business has not added yet, and adding one. */
export function useAutomationTemplates(options: ListOptions<AutomationTemplate>) {
  const { group, filter = () => true, roleLimitedCopy, listErrorCopy, enabled = true } = options
  const workspaceId = useWorkspaceId()
  const { isRoleLimited, mayChange, noteFailure } = useRoleLimit(workspaceId, roleLimitedCopy)
  const list = useLiveRead(['automations'], readUnusedTemplates, enabled ? workspaceId : null, { group })
  const [creatingTemplateId, setCreatingTemplateId] = useState<string | null>(null)
  // A list refused by role sets `isRoleLimited` and leaves `error` null, so the screen shows the
  // role notice and not a loading error.
  const isRefused = isRoleRefusal(list.error)

  // Resolves to whether the automation now exists, not whether it is on. `configOverrides` win
  // over the template's defaults, field by field.
  async function addTemplate(template: AutomationTemplate, configOverrides?: AutomationConfig) {
    if (!workspaceId || !mayChange()) return false
    const title = getTemplateTitle(template)
    const body = {
      automationTemplateId: template.id,
      name: title,
      description: template.description || null,
      config: { ...normalizeTemplateDefaultConfig(template.defaultConfig), ...configOverrides },
    }
    setCreatingTemplateId(template.id)
    try {
      if (await createSwitched(workspaceId, body, true)) toast.success(MANAGE_COPY.added(title))
      else toast.warning(MANAGE_COPY.addedButOff(title))
      // Runs in both cases above, because an automation that stayed off has still used up its
      // template.
      list.setData((shown) => shown.filter(({ id }) => id !== template.id))
      return true
    } catch (error) {
      noteFailure(error)
      tellFailure(error)
      return false
    } finally {
      // Runs after the returns above too, so no outcome leaves the template marked as being
      // created.
      setCreatingTemplateId(null)
    }
  }

  return {
    workspaceId,
    templates: (list.data ?? []).filter(filter),
    isLoading: enabled && list.status === 'loading',
    error: list.status === 'failed' && !isRefused ? listErrorCopy : null,
    isRoleLimited: isRoleLimited || isRefused,
    creatingTemplateId,
    refetch: list.reload,
    addTemplate,
  }
}
