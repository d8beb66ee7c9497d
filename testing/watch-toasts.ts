import { toast } from 'sonner'
import { vi } from 'vitest'
// Loaded ahead, as Sonner is: the toast of one test would else reach the next.
import '@/core/errors/error-code-copy'

/** Records the error toasts from now on. The returned function waits for those under way and gives their texts. */
export function watchErrorToasts() {
  const shown = vi.spyOn(toast, 'error').mockReturnValue('')
  return async () => {
    // The general toast waits for the caller's words.
    await new Promise((resolve) => setTimeout(resolve))
    await vi.dynamicImportSettled()
    return shown.mock.calls.map(([text]) => text)
  }
}
