/*
 * Serves the advice that applies to a workspace and lets an admin put one kind off for fourteen
 * days. Listing tests the snooze before the condition, so a snoozed kind costs no further reading
 * of the store. A snooze belongs to the workspace, hence it hides the advice from its other admins
 * as well.
 */
import { z } from 'zod'
import type { Recommendation } from '@/features/home/recommendation'
import { ok, PLATFORM_COPY, refuse } from '../platform/answers'
import { DAY } from '../platform/clock'
import { type Area, route } from '../platform/route'
import { defineKind } from '../platform/store'
import { ADVICE } from './recommendation-rules'

const SNOOZE_LASTS = 14 * DAY

const snoozes = defineKind<{ workspaceId: string; kind: string; until: number }>('recommendationSnooze', {
  unique: ({ kind }) => kind,
})

export const recommendationsArea: Area = {
  routes: [
    route('GET /workspace/:workspaceId/recommendations', { need: 'admin' }, ({ store, now, workspace, member }) => {
      const situation = { store, now, workspaceId: workspace.id, isOwner: member.role === 'owner' }
      const isSnoozed = (kind: string) => (store.findUnique(snoozes, kind, workspace.id)?.until ?? 0) > now
      const items = Object.entries(ADVICE).flatMap(([kind, { when, ...advice }]): Recommendation[] => {
        const found = !isSnoozed(kind) && when(situation)
        // Later spreads win: defaults first, then the fixed advice, then an action returned by the
        // condition. A plain true adds nothing.
        return found ? [{ kind, layer: 'next_step', impact: 'medium', ...advice, ...(found !== true && found) }] : []
      })
      return ok({ items })
    }),

    route(
      'POST /workspace/:workspaceId/recommendations/:kind/state',
      { need: 'admin', body: z.object({ action: z.literal('snooze') }) },
      ({ store, now, workspace, params: { kind } }) => {
        // Tests own keys, so an inherited name such as `toString` is refused as unknown.
        if (!Object.hasOwn(ADVICE, kind)) refuse(404, 'NOT_FOUND', PLATFORM_COPY.notFound)
        const earlier = store.findUnique(snoozes, kind, workspace.id)
        // Reuses the earlier record, so snoozing again restarts the fourteen days from now.
        store.put(snoozes, { ...earlier, workspaceId: workspace.id, kind, until: now + SNOOZE_LASTS })
        return ok()
      },
    ),
  ],
}
