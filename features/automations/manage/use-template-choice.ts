/*
 * Keeps which template is chosen, supplies the drawer's props and runs the addition. `choose`
 * opens or closes the drawer, and `add` waits for the server before it closes the drawer and
 * leaves the screen. Each call of `choose` cancels the claim of a running addition to navigate;
 * the request itself goes on.
 */
import { useState } from 'react'
import { latest } from '@/core/latest'
import { useRouter } from '@/core/router'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import { useFormExit } from '@/shell/base/use-form-exit'
import type { AutomationConfig } from '../automation'
import { getTemplateDescription, getTemplateTitle } from '../automation-display'
import type { useAutomationTemplates } from './use-automation-templates'

/** The template whose drawer is open. Adding it closes the drawer and leaves for the list. */
export function useTemplateChoice(state: ReturnType<typeof useAutomationTemplates>, listPath: string) {
  const router = useRouter()
  const leave = useFormExit(() => router.replace(listPath))
  const [chosenId, setChosenId] = useState<string>()
  const [additions] = useState(latest)
  // Looked up afresh on each render, so the drawer also closes when the template drops out of the
  // list.
  const template = state.templates.find(({ id }) => id === chosenId)

  function choose(id?: string) {
    additions.cancel()
    setChosenId(id)
  }

  async function add(configOverrides?: AutomationConfig) {
    // Who has closed its drawer meanwhile stays where she is.
    const isStillChosen = additions.begin()
    // `isStillChosen` has to come last: it must be asked after the wait, when the drawer may have
    // been closed.
    if (!template || !(await state.addTemplate(template, configOverrides)) || !isStillChosen()) return
    choose(undefined)
    afterSheetClosed(leave)
  }

  const drawer = {
    variant: 'template' as const,
    open: Boolean(template),
    // The drawer is opened only through `choose`, so any change it reports can be taken as
    // closing.
    onOpenChange: () => choose(undefined),
    title: template && getTemplateTitle(template),
    description: template && getTemplateDescription(template),
    workspaceId: state.workspaceId,
    template,
    isRoleLimited: state.isRoleLimited,
    isCreating: state.creatingTemplateId === chosenId,
  }
  return { choose, add, drawer }
}
