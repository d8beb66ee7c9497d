import { z } from 'zod'
import type { MegaCategory } from '@/features/services/service'
import { type ServiceValues, serviceSchema, toServiceInput } from '@/features/services/service-schema'
import { ok, refuse } from '../platform/answers'
import { type Area, route } from '../platform/route'
import type { Store } from '../platform/store'
import { megaCategories, serviceAnswer, services, staffServices } from '../records/services'

const SERVICES_COPY = {
  unknownCategory: 'این دسته دیگر در فهرست نیست. دستهٔ دیگری انتخاب کنید.',
}

const serviceBody = z
  .pipe(z.unknown(), serviceSchema)
  .refine(
    ({ estimatedDuration, estimatedPrice }) => Number.isInteger(estimatedDuration) && Number.isInteger(estimatedPrice),
  )

/** A body without `description` empties it. */
function fieldsOf(store: Store, body: ServiceValues) {
  if (!store.get(megaCategories, body.megaCategoryId)) {
    refuse(422, 'MEGA_CATEGORY_NOT_FOUND', SERVICES_COPY.unknownCategory)
  }
  return { description: '', ...toServiceInput(body) }
}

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
        const newestFirst = list.toSorted((a, b) => b.createdAt - a.createdAt)
        return ok({ services: newestFirst.map((service) => serviceAnswer(store, service)) })
      },
    ),

    route('GET /workspace/:workspaceId/services/:id', { need: 'member', record: services }, ({ store, record }) =>
      ok({ service: serviceAnswer(store, record) }),
    ),

    route(
      'POST /workspace/:workspaceId/services',
      { need: 'member', keyed: true, body: serviceBody },
      ({ store, workspace, body }) => {
        const place = { workspaceId: workspace.id, isActive: body.isActive ?? true, deletedAt: null }
        return ok({ service: serviceAnswer(store, store.put(services, { ...fieldsOf(store, body), ...place })) })
      },
    ),

    route(
      'PUT /workspace/:workspaceId/services/:id',
      { need: 'member', record: services, body: serviceBody },
      ({ store, record, body }) =>
        ok({ service: serviceAnswer(store, store.put(services, { ...record, ...fieldsOf(store, body) })) }),
    ),

    route(
      'PATCH /workspace/:workspaceId/services/:id/toggle-status',
      { need: 'member', record: services },
      ({ store, record }) =>
        ok({ service: serviceAnswer(store, store.put(services, { ...record, isActive: !record.isActive })) }),
    ),

    route(
      'DELETE /workspace/:workspaceId/services/:id',
      { need: 'member', record: services },
      ({ store, now, workspace, record }) => {
        store.put(services, { ...record, deletedAt: now })
        for (const { id } of store.list(staffServices, { workspaceId: workspace.id, serviceId: record.id })) {
          store.remove(staffServices, id)
        }
        return ok()
      },
    ),
  ],
}
