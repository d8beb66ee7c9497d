/*
 * Holds, for each service, the rows that tie staff members to it, for components to share. A read
 * goes through `fetchByService`, where only the newest load of a service may write its answer. A
 * write calls the server first and touches the held rows only after it has answered. Rows change
 * through `changeRows`, which also wipes the last error, while a failed write sets the error and
 * throws it on to the caller. Signing out empties the store and forgets the running loads, so one
 * that answers late writes nothing.
 */
import { create } from 'zustand'
import { getErrorMessage } from '@/core/errors/error-message'
import { onSignOut } from '@/core/session/sign-out'
import type { StaffService } from './service'
import { type AssignedMember, type StaffListOptions, staffServicesApi } from './staff-services-api'

const STAFF_SERVICE_COPY = {
  loadFailed: 'همکارهای این خدمت دریافت نشد. دوباره امتحان کنید.',
  saveFailed: 'همکارهای این خدمت ذخیره نشد. دوباره امتحان کنید.',
  assignFailed: 'همکار به خدمت اضافه نشد. دوباره امتحان کنید.',
  removeFailed: 'همکار از خدمت حذف نشد. دوباره امتحان کنید.',
  toggleFailed: 'وضعیت همکار در این خدمت تغییر نکرد. دوباره امتحان کنید.',
}

export interface BulkAssignResult {
  added: number
  removed: number
  failed: number
}

interface StaffServiceState {
  byServiceId: Record<string, StaffService[]>
  isLoading: boolean
  error: string | null
  /** A failure shows only in `error`. */
  fetchByService(workspaceId: string, serviceId: string, options?: StaffListOptions): Promise<void>
  /**
   * Makes these the service's members. It asks the server who they are now, so a repeat sends only what is left.
   * With `touchedIds` only these are added or taken out: whatever a colleague has done with the others stands.
   */
  bulkAssign(
    workspaceId: string,
    serviceId: string,
    userIds: string[],
    touchedIds?: readonly string[],
  ): Promise<BulkAssignResult>
  assign(workspaceId: string, serviceId: string, userId: string): Promise<void>
  remove(workspaceId: string, serviceId: string, staffServiceId: string): Promise<void>
  toggleStatus(workspaceId: string, serviceId: string, staffServiceId: string): Promise<void>
  clear(): void
  setError(error: string | null): void
}

/** The staff list of a service names members and not their assignments, so such a row's id is made up. */
function rowOfMember(workspaceId: string, serviceId: string, member: AssignedMember): StaffService {
  // A missing name becomes an empty string, and the trim below drops the space it would leave
  // beside the other one.
  const firstName = member.firstName ?? ''
  const lastName = member.lastName ?? ''
  return {
    id: `${serviceId}:${member.id}`,
    userId: member.id,
    serviceId,
    workspaceId,
    isActive: true,
    user: { id: member.id, firstName, lastName, fullName: member.fullName || `${firstName} ${lastName}`.trim() },
    createdAt: new Date().toISOString(),
  }
}

/**
 * Unwraps the fulfilled values in their order. Rejections vanish here, so a caller learns of them
 * only by comparing lengths.
 */
const valuesOf = <Value>(outcomes: PromiseSettledResult<Value>[]) =>
  outcomes.flatMap((outcome) => (outcome.status === 'fulfilled' ? [outcome.value] : []))

/** The newest load of each service, while it runs. Only its answer is used. */
const running = new Map<string, { key: string; done: Promise<void> }>()

