import { apiClient, SILENT } from '@/core/api/api-client'
import { deleteRecord } from '@/core/api/delete-record'
import { withIdempotencyKey } from '@/core/api/idempotency'
import type { Try } from '@/core/api/intent'
import { readFields, readList, readPage, required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { serverIdOf } from '@/device/offline-store'
import { keepAnsweredVisit, noConnectionError, sendOrQueue } from '@/device/offline-writes'
import {
  type ApiAppointment,
  type AppointmentChanges,
  type AppointmentCreateBody,
  type AppointmentListResult,
  type AppointmentPage,
  mapApiAppointmentToStore,
  type StatusChangeOptions,
  withoutRepeats,
} from './appointment'
import type { AppointmentStatus } from './appointment-status'
import { useAppointmentsStore } from './appointments-store'

const APPOINTMENT_FAILURE_COPY = {
  read: 'نوبت پیدا نشد.',
  create: 'نوبت ثبت نشد.',
  update: 'نوبت ذخیره نشد.',
  status: 'وضعیت نوبت عوض نشد.',
}

const FULL_READ_PAGE_SIZE = 50

export interface PagingOptions {
  /** 20 unless given, 40 at most. */
  maxPages?: number
  /** Page requests at once: 3 unless given, 4 at most. */
  concurrency?: number
  /** Without a network, takes the days that the phone knows instead of failing for the others. */
  partly?: boolean
}

/** The dates are Jalali days. */
type ListFilter = [startDate?: string, endDate?: string, status?: AppointmentStatus | '']
type FullRead = [
  workspaceId: string,
  startDate?: string,
  endDate?: string,
  status?: ListFilter[2],
  paging?: PagingOptions,
]

function limited(value: unknown, fallback: number, most: number) {
  const whole = typeof value === 'number' && Number.isFinite(value) ? Math.trunc(value) : fallback
  return Math.min(Math.max(whole, 1), most)
}

/** Unlike other lists, this one has its pagination inside the envelope's data, or is a plain list without any. */
async function requestPage(workspaceId: string, page: number, limit: number, filter: ListFilter, partly = false) {
  const [startDate, endDate, status] = filter.map((value) => value || undefined)
  const params = { workspaceId, startDate, endDate, status, page, limit }
  const answer = await apiClient.get('/appointments', { params })
  const { data, pagination, knownDays } = Array.isArray(answer) ? { data: answer } : readFields(answer)
  // Only the phone's own answer has them, and only where it has gaps.
  const [from, to] = readList<string>(knownDays)
  if (from && !partly) throw noConnectionError()
  return {
    knowsDay: (day: string) => !from || !to || (from <= day && day <= to),
    appointments: readList<ApiAppointment>(data).map(mapApiAppointmentToStore),
    pagination: Array.isArray(data) && pagination ? readPage(data, pagination, { page, limit }).pagination : null,
  }
}

/** Page 1 alone, to learn how many there are; then the rest side by side, joined in page order. */
async function fetchAppointmentPages(...read: FullRead) {
  const [workspaceId, startDate, endDate, status, paging] = read
  const pageAt = (page: number) =>
    requestPage(workspaceId, page, FULL_READ_PAGE_SIZE, [startDate, endDate, status], paging?.partly)

  const first = await pageAt(1)
  const totalPages = first.pagination?.totalPages || 1
  const lastPage = Math.min(totalPages, limited(paging?.maxPages, 20, 40))
  const pages = [first]
  let nextPage = 2

  async function work() {
    while (nextPage <= lastPage) {
      const page = nextPage++
      pages[page - 1] = await pageAt(page)
    }
  }
  try {
    await Promise.all(Array.from({ length: limited(paging?.concurrency, 3, 4) }, work))
  } finally {
    // After one page has failed, nobody wants the others.
    nextPage = lastPage + 1
  }

  const appointments = withoutRepeats(pages.flatMap((page) => page.appointments))
  const total = first.pagination?.total || appointments.length
  // The network may have ended between two pages.
  const knowsDay = (day: string) => pages.every((page) => page.knowsDay(day))
  return { appointments, total, truncated: totalPages > lastPage, knowsDay }
}

/** An open calendar shows the answer before it has read the day again: an answered request must not go on asking. */
function written(workspaceId: string, answer: ApiAppointment | null | undefined, whenMissing: string) {
  const record = required(answer, whenMissing)
  keepAnsweredVisit(workspaceId, record)
  const appointment = mapApiAppointmentToStore(record)
  const { id, status, startTime, endTime } = appointment
  // Without a network the answer may be half a record.
  if (startTime) useAppointmentsStore.getState().updateAppointment(id, { status, startTime, endTime })
  return appointment
}

/** Nothing else may wait for the network: a new time has to be checked against the calendar. */
const changesOnlyNotes = ({ notes, ...others }: AppointmentChanges) =>
  notes !== undefined && Object.values(others).every((value) => value === undefined)

export const appointmentsApi = {
  getAppointments: (...read: FullRead) => reported(async () => (await fetchAppointmentPages(...read)).appointments),

  getAppointmentsWithTotal: (...read: FullRead) =>
    reported((): Promise<AppointmentListResult> => fetchAppointmentPages(...read)),

  /** For days in a row. Those in `unknownDays` could not be read for want of a network, and may be full. */
  getAppointmentsOfDays: (workspaceId: string, days: string[]) =>
    reported(async () => {
      const read = await fetchAppointmentPages(workspaceId, days[0], days.at(-1), '', { partly: true })
      return { appointments: read.appointments, unknownDays: days.filter((day) => !read.knowsDay(day)) }
    }),

  getAppointmentsWithPagination: (workspaceId: string, page = 1, limit = 20, ...filter: ListFilter) =>
    reported((): Promise<AppointmentPage> => requestPage(workspaceId, page, limit, filter)),

  getAppointmentById: (workspaceId: string, appointmentId: string) =>
    reported(async () => {
      const path = restPath`/appointments/${serverIdOf(appointmentId)}`
      const answer = await apiClient.get<ApiAppointment | null>(path, { params: { workspaceId } })
      return mapApiAppointmentToStore(required(answer, APPOINTMENT_FAILURE_COPY.read))
    }),

  /** Never toasts: the form words its own failure. */
  async createAppointment(workspaceId: string, booking: AppointmentCreateBody, options: Try) {
    const body = { ...booking, customerId: serverIdOf(booking.customerId) }
    const config = withIdempotencyKey(SILENT, options.idempotencyKey)
    const answer = await sendOrQueue({
      op: 'appointment.create',
      about: body.customerId,
      send: () => apiClient.post<ApiAppointment | null>('/appointments', { ...body, workspaceId }, config),
      queue: ({ queueAppointmentCreate }) => queueAppointmentCreate(workspaceId, body, options),
    })
    return written(workspaceId, answer, APPOINTMENT_FAILURE_COPY.create)
  },

  updateAppointment: (workspaceId: string, appointmentId: string, changes: AppointmentChanges) =>
    reported(async () => {
      const id = serverIdOf(appointmentId)
      const send = () =>
        apiClient.put<ApiAppointment | null>(restPath`/appointments/${id}`, { ...changes, workspaceId })
      const answer = await (changesOnlyNotes(changes)
        ? sendOrQueue({
            op: 'appointment.notes',
            about: id,
            send,
            queue: ({ queueAppointmentNotes }) => queueAppointmentNotes(workspaceId, id, changes.notes ?? ''),
          })
        : send())
      return written(workspaceId, answer, APPOINTMENT_FAILURE_COPY.update)
    }),

  deleteAppointment: (workspaceId: string, appointmentId: string) =>
    reported(() =>
      deleteRecord(restPath`/appointments/${appointmentId}`, 'APPOINTMENT_NOT_FOUND', { params: { workspaceId } }),
    ),

  /** The two deposit conflicts arrive silent from the REST client: the caller decides what the user sees. */
  updateAppointmentStatus: (
    workspaceId: string,
    appointmentId: string,
    status: AppointmentStatus,
    options: StatusChangeOptions = {},
  ) =>
    reported(async () => {
      const id = serverIdOf(appointmentId)
      const path = restPath`/appointments/${id}/status`
      const answer = await sendOrQueue({
        op: 'appointment.status',
        about: id,
        send: () => apiClient.patch<ApiAppointment | null>(path, { status, workspaceId, ...options }),
        queue: ({ queueAppointmentStatus }) => queueAppointmentStatus(workspaceId, id, status, options),
      })
      return written(workspaceId, answer, APPOINTMENT_FAILURE_COPY.status)
    }),

  getAvailableTimeSlots: (workspaceId: string, date: string, serviceId: string) =>
    reported(async () => {
      const answer = await apiClient.get('/appointments/available-slots', { params: { workspaceId, date, serviceId } })
      return readList(readFields(answer).slots)
    }),

  mapApiAppointmentToStore,
}
