/*
 * Checks the layout of a day as plain numbers and the drawn grid through its classes, titles and
 * count of drawings. visit builds appointments from clock times, and grid supplies the props a
 * test does not care about. The last test sends its visits through the real appointments store,
 * because the saving in redraws depends on the store and the memoized visit together.
 */
import { render } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import * as customer from '@/features/customers/customer'
import type { Appointment } from '../appointment'
import { useAppointmentsStore } from '../appointments-store'
import { dateOfDay } from '../loading/week'
import { CalendarGrid, type CalendarGridProps } from './calendar-grid'
import { layOutDay } from './day-layout'

const [DAY, NEXT_DAY] = ['1405-08-18', '1405-08-19']

/**
 * An end earlier than its start falls on the next day, so 23:00 to 00:45 ends on 1405-08-19. Equal
 * times stay on one day and give a visit of no length. Zero-padded clock texts compare in time
 * order. more comes last and can take the customer away.
 */
function visit(id: string, from: string, to: string, more: object = {}) {
  const times = { startTime: `${DAY}T${from}:00`, endTime: `${to < from ? NEXT_DAY : DAY}T${to}:00` }
  const who = { firstName: 'سارا', lastName: id }
  return { id, ...times, status: 'booked', customer: who, services: [], ...more } as unknown as Appointment
}

const grid = (props: Partial<CalendarGridProps>) => (
  <CalendarGrid today={DAY} selectedDate={dateOfDay(DAY)} appointments={[]} blockEvents={[]} {...props} />
)
const drawn = (id: string) => document.querySelector<HTMLElement>(`[data-visit="${id}"]`)!

test('overlapping visits share the column, widen over free lanes, and a cancelled one keeps to half', () => {
  const visits = [
    visit('short', '09:00', '09:30'),
    visit('long', '09:00', '11:00'),
    visit('third', '09:15', '09:45'),
    visit('wide', '10:00', '11:00'),
    visit('alone', '11:00', '12:00'),
    visit('cancelled', '13:00', '14:00', { status: 'cancelled' }),
  ]
  // Sixths make both thirds and halves whole numbers. The first three visits overlap and get a
  // third each. wide starts after short and third have ended, so it takes both their lanes: 2+4.
  // The cancelled visit has the column to itself but is held to 3.
  const sixths = layOutDay(DAY, visits, []).map(({ visit, offset, width }) => `${visit?.id} ${offset * 6}+${width * 6}`)
  expect(sixths).toEqual(['long 0+2', 'short 2+2', 'third 4+2', 'wide 2+4', 'alone 0+6', 'cancelled 0+3'])
})

// 23:55 is minute 1435, which moves up to 1425 so that one slot fits before midnight. A visit that
// ends at 00:00 has no minute on the next day and is left out there, while one from 00:00 to 00:00
// still gets its slot of 15.
test.each([
  ['23:00', '00:45', DAY, [[1380, 1440]]],
  ['23:00', '00:45', NEXT_DAY, [[0, 45]]],
  ['23:00', '00:00', NEXT_DAY, []],
  ['23:55', '23:59', DAY, [[1425, 1440]]],
  ['00:00', '00:00', DAY, [[0, 15]]],
  ['10:00', '11:00', '1405-08-17', []],
])('a visit from %s to %s covers on %s the minutes %j', (from, to, day, minutes) => {
  expect(layOutDay(day, [visit('a', from, to)], []).map(({ start, end }) => [start, end])).toEqual(minutes)
})

test('a visit says what it waits for, and takes the colour of its member before that of its service', () => {
  const unpaid = { deposit: { status: 'awaiting_payment' }, services: [{ serviceId: 's1' }] }
  const appointments = [
    visit('request', '09:00', '10:00', { ...unpaid, status: 'pending' }),
    visit('waived', '10:00', '11:00', unpaid),
    visit('queued', '11:00', '12:00', { customer: undefined }),
  ]
  // Only request has a member's colour. waived falls back to its service s1, and queued has
  // neither. waived is booked, so its unpaid deposit is not marked.
  const colorSlotOf = ({ id }: Appointment) => (id === 'request' ? 7 : null)
  render(grid({ appointments, colorSlotOf, pendingSyncIds: new Set(['queued']) }))

  const marks = (id: string) => drawn(id).className.match(/fc-svc-\d+|\S+-(?:sync|deposit-pending)/g)
  expect(marks('request')).toEqual(['fc-svc-7', 'fc-event-deposit-pending'])
  expect(marks('waived')).toEqual([expect.stringContaining('fc-svc-')])
  expect(marks('queued')).toEqual(['fc-event-pending-sync'])
  expect(drawn('queued').title).toContain('بدون عنوان · در انتظار همگام‌سازی')
})

test('a reload redraws only the visit that changed, and another day keeps the column with its slots', () => {
  const store = useAppointmentsStore.getState
  // Every drawing of a visit writes its customer's name once.
  const drawings = vi.spyOn(customer, 'formatCustomerName')
  function reloaded(notesOfB: string) {
    const answer = [visit('a', '09:00', '10:00'), visit('b', '09:30', '11:00', { notes: notesOfB })]
    store().replaceAppointmentsForDates([DAY], answer)
    drawings.mockClear()
    // The copied array is new each time, so the grid does render again. The 0 drawings below
    // therefore come from the visits, which are skipped although the answer was built from new
    // objects.
    return grid({ appointments: [...store().getAppointmentsByDate(DAY)] })
  }

  const { rerender } = render(reloaded(''))
  expect(drawings).toHaveBeenCalledTimes(2)
  rerender(reloaded(''))
  expect(drawings).toHaveBeenCalledTimes(0)
  rerender(reloaded('changed'))
  // The last name is the id, so the one call shows that b alone was drawn again.
  expect(drawings.mock.calls).toEqual([['سارا', 'b']])

  const slot = document.querySelector('.paper-slot')
  rerender(grid({ selectedDate: dateOfDay(NEXT_DAY) }))
  expect(document.querySelector('.paper-slot')).toBe(slot)
})
