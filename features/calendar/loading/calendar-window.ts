import { handleError } from '@/core/errors/error-message'
import { createListeners } from '@/core/listeners'
import { logger } from '@/core/logger'
import { showErrorToast } from '@/core/toast'
import { noConnectionError } from '@/device/offline-writes'
import { getCalendarAdjacentWindow, getWeekDayFromJalaliDate } from '@/features/working-hours/availability'
import type { WorkingHoursRange } from '@/features/working-hours/working-hours'
import { workingHoursApi } from '@/features/working-hours/working-hours-api'
import { type Appointment, appointmentDay } from '../appointment'
import { appointmentsApi } from '../appointments-api'
import { useAppointmentsStore } from '../appointments-store'
import { allowKey, blocksKey, CalendarHoursCache } from './calendar-hours-cache'
import { CALENDAR_LOAD_COPY } from './loading-copy'

const QUIET_TOAST_ID = 'calendar-quiet-refresh'
const NO_ROWS: WorkingHoursRange[] = []

interface CalendarWindowState {
  workspaceId: string | null
  /** The days whose appointments are in the store, each with the number of the request that brought them. */
  appointmentDates: Map<string, number>
}

const store = useAppointmentsStore.getState
const emptyState = (workspaceId: string | null): CalendarWindowState => ({ workspaceId, appointmentDates: new Map() })

/**
 * Keeps the selected day and its two neighbours loaded for one calendar screen: their appointments in the store, their
 * hours in a cache. The screen asks by day for what to draw, so a late answer cannot paint another day.
 */
export class CalendarWindow {
  private state = emptyState(null)
  private hours: CalendarHoursCache | null = null
  private requests = 0
  private hasFailed = false
  private readonly changes = createListeners()

  readonly subscribe = this.changes.add

  /** Undefined while they are not known. */
  openRows(day: string) {
    return this.hours?.get(allowKey(getWeekDayFromJalaliDate(day)))
  }

  closedRows(day: string) {
    return this.hours?.userId === null ? NO_ROWS : this.hours?.get(blocksKey(day))
  }

  isLoading(day: string) {
    return !this.hasFailed && !(this.openRows(day) && this.closedRows(day) && this.state.appointmentDates.has(day))
  }

  /** Its visits are in the store, or it has none. */
  knowsDay(day: string) {
    return this.state.appointmentDates.has(day)
  }

  /** Says whose calendar it is. A new workspace starts from an empty store, a new member from new hours. */
  open(workspaceId: string, memberId: string | null) {
    if (this.state.workspaceId !== workspaceId) {
      this.state = emptyState(workspaceId)
      store().clearAppointments()
    }
    if (!this.hours?.isFor(workspaceId, memberId)) this.hours = new CalendarHoursCache(workspaceId, memberId)
  }

  /** The store outlives the screen: answers still under way must not reach the next screen, or the next business. */
  close() {
    this.state = emptyState(null)
    this.hours = null
    store().setLoading(false)
  }

  /** Loads what the window lacks. With `force` it first forgets everything, so the day shows as loading. */
  async ensureCalendarWindow({ force = false, refreshAppointments = false } = {}) {
    const { state, hours } = this
    if (!hours) return
    const day = store().selectedDate
    const { dates } = getCalendarAdjacentWindow(day)
    if (force) {
      this.forget(dates)
      hours.invalidate()
    }

    const days = dates.filter((date) => refreshAppointments || !state.appointmentDates.has(date))
    const loads = this.loadDueHours(hours, dates)
    if (days.length > 0) loads.push(this.loadAppointments(hours.workspaceId, days))
    if (loads.length === 0) return this.prune(day)

    this.hasFailed = false
    store().setError(null)
    this.changes.tell()
    try {
      await Promise.all(loads)
      if (state === this.state) this.prune(day)
    } catch (error) {
      logger.error(error, { context: 'ensureCalendarWindow', workspaceId: hours.workspaceId, selectedDate: day })
      if (state !== this.state) return
      if (refreshAppointments && !this.isLoading(store().selectedDate)) {
        void showErrorToast(CALENDAR_LOAD_COPY.quietFailed, QUIET_TOAST_ID)
      } else this.fail(handleError(error, CALENDAR_LOAD_COPY.windowFailed))
    } finally {
      store().setLoading(false)
    }
  }

