import { create } from 'zustand'
import { tehranToday } from '@/core/dates/tehran'
import { sameJson } from '@/core/same-json'
import { onSignOut } from '@/core/session/sign-out'
import { type Appointment, appointmentDay } from './appointment'

/**
 * A record or a list whose content did not change stays the same object, in the state and out of the selectors,
 * so that an unchanged reload redraws no visit.
 */
interface AppointmentsState {
  /** At most one per id. */
  appointments: Appointment[]
  isLoading: boolean
  error: string | null
  /** The Jalali day that the calendar shows. It does not follow midnight by itself. */
  selectedDate: string

  setAppointments: (appointments: Appointment[]) => void
  mergeAppointments: (appointments: Appointment[]) => void
  /** What was added on this device after `fetchStartedAt` stays: the answer cannot know of it. */
  replaceAppointmentsForDates: (days: string[], fetched: Appointment[], options?: { fetchStartedAt?: number }) => void
  pruneAppointmentsOutsideDates: (days: string[]) => void
  addAppointment: (appointment: Appointment) => void
  updateAppointment: (id: string, changes: Partial<Appointment>) => void
  deleteAppointment: (id: string) => void
  setLoading: (isLoading: boolean) => void
  setError: (error: string | null) => void
  setSelectedDate: (day: string) => void
  clearAppointments: () => void

  getAppointmentsByDate: (day: string) => Appointment[]
  /** Both days are included. */
  getAppointmentsByDateRange: (from: string, to: string) => Appointment[]
}

const localAddTimes = new Map<string, number>()

/** The last result of each selection, by its range of days. */
const selections = new Map<string, Appointment[]>()

const dayOf = (appointment: Appointment) => appointmentDay(appointment) ?? ''

const isSameList = (one: Appointment[], other: Appointment[]) =>
  one.length === other.length && one.every((appointment, index) => appointment === other[index])

const inDayOrder = (appointments: Appointment[]) =>
  [...appointments].sort((one, other) => Number(dayOf(one) > dayOf(other)) - Number(dayOf(one) < dayOf(other)))

/** One per id, a later entry taking the place of an earlier one; whatever equals what is held is the held object. */
function reconcile(held: Appointment[], wanted: Appointment[]): Appointment[] {
  const heldById = new Map(held.map((appointment) => [appointment.id, appointment]))
  const byId = new Map<string, Appointment>()
  for (const appointment of wanted) {
    const known = heldById.get(appointment.id)
    byId.set(appointment.id, known && sameJson(known, appointment) ? known : appointment)
  }
  const next = [...byId.values()]
  // A reloaded day moves behind the other days, which changes nothing that anybody sees.
  return next.length === held.length && isSameList(inDayOrder(next), inDayOrder(held)) ? held : next
}

const emptyState = () => ({ appointments: [], isLoading: false, error: null, selectedDate: tehranToday() })

export const useAppointmentsStore = create<AppointmentsState>()((set, get) => {
  const change = (next: (held: Appointment[]) => Appointment[]) =>
    set(({ appointments }) => ({ appointments: reconcile(appointments, next(appointments)), error: null }))

  return {
    ...emptyState(),

    setAppointments: (appointments) => change(() => appointments),

    mergeAppointments: (appointments) => change((held) => [...held, ...appointments]),

    replaceAppointmentsForDates: (days, fetched, { fetchStartedAt = Number.POSITIVE_INFINITY } = {}) => {
      const stays = (appointment: Appointment) =>
        !days.includes(dayOf(appointment)) || (localAddTimes.get(appointment.id) ?? 0) > fetchStartedAt
      change((held) => [...held.filter(stays), ...fetched])
    },

    pruneAppointmentsOutsideDates: (days) => {
      const { appointments } = get()
      const kept = appointments.filter((appointment) => days.includes(dayOf(appointment)))
      if (kept.length < appointments.length) set({ appointments: kept })
    },

    addAppointment: (appointment) => {
      localAddTimes.set(appointment.id, Date.now())
      change((held) => [...held, appointment])
    },

    updateAppointment: (id, changes) =>
      change((held) =>
        held.map((appointment) => (appointment.id === id ? { ...appointment, ...changes } : appointment)),
      ),

    deleteAppointment: (id) => change((held) => held.filter((appointment) => appointment.id !== id)),

    setLoading: (isLoading) => set({ isLoading }),
    setError: (error) => set({ error }),
    setSelectedDate: (selectedDate) => set({ selectedDate }),

    clearAppointments: () => {
      selections.clear()
      change(() => [])
    },

    getAppointmentsByDate: (day) => get().getAppointmentsByDateRange(day, day),

    getAppointmentsByDateRange: (from, to) => {
      const found = get().appointments.filter((appointment) => {
        const day = appointmentDay(appointment)
        return day !== undefined && day >= from && day <= to
      })
      const range = `${from}/${to}`
      const last = selections.get(range)
      if (last && isSameList(last, found)) return last
      selections.set(range, found)
      return found
    },
  }
})

onSignOut(() => {
  selections.clear()
  useAppointmentsStore.setState(emptyState())
})
