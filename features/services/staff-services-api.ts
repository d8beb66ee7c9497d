/*
 * Wraps the staff-service endpoints: it builds each path from ids, sends the request through the
 * shared client and unwraps the answer. Calls about one assignment read it with `readRow`, and
 * lists of assignments or staff pass through `readList`. The bulk assignment and the list of a
 * member's services hand on the answer's data as it came, so their callers must expect undefined.
 */
import { apiClient } from '@/core/api/api-client'
import { deleteRecord } from '@/core/api/delete-record'
import { readList, required } from '@/core/api/read-answer'
import { restPath } from '@/core/api/rest-path'
import { ERROR_COPY } from '@/core/errors/error-copy'
import type { Service, StaffService, StaffServiceUser } from './service'

/** A member as the staff list of one service names her. */
export type AssignedMember = Pick<StaffServiceUser, 'id'> & Partial<StaffServiceUser>

export interface StaffListOptions {
  activeOnly?: boolean
}

/** Except for the staff list of a service, the answers of this resource lie one level deeper than usual. */
type Nested<Data> = { data?: Partial<Data> } | undefined

const rowsPath = (workspaceId: string) => restPath`/staff-services/${workspaceId}`
const rowPath = (workspaceId: string, id: string) => restPath`/staff-services/${workspaceId}/${id}`

/**
 * Every level of the answer may be absent, so the row is looked up step by step and then demanded,
 * with the general error text for when it is missing.
 */
function readRow(answer: Nested<{ staffService: StaffService }>): StaffService {
  return required(answer?.data?.staffService, ERROR_COPY.unknown)
}

export const staffServicesApi = {
  // Without a query no filter is sent, which asks for the assignments of the whole workspace.
  async getStaffServices(
    workspaceId: string,
    query: Partial<Pick<StaffService, 'serviceId' | 'userId' | 'isActive'>> = {},
  ): Promise<StaffService[]> {
    const answer = await apiClient.get<Nested<{ staffServices: unknown }>>(rowsPath(workspaceId), { params: query })
    return readList(answer?.data?.staffServices)
  },

  getStaffServiceById: async (workspaceId: string, id: string) =>
    readRow(await apiClient.get(rowPath(workspaceId, id))),

  assignStaffToService: async (workspaceId: string, body: { userId: string; serviceId: string }) =>
    readRow(await apiClient.post(rowsPath(workspaceId), body, { params: { workspaceId } })),

  async bulkAssignStaffToService(workspaceId: string, body: { userIds: string[]; serviceId: string }) {
    // The ids are already in the path from `rowsPath`, so the fixed ending is simply appended.
    const path = `${rowsPath(workspaceId)}/bulk-assign`
    return (await apiClient.post<Nested<{ staffServices: StaffService[] }>>(path, body))?.data
  },

  removeStaffFromService: (workspaceId: string, id: string) => deleteRecord(rowPath(workspaceId, id), 'NOT_FOUND'),

  // No body is sent: the new status is read from the row that comes back, not worked out here.
  toggleStatus: async (workspaceId: string, id: string) =>
    readRow(await apiClient.patch(`${rowPath(workspaceId, id)}/toggle-status`)),

  async getStaffAssignedServices(workspaceId: string, userId: string, query?: StaffListOptions) {
    const path = restPath`/staff-services/${workspaceId}/user/${userId}/services`
    return (await apiClient.get<Nested<{ services: Service[] }>>(path, { params: query }))?.data
  },

  async getServiceAssignedStaff(
    workspaceId: string,
    serviceId: string,
    options?: StaffListOptions,
  ): Promise<{ staff: AssignedMember[] }> {
    const path = restPath`/staff-services/${workspaceId}/service/${serviceId}/staff`
    // Here `staff` lies at the top of the answer. Spreading absent options adds nothing, so then
    // only the workspace id is sent.
    const answer = await apiClient.get<{ staff?: unknown } | undefined>(path, { params: { workspaceId, ...options } })
    return { staff: readList(answer?.staff) }
  },
}
