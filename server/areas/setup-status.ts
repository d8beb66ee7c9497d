/*
 * Works out how far a workspace has come with its setup, from the records themselves and not from
 * saved progress. setupStepsOf turns the stored hours, services, assignments and pages into steps,
 * blockersIn picks the unfinished ones that prevent booking, and the route answers with both. The
 * one thing it saves is the moment at which the steps were first found complete.
 */
import { instantToWire } from '@/core/dates/tehran'
import type { SetupStatus } from '@/core/workspace/workspace-api'
import { BUSINESS_TYPE_OPTIONS } from '@/features/onboarding/business-types'
import { ok } from '../platform/answers'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { members } from '../records/members'
import { onlinePages } from '../records/online-pages'
import { services, staffServices } from '../records/services'
import { workingHours } from '../records/working-hours'
import { type Workspace, workspaces } from '../records/workspaces'

/**
 * The keys are also the type of a step's key, so a new step needs its texts here before it
 * compiles.
 */
const STEP_COPY = {
  business_type: { titleFa: 'نوع کسب‌وکار', hintFa: 'بگویید کار مجموعه‌تان چیست.' },
  working_hours: { titleFa: 'ساعت کاری', hintFa: 'روزها و ساعت‌هایی را که باز هستید مشخص کنید.' },
  services: { titleFa: 'خدمات', hintFa: 'دست‌کم یک خدمت با مدت و قیمتش ثبت کنید.' },
  staff_services: { titleFa: 'همکار هر خدمت', hintFa: 'مشخص کنید هر خدمت را چه کسی انجام می‌دهد.' },
  online_page: { titleFa: 'صفحهٔ اختصاصی', hintFa: 'صفحه‌ای بسازید که مشتری‌ها از آن نوبت بگیرند.' },
}

const withoutStaffText = (serviceName: string) => `«${serviceName}» هنوز همکاری ندارد.`

export function setupStepsOf(store: Store, { id: workspaceId, businessType }: Stored<Workspace>) {
  const active = { workspaceId, isActive: true }
  // Opening hours count when they belong to the workspace itself, repeat weekly and allow work;
  // other entries leave the step open.
  const openings = store.list(workingHours, { ...active, entityType: 'workspace', format: 'allow', period: 'weekly' })
  const offered = store.list(services, active)
  // An assignment may outlast the membership of its user, and such a row must not make a service
  // look staffed.
  const memberIds = new Set(store.list(members, { workspaceId }).map(({ id }) => id))
  const assignments = store.list(staffServices, active).filter(({ userId }) => memberIds.has(userId))
  const withoutStaff = offered.filter(({ id }) => !assignments.some(({ serviceId }) => serviceId === id))

  // Issues are details shown beside a step and do not decide whether it is done.
  const step = (key: keyof typeof STEP_COPY, path: string, done: boolean, issues: string[] = []) => ({
    key,
    done,
    ...STEP_COPY[key],
    issues: issues.map((titleFa) => ({ titleFa })),
    link: { path },
  })
  // The staff step is done once one service has somebody: with 3 services and 1 unstaffed, 2 are
  // covered, so it is done yet still names the third. With no services, 0 < 0 keeps it open.
  return [
    step('business_type', '/setup/business-type', businessType !== null),
    step('working_hours', '/settings/working-hours', openings.length > 0),
    step('services', '/settings/services', offered.length > 0),
    step(
      'staff_services',
      '/settings/services',
      withoutStaff.length < offered.length,
      withoutStaff.map(({ name }) => withoutStaffText(name)),
    ),
    step(
      'online_page',
      '/settings/workspace-online',
      store.list(onlinePages, { workspaceId, status: 'active' }).length > 0,
    ),
  ]
}

/** The type only shapes suggestions and texts; customers can book without it. */
export const blockersIn = (steps: ReturnType<typeof setupStepsOf>) =>
  steps.filter(({ key, done }) => !done && key !== 'business_type')

export const setupStatusArea: Area = {
  routes: [
    route('GET /workspace/:workspaceId/setup-status', { need: 'member' }, ({ store, now, workspace }) => {
      const steps = setupStepsOf(store, workspace)
      // Once set, the moment stays, even if a step opens again later. A missing business type
      // holds it back although the workspace may already be bookable.
      const completedAt = workspace.completedAt ?? (steps.every(({ done }) => done) ? now : null)
      // Writes just when the value has changed, so repeated reads of a finished setup leave the
      // record alone.
      if (completedAt !== workspace.completedAt) store.put(workspaces, { ...workspace, completedAt })
      return ok({
        businessType: workspace.businessType,
        businessTypeLabel: workspace.businessTypeLabel,
        businessTypeOptions: BUSINESS_TYPE_OPTIONS,
        steps,
        isBookable: blockersIn(steps).length === 0,
        completedAt: completedAt === null ? null : instantToWire(completedAt),
        onboarding: workspace.onboarding,
      } satisfies SetupStatus)
    }),
  ],
}
