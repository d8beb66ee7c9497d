/*
 * Drives a CalendarWindow against a fake server and checks what ends up in the shared appointments
 * store and what the window reports by day. Each test selects a day through show, which starts a
 * load of that day and its two neighbours. Where the order of answers matters, holdRequests keeps
 * the appointment requests open until the test answers them by their query. The store is shared by
 * the tests, while the window is new for each one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { useAppointmentsStore } from '../appointments-store'
import { CalendarWindow } from './calendar-window'
import { CALENDAR_LOAD_COPY } from './loading-copy'

const [SUNDAY, MONDAY, TUESDAY, WEDNESDAY] = ['1405-08-17', '1405-08-18', '1405-08-19', '1405-08-20']
const [APPOINTMENTS, HOURS] = ['GET /appointments', 'GET /working-hours']

const store = useAppointmentsStore.getState
const visit = (id: string, day: string) => ({ id, startTime: `${day}T10:00:00` })
const held = () => store().appointments.map(({ id }) => id)
const askedDays = () =>
  fakeServer()
    .sent(APPOINTMENTS)
    .map(({ query }) => [query.startDate, query.endDate])

let calendar: CalendarWindow

/**
 * The day must be selected first, because ensureCalendarWindow reads it from the store. The
 * promise is returned without waiting, so a test can start two loads that overlap.
 */
function show(day: string) {
  store().setSelectedDate(day)
  return calendar.ensureCalendarWindow()
}

beforeEach(() => {
  signInAs()
  // Each row carries the weekday or date it was asked by as its id, so a test can tell which read
  // filled it.
  fakeServer().answer(HOURS, ({ query }) => ({ workingHours: [{ id: query.dayOfWeek ?? query.date }] }))
  // Comparing days as text works because year, month and day are zero-padded.
  fakeServer().answer(APPOINTMENTS, ({ query }) =>
    [SUNDAY, MONDAY, TUESDAY, WEDNESDAY]
      .filter((day) => day >= query.startDate! && day <= query.endDate!)
      .map((day) => visit(day, day)),
  )
  // A new window belongs to no workspace yet, so opening w1 counts as a change and clears the
  // appointments from the store.
  calendar = new CalendarWindow()
  calendar.open('w1', 'm1')
})

test('the next day is ready before it is asked for, and only the day after it is fetched', async () => {
  await show(MONDAY)
  expect(calendar.isLoading(TUESDAY)).toBe(false)
  await show(TUESDAY)
  expect(askedDays()).toEqual([
    [SUNDAY, TUESDAY],
    [WEDNESDAY, WEDNESDAY],
  ])
  // Three days need one read of open hours and one of closed hours each, six in all. Moving to
  // Tuesday adds two for Wednesday.
  expect(fakeServer().sent(HOURS)).toHaveLength(8)
  // Sunday lies outside Tuesday's window, so it has been pruned.
  expect(held()).toEqual([MONDAY, TUESDAY, WEDNESDAY])
  expect([calendar.openRows(TUESDAY), calendar.closedRows(TUESDAY)]).toMatchObject([[{ id: '3' }], [{ id: TUESDAY }]])
})

test('a late answer neither undoes a newer one nor prunes the day that is shown', async () => {
  const answer = holdRequests(APPOINTMENTS)
  const [older, newer] = [show(MONDAY), show(TUESDAY)]
  answer({ startDate: MONDAY }, [visit('new', TUESDAY), visit('after', WEDNESDAY)])
  await newer
  // Request 2 has already stamped Monday and Tuesday, so request 1 may fill only Sunday and its
  // Tuesday visit is dropped. Its prune is skipped too, as Monday is no longer selected; otherwise
  // it would remove Wednesday's visit.
  answer({ startDate: SUNDAY }, [visit('cancelled since', TUESDAY)])
  await older
  expect(held()).toEqual(['new', 'after'])
})

