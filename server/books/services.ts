/*
 * Writes a workspace's services and their assignments to members through the store it is handed.
 * Adding and changing share one step that refuses a category the store does not hold before
 * anything is written. Deleting keeps the service row with a time of deletion but removes its
 * assignment rows outright.
 */
import { type ServiceValues, toServiceInput } from '@/features/services/service-schema'
import { refuse } from '../platform/answers'
import type { Store, Stored } from '../platform/store'
import type { Member } from '../records/members'
import { megaCategories, type Service, services, staffServices } from '../records/services'

const SERVICES_COPY = {
  unknownCategory: 'این دسته دیگر در فهرست نیست. دستهٔ دیگری انتخاب کنید.',
}

/** Values without `description` empty it. */
function fieldsOf(store: Store, values: ServiceValues) {
  if (!store.get(megaCategories, values.megaCategoryId)) {
    refuse(422, 'MEGA_CATEGORY_NOT_FOUND', SERVICES_COPY.unknownCategory)
  }
  return { description: '', ...toServiceInput(values) }
}

export const addService = (store: Store, workspaceId: string, values: ServiceValues, id?: string) =>
  store.put(services, {
    ...fieldsOf(store, values),
    id,
    workspaceId,
    isActive: values.isActive ?? true,
    deletedAt: null,
  })

/**
 * The checked fields are spread last and win; `id`, `workspaceId` and other keys that they do not
 * carry stay as stored.
 */
export const changeService = (store: Store, service: Stored<Service>, values: ServiceValues) =>
  store.put(services, { ...service, ...fieldsOf(store, values) })

export function deleteService(store: Store, service: Stored<Service>, now: number) {
  store.put(services, { ...service, deletedAt: now })
  for (const { id } of store.list(staffServices, { workspaceId: service.workspaceId, serviceId: service.id })) {
    store.remove(staffServices, id)
  }
}

/** A member who is assigned already keeps her row, which becomes active again. */
export function assignService(store: Store, service: Stored<Service>, member: Stored<Member>) {
  const pair = { workspaceId: service.workspaceId, serviceId: service.id, userId: member.id }
  // The search does not ask for `isActive`, so a switched-off row is found too, and spreading it
  // below carries its id into the put. Without one, the spread adds nothing.
  const [earlier] = store.list(staffServices, pair)
  return store.put(staffServices, { ...earlier, ...pair, isActive: true })
}
