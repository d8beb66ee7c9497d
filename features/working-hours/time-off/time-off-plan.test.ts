/*
 * Runs planTimeOff over a table of drafts and compares the entire result, be it a plan or an
 * error. Each row names only what differs from a draft of whole days that already has valid times.
 */
import { expect, test } from 'vitest'
import { addDays, startOfDay } from '@/core/dates/days'
import { tehranNow } from '@/core/dates/tehran'
import { WHOLE_DAY } from '../closures'
import { LEAVE_COPY } from '../working-hours-copy'
import { planTimeOff, type TimeOffDraft } from './time-off-plan'

const day = (ahead: number) => startOfDay(addDays(tehranNow(), ahead))
const hours = { startTime: '10:00', endTime: '14:00' }
/**
 * Days 6 and 7 from today are closed. Asking for 5 to 8 therefore leaves 5 and 8, while 6 alone or
 * 6 to 7 leaves nothing and gives an error.
 */
const taken = [6, 7].map((ahead) => ({ id: String(ahead), day: day(ahead), ...WHOLE_DAY }))

test.each<[string, Partial<TimeOffDraft>, object]>([
  ['no day', {}, { error: LEAVE_COPY.missingDay }],
  ['days around a leave', { from: day(5), to: day(8) }, { days: [day(5), day(8)], times: WHOLE_DAY }],
  ['a day of leave', { from: day(6) }, { error: LEAVE_COPY.dayTaken }],
  ['days of leave', { from: day(6), to: day(7) }, { error: LEAVE_COPY.daysTaken }],
  ['hours, with a last day left over', { kind: 'hours', from: day(6), to: day(2) }, { days: [day(6)], times: hours }],
  ['hours of no length', { kind: 'hours', from: day(5), endTime: '10:00' }, { error: LEAVE_COPY.endBeforeStart }],
])('leave asked for %s', (_, draft, plan) =>
  expect(planTimeOff({ kind: 'whole', ...hours, ...draft }, taken, LEAVE_COPY)).toEqual(plan),
)
