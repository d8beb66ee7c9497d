/*
 * Lets a member follow, approve, cancel, undo and resume the plans that the assistant proposes,
 * and lists those that have finished. The changing routes share one helper that checks the
 * workspace's switch and the member's role before it runs the action and answers with the plan's
 * new view. The event stream reads the plan anew on each poll, reports what changed since the last
 * version it saw, and has a callback that advances the workspace's plans. What a plan really does
 * is left to the assistant's plan functions.
 */
import { z } from 'zod'
import { instantToWire } from '@/core/dates/tehran'
import { toPersianDigits } from '@/core/digits'
import { advancePlans, approvePlan, cancelPlan, planView, resumePlan, undoPlan } from '../assistant/plans'
import { own } from '../assistant/scope'
import { requireActions } from '../assistant/switches'
import { ok, type StreamEvent, stream } from '../platform/answers'
import { requireRole } from '../platform/roles'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import type { Stored } from '../platform/store'
import { type AgentPlan, agentPlans, agentSessions } from '../records/assistant'

const PLANS = '/workspace/:workspaceId/agent/plans'
const PLAN = `${PLANS}/:id` as const
const ofPlan = { need: 'member', record: agentPlans } as const
/**
 * Added for the routes that change a plan. Reading a plan and following its events go without it.
 */
const onPlan = { ...ofPlan, keyed: true } as const

type Plan = Stored<AgentPlan>
type PlanContext = WorkspaceContext & { record: Plan }

/**
 * Left out, a list of steps is empty, so the approval gets two arrays in either case.
 */
const stepIdsField = z.array(z.string()).max(200).default([])
const approvalBody = z.object({ hash: z.string(), stepIds: stepIdsField, skipStepIds: stepIdsField })

/**
 * Query values arrive as text, so the limit is turned into a number before its range of 1 to 100
 * is checked.
 */
const activityQuery = z.object({
  limit: z.coerce.number().int().min(1).max(100).default(20),
  /** The id of the last plan that was shown. */
  before: z.string().optional(),
})

/** The role is asked anew: it may have changed since the plan was proposed. */
function act(context: PlanContext, action: (plan: Plan) => Plan) {
  const plan = own(context)
  // The switch and the role are checked before the action runs, so a plan proposed earlier can't
  // be carried out after actions were turned off or the member's role no longer suffices.
  requireActions(context.store, plan.workspaceId)
  requireRole(context.member, plan.need)
  // The view is built from what the action returns. The plan read above is the state before it.
  return ok({ plan: planView(action(plan), context.now) })
}

const partlyDone = (goalFa: string, done: number, total: number) =>
  toPersianDigits(`${goalFa}؛ ${done} از ${total} کار انجام شد.`)

function activityItem({ store, now }: WorkspaceContext, plan: Plan) {
  const { id, status, goalFa, doneFa, steps, undo } = planView(plan, now)
  // Counts succeeded steps only. Of three steps with one skipped, two are done, so the item
  // reports 2 of 3 and not the plan's own closing text.
  const done = steps.filter((step) => step.status === 'succeeded').length
  const wire = (at: number | null) => (at === null ? null : instantToWire(at))
  // The conversation may be gone while its plan remains, and then sessionId is null. The times
  // come from the stored plan, the texts and steps from its view.
  return {
    id,
    sessionId: store.get(agentSessions, plan.sessionId)?.id ?? null,
    status,
    titleFa: goalFa,
    // The goal alone would read as reached.
    doneFa: done < steps.length ? partlyDone(goalFa, done, steps.length) : doneFa,
    approvedAt: wire(plan.approvedAt),
    finishedAt: wire(plan.finishedAt),
    undo: undo && { ...undo, planId: id },
  }
}

/** Each new version of the plan, after the steps that changed with it. Ends when the plan no longer runs. */
function planEvents({ store }: WorkspaceContext, { id: planId, workspaceId }: Plan) {
  // The last version seen and the events so far live as long as the stream and are shared by its
  // polls.
  let before: Plan | undefined
  const events: StreamEvent[] = []
  return stream(
    (lastId, now) => {
      // Read again on each poll, because the plan passed in stays as it was when the stream
      // opened.
      const plan = store.linked(agentPlans, planId)
      if (plan.version !== before?.version) {
        // Ids count from 1 and so equal the number of events up to and including their own. That
        // lets the slice below use the last id as its start: after id 1 of three events, it gives
        // those with ids 2 and 3.
        const add = (event: Omit<StreamEvent, 'id'>) => events.push({ ...event, id: events.length + 1 })
        // On the first pass there is nothing to compare with, so no step is reported and the whole
        // plan goes out alone. Later, steps are matched by position.
        for (const [index, { id: stepId, status, errorFa }] of plan.steps.entries()) {
          if (before && before.steps[index]?.status !== status)
            add({ event: 'plan_step', data: { planId, stepId, status, errorFa } })
        }
        // Comes after the step events of the same version. It is marked as the last one as soon as
        // the plan isn't executing, so a plan that still waits for approval gives one event and
        // ends.
        add({ event: 'plan', data: { plan: planView(plan, now) }, last: plan.status !== 'executing' })
        before = plan
      }
      return events.slice(lastId ?? 0)
    },
    (now) => advancePlans(store, workspaceId, now),
  )
}

export const assistantPlansArea: Area = {
  routes: [
    route(`GET ${PLANS}`, { need: 'member', query: activityQuery }, (context) => {
      const { store, member, query } = context
      // Undo plans are left out by their kind, and unfinished ones by the missing time. The
      // filter's new array is then reversed in place.
      const ran = store
        .list(agentPlans, { memberId: member.id, kind: 'forward' })
        .filter(({ finishedAt }) => finishedAt !== null)
        .reverse()
      // An absent or unknown id gives -1, and adding 1 starts the page at the beginning. An id
      // found at index 19 starts it at 20, just after the plan shown last.
      const rest = ran.slice(ran.findIndex(({ id }) => id === query.before) + 1)
      const page = rest.slice(0, query.limit)
      // The cursor is set only while plans remain beyond this page, so null tells the reader to
      // stop.
      const nextBefore = rest.length > page.length ? page.at(-1)?.id : null
      return ok({ items: page.map((plan) => activityItem(context, plan)), nextBefore })
    }),

    route(`GET ${PLAN}`, ofPlan, (context) => ok({ plan: planView(own(context), context.now) })),

    route(`GET ${PLAN}/events`, ofPlan, (context) => planEvents(context, own(context))),

    route(`POST ${PLAN}/approve`, { ...onPlan, body: approvalBody }, (context) =>
      act(context, (plan) => approvePlan(context, plan, context.body)),
    ),

    route(`POST ${PLAN}/cancel`, onPlan, (context) => act(context, (plan) => cancelPlan(context, plan))),

    route(`POST ${PLAN}/undo`, onPlan, (context) => act(context, (plan) => undoPlan(context, plan))),

    route(`POST ${PLAN}/steps/:stepId/retry`, onPlan, (context) =>
      act(context, (plan) => resumePlan(context, plan, context.params.stepId, 'pending')),
    ),

    route(`POST ${PLAN}/steps/:stepId/skip`, onPlan, (context) =>
      act(context, (plan) => resumePlan(context, plan, context.params.stepId, 'skipped')),
    ),
  ],
}
