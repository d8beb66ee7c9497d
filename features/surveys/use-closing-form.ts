import { useRouter } from '@/core/router'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import { useFormExit } from '@/shell/base/use-form-exit'
import { useSave } from '@/shell/base/use-save'
import { useUnsavedLeave } from '@/shell/base/use-unsaved-leave'

/** A form page that guards its changes and goes on to `nextPath` once they are saved. Draw `leaveSheet` once. */
export function useClosingForm(isChanged: boolean, nextPath: string) {
  const router = useRouter()
  const exit = useFormExit(() => router.push(nextPath))
  // The save may have come from a confirmation, which is still closing.
  const { stage, busy, save } = useSave({ onSaved: () => afterSheetClosed(exit) })
  const { sheet: leaveSheet } = useUnsavedLeave(isChanged && stage !== 'saved', exit)
  return { busy, save, leaveSheet }
}