  async reloadHours() {
    const { hours } = this
    hours?.invalidate({ keepValues: true })
    await this.ensureCalendarWindow()
    // The old ones may call a time free that is closed by now. Without them, the next change of a visit asks again.
    if (this.hasFailed) hours?.invalidate()
  }

  /** Reads everything again behind what is shown. */
  reloadQuietly() {
    this.hours?.invalidate({ keepValues: true })
    return this.ensureCalendarWindow({ refreshAppointments: true })
  }

  /** Reads the window's appointments again and leaves known hours alone. Nothing when that fails. */
  async fetchAppointments(): Promise<Appointment[] | undefined> {
    const { state } = this
    if (!state.workspaceId) return
    const day = store().selectedDate
    // A change of the appointments clears the alert, and would leave the day without hours and without a word.
    if (this.hasFailed && !(this.openRows(day) && this.closedRows(day))) {
      await this.ensureCalendarWindow({ refreshAppointments: true })
      return
    }
    const { dates } = getCalendarAdjacentWindow(day)
    store().setLoading(true)
    store().setError(null)
    try {
      const appointments = await this.loadAppointments(state.workspaceId, dates)
      if (state !== this.state) return appointments
      this.prune(day)
      // The store forgets its error at every change of a visit, and the hours may still be missing.
      if (this.hasFailed && !(this.openRows(day) && this.closedRows(day))) this.fail(CALENDAR_LOAD_COPY.windowFailed)
      return appointments
    } catch (error) {
      logger.error(error, { context: 'fetchAppointments', workspaceId: state.workspaceId, selectedDate: day })
      if (state !== this.state) return
      // They stay on screen under the alert, but the next load asks for them again.
      this.forget(dates)
      this.fail(handleError(error, CALENDAR_LOAD_COPY.appointmentsFailed))
    } finally {
      store().setLoading(false)
    }
  }

  private async loadAppointments(workspaceId: string, days: string[]) {
    const { state } = this
    const request = ++this.requests
    const fetchStartedAt = Date.now()
    const { appointments, unknownDays } = await appointmentsApi.getAppointmentsOfDays(workspaceId, days)
    if (state !== this.state) return appointments

    const overtaken = days.filter((day) => (state.appointmentDates.get(day) ?? 0) > request)
    const due = days.filter((day) => !overtaken.includes(day) && !unknownDays.includes(day))
    const fresh = appointments.filter((appointment) => !overtaken.includes(appointmentDay(appointment) ?? ''))
    // The store clears its error at every change, but a request beside this one may have failed meanwhile.
    const { error } = store()
    store().replaceAppointmentsForDates(due, fresh, { fetchStartedAt })
    store().setError(error)
    for (const day of due) state.appointmentDates.set(day, request)
    this.changes.tell()
    if (unknownDays.includes(store().selectedDate)) throw noConnectionError()
    return appointments
  }

  private loadDueHours(hours: CalendarHoursCache, dates: string[]): Promise<unknown>[] {
    const { workspaceId, userId } = hours
    const reads = new Map<string, () => Promise<WorkingHoursRange[]>>()
    for (const date of dates) {
      const dayOfWeek = getWeekDayFromJalaliDate(date)
      reads.set(allowKey(dayOfWeek), () => workingHoursApi.getWorkspaceAllowRulesForDay({ workspaceId, dayOfWeek }))
      if (userId)
        reads.set(blocksKey(date), () => workingHoursApi.getUserOnceBlocksForDate({ userId, workspaceId, date }))
    }

    const now = Date.now()
    return [...reads]
      .filter(([key]) => hours.needsFetch(key, now))
      .map(async ([key, read]) => {
        const request = hours.begin(key)
        try {
          if (hours.settle(key, request, await read(), Date.now())) this.changes.tell()
        } catch (error) {
          hours.fail(key, request)
          throw error
        }
      })
  }

  /** Only for the day that is still selected: an overtaken load would throw away the newer one's days. */
  private prune(day: string) {
    if (day !== store().selectedDate) return
    const { dates } = getCalendarAdjacentWindow(day)
    store().pruneAppointmentsOutsideDates(dates)
    this.forget([...this.state.appointmentDates.keys()].filter((date) => !dates.includes(date)))
  }

  private forget(days: string[]) {
    for (const day of days) this.state.appointmentDates.delete(day)
  }

  private fail(message: string) {
    this.hasFailed = true
    store().setError(message)
    this.changes.tell()
  }
}
