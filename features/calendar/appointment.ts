import type { Pagination } from '@/core/api/envelope'
import { instantToWire, readInstant } from '@/core/dates/tehran'
import type { OrderCustomer, OrderItem, OrderItemStaff } from '@/features/orders/order'
import { type Deposit, type DepositStatus, depositSum } from '@/features/payments/deposit'
import type { AppointmentStatus, CancelReason } from './appointment-status'

interface AppointmentFields {
  id: string
  workspaceId: string
  customerId: string
  /** Jalali wall clock, seconds optional; the first 10 characters are the day. */
  startTime: string
  endTime: string
  status: AppointmentStatus
  notes?: string
  orderId: string
  createdAt?: string
  updatedAt?: string
}

export type ApiAppointmentItem = Pick<OrderItem, 'serviceId' | 'unitPrice' | 'duration'> &
  Partial<Pick<OrderItem, 'staffId' | 'staff' | 'notes' | 'quantity'>> & {
    service?: { id: string; name: string } | null
  }

/** An appointment as the server answers it: its services are the items of its order. */
export interface ApiAppointment extends AppointmentFields {
  cancelReason?: CancelReason | null
  order?: {
    id?: string
    orderStatus?: AppointmentStatus
    customer?: OrderCustomer | null
    items?: ApiAppointmentItem[]
  } | null
  deposit?: Partial<Pick<Deposit, 'id' | 'status' | 'amount' | 'receivedAmount' | 'dueAt'>> | null
  /** In the answer to a change of status or time: an SMS about it went to the customer. */
  customerTexted?: boolean
}

export interface AppointmentServiceLine {
  serviceId: string
  serviceName?: string
  staffId?: string
  staffName?: string
  /** Toman; NaN when the server's price cannot be read. */
  /** Of one. */
  price: number
  /** One when absent. */
  quantity?: number
  /** Minutes. */
  duration: number
  notes?: string
}

export interface AppointmentDeposit {
  id: string
  status: DepositStatus
  amount: number
  dueAt: string | null
}

/** The flat record that screens read. */
export interface Appointment extends AppointmentFields {
  cancelReason: CancelReason | null
  orderStatus?: AppointmentStatus
  /** Null: the appointment has none. Absent: the answer did not say. */
  deposit?: AppointmentDeposit | null
  customer?: OrderCustomer
  services: AppointmentServiceLine[]
  customerTexted?: boolean
}

export interface AppointmentListResult {
  appointments: Appointment[]
  total: number
  /** The server has more pages than were read. */
  truncated: boolean
}

export interface AppointmentPage {
  appointments: Appointment[]
  pagination: Pagination | null
}

export interface AppointmentCreateService {
  serviceId: string
  /** Absent when any free member may take the service. */
  staffId?: string
  duration: number
  price: number
  /** Both are `price` as text. */
  unitPrice: string
  totalPrice: string
  notes?: string
}

export interface AppointmentCreateBody {
  customerId: string
  startTime: string
  endTime: string
  notes: string
  services: AppointmentCreateService[]
  /** Whether the customer gets the booking SMS. */
  sendNotif: boolean
  /** The credit to hold, if any: the wallet or one voucher, never both. */
  useWallet?: true
  creditId?: string
}

export type AppointmentChanges = Partial<Pick<Appointment, 'startTime' | 'endTime' | 'notes'>> & { sendNotif?: boolean }

export interface StatusChangeOptions {
  cancelReason?: CancelReason
  /** Only false keeps the customer's SMS from going out. */
  sendNotif?: boolean
  /** Confirms a request without its deposit. */
  waiveDeposit?: boolean
}

/** The Jalali day on which the visit starts; none without a start time. */
export const appointmentDay = ({ startTime }: { startTime?: string }) => startTime?.slice(0, 10) || undefined

/** For joined pages. Without a network the first also brings what has changed lately, which a later one may hold too. */
export const withoutRepeats = (visits: Appointment[]) => [...new Map(visits.map((visit) => [visit.id, visit])).values()]

/** Whole minutes from start to end; 0 when either cannot be read. */
export function appointmentMinutes({ startTime, endTime }: Pick<Appointment, 'startTime' | 'endTime'>): number {
  const [start, end] = [readInstant(startTime), readInstant(endTime)]
  return start === null || end === null ? 0 : Math.round((end - start) / 60_000)
}

/** The wire text so many minutes later, over midnight if need be; empty for an unreadable start. */
export function minutesAfter(startTime: string, minutes: number): string {
  const start = readInstant(startTime)
  return start === null ? '' : instantToWire(start + minutes * 60_000)
}

function readStaffName(staff: OrderItemStaff | null | undefined) {
  return staff?.fullName?.trim() || `${staff?.firstName ?? ''} ${staff?.lastName ?? ''}`.trim() || undefined
}

function readServiceLine(item: ApiAppointmentItem): AppointmentServiceLine {
  return {
    serviceId: item.serviceId,
    serviceName: item.service?.name,
    staffId: item.staffId ?? undefined,
    staffName: readStaffName(item.staff),
    price: Number.parseFloat(String(item.unitPrice)),
    quantity: item.quantity,
    duration: item.duration,
    notes: item.notes ?? undefined,
  }
}

function readDeposit(deposit: ApiAppointment['deposit']): AppointmentDeposit | null {
  if (!deposit?.status) return null
  return {
    id: deposit.id ?? '',
    status: deposit.status,
    amount: depositSum(deposit),
    dueAt: deposit.dueAt ?? null,
  }
}

export function mapApiAppointmentToStore(answer: ApiAppointment): Appointment {
  const { id, workspaceId, customerId, startTime, endTime, status, notes, orderId, createdAt, updatedAt } = answer
  const { order, deposit } = answer
  return {
    id,
    workspaceId,
    customerId,
    startTime,
    endTime,
    status,
    cancelReason: answer.cancelReason ?? null,
    notes,
    orderId,
    orderStatus: order?.orderStatus,
    ...(deposit !== undefined && { deposit: readDeposit(deposit) }),
    createdAt,
    updatedAt,
    customer: order?.customer ?? undefined,
    services: order?.items?.map(readServiceLine) ?? [],
    ...(answer.customerTexted !== undefined && { customerTexted: answer.customerTexted }),
  }
}
