/*
 * Manages which members of a workspace perform which services. Each link is a staffServices row
 * with its own isActive flag, and the routes read the rows from either side, by service or by
 * member. Members can read; assigning, toggling and deleting need an admin. Single and bulk
 * assignment share one helper, so both follow the same rules.
 */
import { z } from 'zod'
import { assignService } from '../books/services'
import { ok } from '../platform/answers'
import { flagField } from '../platform/input'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import { members } from '../records/members'
import { serviceAnswer, services, staffServiceAnswer, staffServices } from '../records/services'

/** The answers of this resource lie one level deeper than those of the others. */
const nested = (data: object) => ok({ data })

const activeOnlyQuery = z.object({ activeOnly: flagField.optional() })

/**
 * Resolves both ids through the request's own find before linking them, so assignService works on
 * records and not on raw ids.
 */
const assign = ({ store, find }: WorkspaceContext, serviceId: string, userId: string) =>
  staffServiceAnswer(store, assignService(store, find(services, serviceId), find(members, userId)))

export const staffServicesArea: Area = {
  routes: [
    route(
      'GET /staff-services/:workspaceId',
      {
        need: 'member',
        query: z.object({ serviceId: z.string(), userId: z.string(), isActive: flagField }).partial(),
      },
      ({ store, workspace, query }) => {
        // Filters that were not sent are absent from the query and narrow nothing. The schema
        // knows no workspaceId, so the spread cannot replace the one set before it.
        const rows = store.list(staffServices, { workspaceId: workspace.id, ...query })
        return nested({ staffServices: rows.map((row) => staffServiceAnswer(store, row)) })
      },
    ),

    route('GET /staff-services/:workspaceId/:id', { need: 'member', record: staffServices }, ({ store, record }) =>
      nested({ staffService: staffServiceAnswer(store, record) }),
    ),

    route(
      'GET /staff-services/:workspaceId/service/:id/staff',
      { need: 'member', record: services, query: activeOnlyQuery },
      ({ store, record, query }) => {
        const rows = serviceAnswer(store, record).staffServices
        // Without activeOnly every row passes; with it, only active ones do. The answer holds the
        // people themselves, not the links, and is not nested.
        return ok({ staff: rows.filter((row) => row.isActive || !query.activeOnly).map((row) => row.user) })
      },
    ),

    route(
      'GET /staff-services/:workspaceId/user/:id/services',
      { need: 'member', record: members, query: activeOnlyQuery },
      ({ store, workspace, record, query }) => {
        // A false flag has to become undefined, because a filter of `isActive: false` would list
        // only the inactive links instead of all of them.
        const isActive = query.activeOnly || undefined
        const rows = store.list(staffServices, { workspaceId: workspace.id, userId: record.id, isActive })
        return nested({ services: rows.map((row) => serviceAnswer(store, store.linked(services, row.serviceId))) })
      },
    ),

    route(
      'POST /staff-services/:workspaceId',
      { need: 'admin', body: z.object({ userId: z.string(), serviceId: z.string() }) },
      (context) => nested({ staffService: assign(context, context.body.serviceId, context.body.userId) }),
    ),

    route(
      'POST /staff-services/:workspaceId/bulk-assign',
      { need: 'admin', body: z.object({ userIds: z.array(z.string()), serviceId: z.string() }) },
      (context) => {
        const { serviceId, userIds } = context.body
        // Users are assigned one after another in the order sent, and an empty list gives an empty
        // answer.
        return nested({ staffServices: userIds.map((userId) => assign(context, serviceId, userId)) })
      },
    ),

    route(
      'PATCH /staff-services/:workspaceId/:id/toggle-status',
      { need: 'admin', record: staffServices },
      ({ store, record }) => {
        // The new state depends on the stored one, so sending the request twice brings the link
        // back to where it was.
        const toggled = store.put(staffServices, { ...record, isActive: !record.isActive })
        return nested({ staffService: staffServiceAnswer(store, toggled) })
      },
    ),

    route('DELETE /staff-services/:workspaceId/:id', { need: 'admin', record: staffServices }, ({ store, record }) => {
      store.remove(staffServices, record.id)
      return ok()
    }),
  ],
}
