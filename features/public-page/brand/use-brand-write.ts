import { useState } from 'react'
import { toast } from '@/kit/feedback/toast'
import { showEditorError } from '../show-editor-error'

/** One kind of write of the brand page, with its own busy flag. The user is told once how it ended. */
export function useBrandWrite(failedText: string) {
  const [busy, setBusy] = useState(false)

  async function run(doneText: string, write: () => Promise<void>) {
    setBusy(true)
    try {
      await write()
      toast.success(doneText)
    } catch (error) {
      showEditorError(error, failedText)
    } finally {
      setBusy(false)
    }
  }

  return { busy, run }
}