export const useStaffServiceStore = create<StaffServiceState>()((set, get) => {
  // Reads the state when the answer is in, not when the request went out, so edits that finished
  // in between are kept. A service that holds nothing yet starts from an empty list.
  function changeRows(serviceId: string, change: (rows: StaffService[]) => StaffService[]) {
    const { byServiceId } = get()
    set({ byServiceId: { ...byServiceId, [serviceId]: change(byServiceId[serviceId] ?? []) }, error: null })
  }

  // Made for `.catch`: throwing again stops the method at its await, so the rows stay as they
  // were.
  const failWith = (fallback: string) => (error: unknown) => {
    set({ error: getErrorMessage(error, fallback) })
    throw error
  }

  return {
    byServiceId: {},
    isLoading: false,
    error: null,

    fetchByService(workspaceId, serviceId, options) {
      // The filter is part of the key: "w1|s1|" and "w1|s1|true" are different loads, and the
      // later one takes over. An equal key shares the promise already running.
      const key = `${workspaceId}|${serviceId}|${options?.activeOnly ?? ''}`
      const newest = running.get(serviceId)
      if (newest?.key === key) return newest.done

      // A load that was replaced or cleared changes nothing, not even the loading flag. `done` is
      // assigned further down, which works because this runs only once the request has settled.
      const finish = (apply: () => void) => {
        if (running.get(serviceId)?.done !== done) return
        running.delete(serviceId)
        apply()
        set({ isLoading: false })
      }
      // A held row is preferred because it may carry the real assignment id, which removing and
      // toggling need. Order and membership follow the answer.
      const rowsOf = (staff: AssignedMember[]) => (held: StaffService[]) =>
        staff.map(
          (member) => held.find((row) => row.userId === member.id) ?? rowOfMember(workspaceId, serviceId, member),
        )

      const done: Promise<void> = staffServicesApi.getServiceAssignedStaff(workspaceId, serviceId, options).then(
        ({ staff }) => finish(() => changeRows(serviceId, rowsOf(staff))),
        (error) => finish(() => set({ error: getErrorMessage(error, STAFF_SERVICE_COPY.loadFailed) })),
      )
      // Registered before any answer can arrive. It overwrites an older load of the service, which
      // `finish` then ignores.
      running.set(serviceId, { key, done })
      set({ isLoading: true, error: null })
      return done
    },

    async bulkAssign(workspaceId, serviceId, userIds, touchedIds) {
      // Held rows will not do here, as their ids may be made up. Only active assignments are asked
      // for, so a member with an inactive one counts as missing and is added.
      const current = await staffServicesApi
        .getStaffServices(workspaceId, { serviceId, isActive: true })
        .catch(failWith(STAFF_SERVICE_COPY.saveFailed))
      const mayChange = (userId: string) => !touchedIds || touchedIds.includes(userId)
      // With A and B assigned and B and C wanted, C is added and A removed. If `touchedIds` holds
      // only C, A stays.
      const toAdd = userIds.filter((userId) => mayChange(userId) && !current.some((row) => row.userId === userId))
      const toRemove = current.filter(({ userId }) => mayChange(userId) && !userIds.includes(userId))

      const add = (userId: string) => staffServicesApi.assignStaffToService(workspaceId, { userId, serviceId })
      const remove = (row: StaffService) => staffServicesApi.removeStaffFromService(workspaceId, row.id).then(() => row)
      // One refusal must not stop the rest, so each call settles by itself and failures are
      // counted instead of thrown.
      const [added, removed] = await Promise.all([
        Promise.allSettled(toAdd.map(add)).then(valuesOf),
        Promise.allSettled(toRemove.map(remove)).then(valuesOf),
      ])

      // `remove` resolves with the very row object it was given, so `includes` can match by
      // identity. Rows whose removal failed stay listed.
      changeRows(serviceId, () => [...added, ...current.filter((row) => !removed.includes(row))])
      // Three to add with two added, and one to remove with none removed, gives 1 + 1 = 2 failed.
      const failed = toAdd.length - added.length + toRemove.length - removed.length
      return { added: added.length, removed: removed.length, failed }
    },

    async assign(workspaceId, serviceId, userId) {
      const added = await staffServicesApi
        .assignStaffToService(workspaceId, { userId, serviceId })
        .catch(failWith(STAFF_SERVICE_COPY.assignFailed))
      // Any row already held for this member is dropped first, or she would be listed twice.
      changeRows(serviceId, (rows) => [added, ...rows.filter((row) => row.userId !== userId)])
    },

    async remove(workspaceId, serviceId, staffServiceId) {
      await staffServicesApi
        .removeStaffFromService(workspaceId, staffServiceId)
        .catch(failWith(STAFF_SERVICE_COPY.removeFailed))
      changeRows(serviceId, (rows) => rows.filter((row) => row.id !== staffServiceId))
    },

    async toggleStatus(workspaceId, serviceId, staffServiceId) {
      const toggled = await staffServicesApi
        .toggleStatus(workspaceId, staffServiceId)
        .catch(failWith(STAFF_SERVICE_COPY.toggleFailed))
      // The server's row takes the old one's place, so the order stays. An id that is not held
      // changes nothing.
      changeRows(serviceId, (rows) => rows.map((row) => (row.id === staffServiceId ? toggled : row)))
    },

    clear() {
      running.clear()
      set({ byServiceId: {}, isLoading: false, error: null })
    },

    setError: (error) => set({ error }),
  }
})

onSignOut(() => useStaffServiceStore.getState().clear())
