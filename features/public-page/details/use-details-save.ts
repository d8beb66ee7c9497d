import { toast } from '@/kit/feedback/toast'
import { useSave } from '@/shell/base/use-save'
import { useLeaveGuard, useSectionExit } from '../use-leave-guard'
import type { WorkspaceOnlineUpdate } from '../workspace-online'
import { workspaceOnlineApi } from '../workspace-online-api'
import { WORKSPACE_ONLINE_BASE } from '../workspace-online-sections'

interface DetailsSaveOptions {
  workspaceId: string
  isDirty: boolean
  /** Under its id a repeated failure replaces the toast. */
  failure: { id: string; text: string }
}

/** Saves a form's own fields, or leaves them after asking; both end on the overview. */
export function useDetailsSave({ workspaceId, isDirty, failure }: DetailsSaveOptions) {
  const exit = useSectionExit()
  const { stage, busy, save } = useSave({
    onSaved: () => exit(WORKSPACE_ONLINE_BASE),
    onFailure: () => toast.error(failure.text, { id: failure.id }),
  })
  const { leave, sheet } = useLeaveGuard(isDirty && stage !== 'saved')

  return {
    busy,
    sheet,
    cancel: () => leave(WORKSPACE_ONLINE_BASE),
    save: (fields: WorkspaceOnlineUpdate) =>
      save(async () => {
        await workspaceOnlineApi.update(workspaceId, fields)
        toast.dismiss(failure.id)
      }),
  }
}

/** A text as it was typed, or null where nothing but white space was. */
export const textOrNull = (text?: string | null) => (text?.trim() ? text : null)
