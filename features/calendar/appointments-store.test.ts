/*
 * Checks how the calendar's store folds reloaded days into the visits it holds: which of them go,
 * which stay, and when the very same object must come back. The store is a single instance shared
 * by the tests, so its list is emptied before each one. Visits are built with little more than an
 * id and a day, and the results are read back through the store's own state and selectors.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { Appointment } from './appointment'
import { useAppointmentsStore } from './appointments-store'

/**
 * Two successive days across a Jalali year end. As text the first sorts before the second, which
 * the range selector relies on.
 */
const [MONDAY, TUESDAY] = ['1403-12-30', '1404-01-01']

const store = useAppointmentsStore.getState
const visit = (id: string, day: string, notes = '') => ({ id, startTime: `${day}T10:00:00`, notes }) as Appointment
/**
 * Joins id and notes, so a visit 'new' whose notes became '!' reads 'new!'.
 */
const held = () => store().appointments.map(({ id, notes }) => id + notes)

beforeEach(() => store().clearAppointments())

test('a reload replaces its own days, but not what was booked here after it began', () => {
  vi.useFakeTimers({ now: 1000 })
  store().setAppointments([visit('gone', MONDAY), visit('other', TUESDAY)])
  store().addAppointment(visit('new', MONDAY))

  // 'new' was added at 1000, after the fetch began at 999, so it stays; 'gone' came without a
  // local add time and is dropped.
  store().replaceAppointmentsForDates([MONDAY], [visit('fetched', MONDAY)], { fetchStartedAt: 999 })
  expect(held()).toEqual(['other', 'new', 'fetched'])
  // The fetched 'new' has the id of the held one and takes its place, so the local copy is not
  // kept beside it.
  store().replaceAppointmentsForDates([MONDAY], [visit('new', MONDAY, '!')], { fetchStartedAt: 999 })
  expect(held()).toEqual(['other', 'new!'])
  // An add at the very moment the fetch began does not count as later: 1000 > 1000 is false.
  store().replaceAppointmentsForDates([MONDAY], [], { fetchStartedAt: 1000 })
  expect(held()).toEqual(['other'])
})

test('a visit that moved into the reloaded day is held once', () => {
  store().setAppointments([visit('a', TUESDAY)])
  // The held 'a' lies on a day that is not reloaded and passes the filter; only its id keeps it
  // from being held twice.
  store().replaceAppointmentsForDates([MONDAY], [visit('a', MONDAY)])
  expect([store().getAppointmentsByDate(MONDAY).length, store().getAppointmentsByDate(TUESDAY).length]).toEqual([1, 0])
})

test('what a reload did not change stays the same object', () => {
  store().setAppointments([visit('a', MONDAY), visit('b', MONDAY), visit('c', TUESDAY)])
  const all = store().appointments
  const tuesday = store().getAppointmentsByDate(TUESDAY)

  store().replaceAppointmentsForDates([MONDAY], [visit('a', MONDAY), visit('b', MONDAY)])
  store().pruneAppointmentsOutsideDates([MONDAY, TUESDAY])
  expect(store().appointments).toBe(all)

  // The reloaded day now stands behind the other one in the list, so the range reads c, a, b and
  // the changed note comes last.
  store().replaceAppointmentsForDates([MONDAY], [visit('a', MONDAY), visit('b', MONDAY, '!')])
  expect(
    store()
      .getAppointmentsByDateRange(MONDAY, TUESDAY)
      .map(({ notes }) => notes),
  ).toEqual(['', '', '!'])
  expect(store().getAppointmentsByDate(MONDAY)[0]).toBe(all[0])
  expect(store().getAppointmentsByDate(TUESDAY)).toBe(tuesday)
})
