import { toast } from '@/kit/feedback/toast'
import { workingHoursApi } from '../working-hours-api'
import { REOPEN_COPY } from './block-copy'

/** Deletes the block and says so; a failure is the caller's to tell. */
export async function reopenHours(workingHoursId: string) {
  await workingHoursApi.deleteWorkingHours(workingHoursId)
  toast.success(REOPEN_COPY.done)
}
