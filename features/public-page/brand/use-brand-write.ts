import { reasonOr } from '@/core/api/tell-failure'
import { toast } from '@/kit/feedback/toast'
import { useSave } from '@/shell/base/use-save'

/** One kind of write of the brand page, with its own busy flag. The user is told once how it ended. */
export function useBrandWrite(failedText: string) {
  const { busy, save } = useSave({ toastText: reasonOr(failedText) })
  const run = (doneText: string, write: () => Promise<void>) =>
    save(async () => {
      await write()
      toast.success(doneText)
    })
  return { busy, run }
}
