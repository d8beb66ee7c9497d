/*
 * Offers the service catalogue of a workspace: members read it, admins change it, and the shared
 * categories are open to an account without a workspace. Handlers receive a parsed body and the
 * record named by the path, leave adding, changing and deleting to books, and answer with
 * serviceAnswer. The toggle writes to the store directly and flips the current value, so sending
 * it twice restores the first state.
 */
import { z } from 'zod'
import type { MegaCategory } from '@/features/services/service'
import { serviceSchema } from '@/features/services/service-schema'
import { addService, changeService, deleteService } from '../books/services'
import { ok } from '../platform/answers'
import { type Area, route } from '../platform/route'
import { megaCategories, serviceAnswer, services } from '../records/services'

/**
 * Piping from unknown lets raw input enter the schema shared with the features code. The
 * refinement adds whole numbers on top: a duration of 12.5 is refused.
 */
const serviceBody = z
  .pipe(z.unknown(), serviceSchema)
  .refine(
    ({ estimatedDuration, estimatedPrice }) => Number.isInteger(estimatedDuration) && Number.isInteger(estimatedPrice),
  )

export const servicesArea: Area = {
  routes: [
    route('GET /workspace/mega-categories', { need: 'account' }, ({ store }) =>
      ok({ megaCategories: store.list(megaCategories).map(({ id, name }): MegaCategory => ({ id, name })) }),
    ),

    route(
      'GET /workspace/:workspaceId/services',
      { need: 'member', query: z.object({ megaCategoryId: z.string().optional() }) },
      ({ store, workspace, query }) => {
        const list = store.list(services, { workspaceId: workspace.id, megaCategoryId: query.megaCategoryId })
        // Sorting a copy leaves the list from the store in its own order; a service just added
        // comes first.
        const newestFirst = list.toSorted((a, b) => b.createdAt - a.createdAt)
        return ok({ services: newestFirst.map((service) => serviceAnswer(store, service)) })
      },
    ),

    route('GET /workspace/:workspaceId/services/:id', { need: 'member', record: services }, ({ store, record }) =>
      ok({ service: serviceAnswer(store, record) }),
    ),

    route(
      'POST /workspace/:workspaceId/services',
      { need: 'admin', keyed: true, body: serviceBody },
      ({ store, workspace, body }) => ok({ service: serviceAnswer(store, addService(store, workspace.id, body)) }),
    ),

    route(
      'PUT /workspace/:workspaceId/services/:id',
      { need: 'admin', record: services, body: serviceBody },
      ({ store, record, body }) => ok({ service: serviceAnswer(store, changeService(store, record, body)) }),
    ),

    route(
      'PATCH /workspace/:workspaceId/services/:id/toggle-status',
      { need: 'admin', record: services },
      ({ store, record }) =>
        ok({ service: serviceAnswer(store, store.put(services, { ...record, isActive: !record.isActive })) }),
    ),

    route(
      'DELETE /workspace/:workspaceId/services/:id',
      { need: 'admin', record: services },
      ({ store, now, record }) => {
        // Takes the assignments of the service along, so none is left pointing to a missing one.
        deleteService(store, record, now)
        return ok()
      },
    ),
  ],
}
