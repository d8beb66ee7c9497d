// An undo toast outlives its screen, so nothing here reads the selected business or a screen's state.

import { tellFailure } from '@/core/api/tell-failure'
import { TOUCH_TOAST_ACTION_STYLE, toast } from '@/kit/feedback/toast'
import type { Automation } from '../automation'
import { getAutomationDisplayName } from '../automation-display'
import { TOGGLE_ERROR_COPY } from '../automation-labels'
import { createSwitched } from './create-switched'
import { MANAGE_COPY } from './manage-copy'

export interface RestoreCopy {
  restored?: string
  notRestored: string
}

export const toastWithUndo = (text: string, onClick: () => void) =>
  toast.success(text, { action: { label: MANAGE_COPY.undo, onClick }, actionButtonStyle: TOUCH_TOAST_ACTION_STYLE })

/** Creates the automation anew, with the settings and the switch that it had. */
export async function restoreAutomation(workspaceId: string, removed: Automation, copy: RestoreCopy) {
  const body = {
    automationTemplateId: removed.automationTemplateId,
    name: removed.name || getAutomationDisplayName(removed),
    description: removed.description ?? null,
    config: removed.config ?? {},
  }
  try {
    if (!(await createSwitched(workspaceId, body, removed.isEnabled))) toast.error(TOGGLE_ERROR_COPY)
    else if (copy.restored) toast.success(copy.restored)
  } catch (error) {
    tellFailure(error, copy.notRestored)
  }
}
