import { seedId } from '../platform/ids'
import { memberDays, workingHours } from '../records/working-hours'
import type { Seed } from './context'
import { SAMPLE, TEAM } from './sample'

const THURSDAY = 5

export const seedWorkingHours: Seed = ({ store, closedWeekday, day, workingDay }) => {
  const { businessA, businessB, onLeave } = SAMPLE

  for (let dayOfWeek = 0; dayOfWeek < 7; dayOfWeek++) {
    const isActive = dayOfWeek !== closedWeekday
    const open = (workspaceId: string, startTime: string, endTime: string) =>
      store.put(workingHours, {
        id: seedId(`hours/${workspaceId}/${dayOfWeek}/${startTime}`),
        workspaceId,
        entityType: 'workspace',
        entityId: workspaceId,
        format: 'allow',
        period: 'weekly',
        dayOfWeek,
        date: null,
        startTime,
        endTime,
        isActive,
      })

    if (dayOfWeek === THURSDAY) {
      open(businessA.id, '09:00', '13:00')
      open(businessA.id, '14:00', '20:00')
    } else if (isActive) open(businessA.id, '09:00', '20:00')
    else open(businessA.id, '10:00', '14:00')
    if (isActive) open(businessB.id, '16:00', '21:00')
  }

  // Mahsa works afternoons only; her seeded visits from today on lie inside these hours.
  for (let dayOfWeek = 0; dayOfWeek < 7; dayOfWeek++) {
    if (dayOfWeek === closedWeekday) continue
    store.put(memberDays, {
      id: seedId(`member-day/mahsa/${dayOfWeek}`),
      workspaceId: businessA.id,
      userId: TEAM.mahsa.memberId,
      dayOfWeek,
      mode: 'custom',
      ranges: [{ startTime: '14:00', endTime: '20:00' }],
    })
  }

  store.put(workingHours, {
    id: seedId('hours/leave'),
    workspaceId: businessA.id,
    entityType: 'user',
    entityId: onLeave.memberId,
    format: 'block',
    period: 'once',
    dayOfWeek: null,
    date: day(workingDay(3)),
    startTime: '00:00',
    endTime: '23:59',
    isActive: true,
  })
}
