import { SILENT } from '@/core/api/api-client'
import { errorCodeOf } from '@/core/errors/app-error'
import { toast } from '@/kit/feedback/toast'
import { workingHoursApi } from '../working-hours-api'
import { REOPEN_COPY } from './block-copy'

/** Deletes the block and says so; a failure is the caller's to tell. */
export async function reopenHours(workingHoursId: string) {
  try {
    await workingHoursApi.deleteWorkingHours(workingHoursId, SILENT)
  } catch (error) {
    // The answer to an earlier try was lost, or a colleague came first: the hours are open all the same.
    if (errorCodeOf(error) !== 'WORKING_HOURS_NOT_FOUND') throw error
  }
  toast.success(REOPEN_COPY.done)
}
