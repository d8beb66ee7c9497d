import { useRef, useState } from 'react'
import { tellFailure } from '@/core/api/tell-failure'
import { errorCodeOf, statusOf } from '@/core/errors/app-error'
import { ERROR_COPY } from '@/core/errors/error-copy'
import { useLiveRead } from '@/core/use-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { toast } from '@/kit/feedback/toast'
import { isRoleRefusal, useRoleLimit } from '@/shell/base/use-role-limit'
import type { Automation, AutomationConfig, AutomationGroup } from '../automation'
import { getAutomationDisplayName } from '../automation-display'
import { TOGGLE_ERROR_COPY } from '../automation-labels'
import { automationsApi } from '../automations-api'
import { MANAGE_COPY } from './manage-copy'
import { type RestoreCopy, restoreAutomation, toastWithUndo } from './undo'

export interface ListOptions<Item> {
  group?: AutomationGroup
  filter?: (item: Item) => boolean
  roleLimitedCopy: string
  listErrorCopy: string
  enabled?: boolean
}

/** The switches of one automation, numbered in the order in which they were made. */
interface Switches {
  latest: number
  confirmed: number
  /** What the confirmed one asked for. */
  isEnabled?: boolean
  toastId?: string | number
}

const readAutomations = async (workspaceId: string, filter: { group?: AutomationGroup }) =>
  (await automationsApi.getAutomations(workspaceId, filter)).automations

/** No better connection brings back what a colleague has removed. */
const isGone = (error: unknown) => statusOf(error) === 404

const merged = (listed: Automation, answer: Partial<Automation>): Automation => ({
  ...listed,
  ...answer,
  display: answer.display ?? listed.display,
  stats30d: answer.stats30d ?? listed.stats30d,
  automationTemplate: answer.automationTemplate ?? listed.automationTemplate,
})

/** The automations of the selected business, and the changes that a screen makes to them. */
export function useWorkspaceAutomations(options: ListOptions<Automation>) {
  const { group, filter = () => true, roleLimitedCopy, listErrorCopy, enabled = true } = options
  const workspaceId = useWorkspaceId()
  const { isRoleLimited, mayChange, noteFailure } = useRoleLimit(workspaceId, roleLimitedCopy)
  const list = useLiveRead(['automations'], readAutomations, enabled ? workspaceId : null, { group })
  // The list holds only what the server has confirmed. A switch on its way lies over it, so a failed one just goes.
  const [wanted, setWanted] = useState<Record<string, boolean | undefined>>({})
  const switchesById = useRef(new Map<string, Switches>())

  const merge = (id: string, answer: Partial<Automation>) =>
    list.setData((shown) => shown.map((listed) => (listed.id === id ? merged(listed, answer) : listed)))

  async function setEnabled(automation: Automation, isEnabled: boolean) {
    if (!workspaceId || !mayChange()) return
    const { id } = automation
    const switches = switchesById.current.get(id) ?? { latest: 0, confirmed: 0 }
    switchesById.current.set(id, switches)
    const number = ++switches.latest
    if (switches.toastId !== undefined) toast.dismiss(switches.toastId)
    setWanted((others) => ({ ...others, [id]: isEnabled }))

    try {
      const answer = await automationsApi.updateAutomation(workspaceId, id, { isEnabled }, { silent: true })
      if (number > switches.confirmed) {
        Object.assign(switches, { confirmed: number, isEnabled })
        merge(id, { isEnabled, ...(number === switches.latest && answer) })
      } else if (switches.confirmed === switches.latest && isEnabled !== switches.isEnabled) {
        // Answered last, it may also have been stored last: the server would send what the row shows as off.
        automationsApi
          .updateAutomation(workspaceId, id, { isEnabled: !isEnabled }, { silent: true })
          .catch(list.refresh)
      }
      if (number !== switches.latest) return
      const says = isEnabled ? MANAGE_COPY.switchedOn : MANAGE_COPY.switchedOff
      switches.toastId = toastWithUndo(says(getAutomationDisplayName(automation)), () =>
        setEnabled(automation, !isEnabled),
      )
    } catch (error) {
      if (number !== switches.latest) return
      noteFailure(error)
      toast.error(isRoleRefusal(error) ? roleLimitedCopy : isGone(error) ? ERROR_COPY.notFound : TOGGLE_ERROR_COPY)
    }
    setWanted((others) => ({ ...others, [id]: undefined }))
  }

  async function saveConfig({ id, config: shown }: Automation, changes: AutomationConfig) {
    if (!workspaceId || !mayChange()) return false
    try {
      // A config is stored whole, and another device may have changed its other fields since this page was read.
      const stored = (await automationsApi.getAutomationsQuietly(workspaceId))?.find((rule) => rule.id === id)
      const config = { ...(stored?.config ?? shown), ...changes }
      const answer = await automationsApi.updateAutomation(workspaceId, id, { config })
      merge(id, { ...answer, config: answer.config ?? config })
      return true
    } catch (error) {
      noteFailure(error)
      tellFailure(error, isGone(error) ? undefined : TOGGLE_ERROR_COPY)
      return false
    }
  }

  async function removeAutomation(automation: Automation, copy: RestoreCopy = MANAGE_COPY) {
    if (!workspaceId || !mayChange()) return 'failed'
    try {
      await automationsApi.deleteAutomation(workspaceId, automation.id)
    } catch (error) {
      noteFailure(error)
      tellFailure(error)
      return errorCodeOf(error) === 'AUTOMATION_NOT_REMOVABLE' ? 'not-removable' : 'failed'
    }
    // The undo of its last switch would find nothing to switch.
    const lastToast = switchesById.current.get(automation.id)?.toastId
    if (lastToast !== undefined) toast.dismiss(lastToast)
    list.setData((shown) => shown.filter(({ id }) => id !== automation.id))
    toastWithUndo(MANAGE_COPY.removed(getAutomationDisplayName(automation)), () =>
      restoreAutomation(workspaceId, automation, copy),
    )
    return 'removed'
  }

  const loadFailure = errorCodeOf(list.error) === 'WORKSPACE_ACCESS_DENIED' ? MANAGE_COPY.noAccess : listErrorCopy
  return {
    workspaceId,
    automations: (list.data ?? [])
      .filter(filter)
      .map((listed) => ({ ...listed, isEnabled: wanted[listed.id] ?? listed.isEnabled })),
    isLoading: enabled && list.status === 'loading',
    error: list.status === 'failed' ? loadFailure : null,
    isRoleLimited,
    refetch: list.reload,
    setEnabled,
    saveConfig,
    removeAutomation,
  }
}
