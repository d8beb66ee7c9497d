import { useRouter } from '@/core/router'
import { previousRoute } from '@/shell/base/route-history'
import { useFormExit } from '@/shell/base/use-form-exit'
import { useUnsavedLeave } from '@/shell/base/use-unsaved-leave'
import { WORKSPACE_ONLINE_BASE } from './workspace-online-sections'

/** Leaves a section page for a path. Stepping back to it, where it lies beneath, keeps the form out of the history. */
export function useSectionExit() {
  const router = useRouter()
  return useFormExit((path: string) => (previousRoute() === path ? router.back() : router.replace(path)))
}

/** Guards a section page with unsaved changes. The page draws `sheet` once. */
export function useLeaveGuard(isDirty: boolean) {
  const exit = useSectionExit()
  const { ask, sheet } = useUnsavedLeave(isDirty, () => exit(WORKSPACE_ONLINE_BASE))
  return { leave: (path: string) => ask(() => exit(path)), sheet }
}
