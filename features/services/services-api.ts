/*
 * Wraps the HTTP calls for a workspace's services. Paths are built by two helpers, and each call
 * runs inside `reported`. Calls that answer with a single service share `oneService`, which
 * unwraps the record and supplies a message for an answer without one.
 */
import { apiClient } from '@/core/api/api-client'
import { deleteRecord } from '@/core/api/delete-record'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { readList, required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import type { Service, ServiceInput } from './service'

/**
 * Used when a request succeeds but its answer holds no service, so each text names the action that
 * was tried.
 */
const NO_RECORD_COPY = {
  read: 'خدمت پیدا نشد.',
  create: 'خدمت ثبت نشد.',
  update: 'خدمت ذخیره نشد.',
  toggle: 'وضعیت خدمت عوض نشد.',
}

type ServiceAnswer = { service?: Service } | undefined

/**
 * The ids go in through the `restPath` tag, not plain string joining; `servicePath` extends this
 * path with a tagged part of its own.
 */
const servicesPath = (workspaceId: string) => restPath`/workspace/${workspaceId}/services`
const servicePath = (workspaceId: string, serviceId: string) => servicesPath(workspaceId) + restPath`/${serviceId}`

/**
 * The request is awaited inside the `reported` callback, so a rejected request and a missing
 * record both surface there. Taking `request` as a function also keeps the call from starting
 * before `reported` runs it.
 */
function oneService(whenMissing: string, request: () => Promise<ServiceAnswer>): Promise<Service> {
  return reported(async () => required((await request())?.service, whenMissing))
}

export const servicesApi = {
  getServices: (workspaceId: string, megaCategoryId?: string | null) =>
    reported(async (): Promise<Service[]> => {
      // Null and an empty text both become undefined, which stands for no category filter.
      const params = { megaCategoryId: megaCategoryId || undefined }
      const answer = await apiClient.get<{ services?: unknown } | undefined>(servicesPath(workspaceId), { params })
      return readList(answer?.services)
    }),

  getServiceById: (workspaceId: string, serviceId: string) =>
    oneService(NO_RECORD_COPY.read, () => apiClient.get(servicePath(workspaceId, serviceId))),

  // The key comes from the caller, which can pass the same one again when it repeats the same
  // creation.
  createService: (workspaceId: string, body: ServiceInput, idempotencyKey: string) =>
    oneService(NO_RECORD_COPY.create, () =>
      apiClient.post(servicesPath(workspaceId), body, withIdempotencyKey({}, idempotencyKey)),
    ),

  updateService: (workspaceId: string, serviceId: string, body: ServiceInput) =>
    oneService(NO_RECORD_COPY.update, () => apiClient.put(servicePath(workspaceId, serviceId), body)),

  deleteService: (workspaceId: string, serviceId: string) =>
    reported(() => deleteRecord(servicePath(workspaceId, serviceId), 'SERVICE_NOT_FOUND')),

  // The request does not name the wanted state, so the new one has to be taken from the returned
  // service.
  toggleServiceStatus: (workspaceId: string, serviceId: string) =>
    oneService(NO_RECORD_COPY.toggle, () => apiClient.patch(`${servicePath(workspaceId, serviceId)}/toggle-status`)),
}