test("an answer for a closed screen never reaches the next business's calendar", async () => {
  const answer = holdRequests(APPOINTMENTS)
  const late = show(MONDAY)
  calendar.close()
  // Both windows write to the same store. The first one recognises its answer as late because
  // close replaced the state object that the load had captured.
  new CalendarWindow().open('w2', null)
  answer({}, [visit('of w1', MONDAY)])
  await late
  expect(held()).toEqual([])
})

test('a quiet reload keeps the picture and toasts its failure; a forced one shows loading, then the error', async () => {
  const toasts = watchErrorToasts()
  await show(MONDAY)
  fakeServer().answer(APPOINTMENTS, () => refusal(500, 'BROKEN'))

  // The old hours and the stamps of the days stay in place during a quiet reload, so the day still
  // counts as loaded and the failure becomes a toast instead of an error.
  const quiet = calendar.reloadQuietly()
  expect(calendar.isLoading(MONDAY)).toBe(false)
  await quiet
  expect([await toasts(), store().error, held().length]).toEqual([[CALENDAR_LOAD_COPY.quietFailed], null, 3])
  void calendar.reloadHours()
  expect(calendar.isLoading(MONDAY)).toBe(false)

  // Forcing forgets days and hours before the first await, so loading is already true on the next
  // line. Afterwards it is false because the load failed, not because the day is known.
  const forced = calendar.ensureCalendarWindow({ force: true })
  expect(calendar.isLoading(MONDAY)).toBe(true)
  await forced
  expect([calendar.isLoading(MONDAY), store().error]).toEqual([false, expect.any(String)])
})

test('failed hours stay reported when the appointments arrive after them, and after a decision on one', async () => {
  const answer = holdRequests(APPOINTMENTS)
  fakeServer().refuse(HOURS, 500, 'BROKEN')
  // The first refused hours read rejects the whole load, so this resolves while the appointments
  // request is still held.
  await show(MONDAY)
  answer({}, [visit('a', MONDAY)])
  await vi.waitFor(() => expect(held()).toEqual(['a']))
  expect([calendar.isLoading(MONDAY), store().error]).toEqual([false, expect.any(String)])

  // Changing a visit clears the store's error. The hours are still missing, so the following fetch
  // has to raise it again.
  store().updateAppointment('a', { status: 'booked' })
  const reload = calendar.fetchAppointments()
  answer({}, [visit('a', MONDAY)])
  await reload
  expect([calendar.isLoading(MONDAY), store().error]).toEqual([false, expect.any(String)])
})

test('hours that failed are asked for again after a decision, and stay reported until they are there', async () => {
  fakeServer().refuse(HOURS, 500, 'BROKEN')
  await show(MONDAY)
  const decide = () => {
    store().updateAppointment(MONDAY, { status: 'booked' })
    return calendar.fetchAppointments()
  }
  await decide()
  expect([calendar.isLoading(MONDAY), store().error]).toEqual([false, expect.any(String)])

  const decideOnceKnown = () => {
    fakeServer().answer(HOURS, { workingHours: [] })
    return decide()
  }
  // An empty list is an answer: openRows gives [] for known hours without rows and undefined for
  // unknown ones.
  await decideOnceKnown()
  expect([calendar.openRows(MONDAY), store().error]).toEqual([[], null])

  fakeServer().refuse(HOURS, 500, 'BROKEN')
  // After a failed reload the old hours are dropped as well, which makes the next decision ask for
  // them again.
  await calendar.reloadHours()
  await decide()
  expect(store().error).toEqual(expect.any(String))
  await decideOnceKnown()
  expect([calendar.openRows(MONDAY), store().error]).toEqual([[], null])
})

test('somebody who is no member waits for no closed hours', async () => {
  // Opening sends nothing by itself. With no member, only the open hours of the three days are
  // read.
  calendar.open('w1', null)
  await show(MONDAY)
  expect([calendar.isLoading(MONDAY), fakeServer().sent(HOURS).length]).toEqual([false, 3])
})
