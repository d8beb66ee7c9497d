import { useRouter } from '@/core/router'
import { previousRoute } from '@/shell/base/route-history'
import { useFormPage } from '@/shell/base/use-form-page'
import { WORKSPACE_ONLINE_BASE } from '../parts/workspace-online-sections'
import type { WorkspaceOnlineUpdate } from '../workspace-online'
import { workspaceOnlineApi } from '../workspace-online-api'

interface DetailsSaveOptions {
  workspaceId: string
  isDirty: boolean
  /** Under its id a repeated failure replaces the toast. */
  failure: { id: string; text: string }
  onFailure?: () => void
}

/** Saves a form's own fields, or leaves them after asking; both end on the overview. */
export function useDetailsSave({ workspaceId, isDirty, failure, onFailure }: DetailsSaveOptions) {
  const router = useRouter()
  const { busy, save, leave, sheet } = useFormPage({
    isDirty,
    // Stepping back to the overview, where it lies beneath, keeps the form out of the history.
    exit: () => (previousRoute() === WORKSPACE_ONLINE_BASE ? router.back() : router.replace(WORKSPACE_ONLINE_BASE)),
    toastText: failure.text,
    toastId: failure.id,
    onFailure,
  })

  return {
    busy,
    sheet,
    cancel: () => leave(),
    save: (fields: WorkspaceOnlineUpdate | (() => Promise<WorkspaceOnlineUpdate>)) =>
      save(async () => {
        await workspaceOnlineApi.update(workspaceId, typeof fields === 'function' ? await fields() : fields)
      }),
  }
}

/** A text as it was typed, or null where nothing but white space was. */
export const textOrNull = (text?: string | null) => (text?.trim() ? text : null)
