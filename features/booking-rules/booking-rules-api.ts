/*
 * Groups the requests for online booking settings, with each path built from the workspace id.
 * Reading and updating the rules share one path, and both answer with the whole view, so a caller
 * can take the stored values straight from a save.
 */
import { apiClient, SILENT } from '@/core/api/api-client'
import { readList } from '@/core/api/read-answer'
import { restPath } from '@/core/api/rest-path'
import type { OnlineAudience } from '@/features/team/workspace-member'
import type { BookingRules, BookingRulesView, WaitlistEntry } from './booking-rules'

export interface StaffOnline {
  onlineBookable: boolean
  onlineAudience: OnlineAudience
}

const rulesPath = (workspaceId: string) => restPath`/workspace/${workspaceId}/booking-rules`

/** No failure reaches the global toast: every caller has its own words for it. */
export const bookingRulesApi = {
  get: (workspaceId: string) => apiClient.get<BookingRulesView>(rulesPath(workspaceId), SILENT),

  // A patch with noShowThreshold must carry noShowAction too, since the two are written together.
  update: (workspaceId: string, patch: Partial<BookingRules>) =>
    apiClient.put<BookingRulesView>(rulesPath(workspaceId), patch, SILENT),

  async waitlist(workspaceId: string): Promise<WaitlistEntry[]> {
    const path = restPath`/workspace/${workspaceId}/waitlist`
    const answer = await apiClient.get<{ items?: unknown } | undefined>(path, SILENT)
    // The items are typed as unknown and left to readList; a missing answer reaches it as
    // undefined instead of throwing here.
    return readList(answer?.items)
  },

  setCustomerBlocked: (workspaceId: string, customerId: string, blocked: boolean) =>
    apiClient.put<{ onlineBookingBlocked: boolean }>(
      restPath`/workspace/${workspaceId}/customers/${customerId}/online-booking-block`,
      { blocked },
      SILENT,
    ),

  setStaffOnline: (workspaceId: string, userId: string, patch: Partial<StaffOnline>) =>
    apiClient.put<StaffOnline>(restPath`/workspace/${workspaceId}/staff/${userId}/online-booking`, patch, SILENT),
}
