import { useState } from 'react'
import { toastQuietFailure } from '@/core/api/toast-quiet-failure'
import { isAppError } from '@/core/errors/app-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { toast } from '@/kit/feedback/toast'

/** One kind of write of the brand page, with its own busy flag. The user is told once how it ended. */
export function useBrandWrite(failedText: string) {
  const [busy, setBusy] = useState(false)

  async function run(doneText: string, write: () => Promise<void>) {
    setBusy(true)
    try {
      await write()
      toast.success(doneText)
    } catch (error) {
      if (isAppError(error)) toastQuietFailure(error, failedText)
      else toast.error(getErrorMessage(error, failedText))
    } finally {
      setBusy(false)
    }
  }

  return { busy, run }
}
