import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import type { UnsavedCopy } from '@/kit/overlays/unsaved-changes-sheet'
import { useFormExit } from './use-form-exit'
import { type SaveOptions, useSave } from './use-save'
import { useUnsavedLeave } from './use-unsaved-leave'

interface FormPageOptions<Result> extends SaveOptions<Result> {
  isDirty: boolean
  /** The way out, as `useFormExit` takes it; also after a save, unless `onSaved` leads elsewhere. */
  exit: string | (() => void)
  /** The page is still there after a save, and goes on with what was stored. */
  stays?: boolean
  leaveCopy?: UnsavedCopy
}

/**
 * A page with a draft: it saves, asks before unsaved input is dropped, and is left through `leave`. The caller draws
 * `sheet` once, and lets `hasChanges` decide whether there is something to save. Nobody is asked during a save, which
 * leaving would not take back: if it fails, a toast says so.
 */
export function useFormPage<Result = unknown>(options: FormPageOptions<Result>) {
  const { isDirty, exit, stays, leaveCopy, onSaved, ...saveOptions } = options
  const leave = useFormExit(exit)
  const leaveSaved = useFormExit(onSaved ?? exit)
  const saving = useSave<Result>({
    ...saveOptions,
    // The save may have come from a confirmation, which is still closing.
    onSaved: stays ? undefined : (result) => afterSheetClosed(() => leaveSaved(result)),
  })
  const hasChanges = isDirty || saving.isUnsure
  const { ask, sheet } = useUnsavedLeave(hasChanges && !saving.busy, leave, leaveCopy)
  return { ...saving, hasChanges, leave: ask, sheet }
}

export type FormPage = ReturnType<typeof useFormPage>
