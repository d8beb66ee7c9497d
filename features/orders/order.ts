import type { Pagination } from '@/core/api/envelope'
import type { CreditApplication } from '@/features/automations/credit-application'
import type { AppointmentStatus, CancelReason } from '@/features/calendar/appointment-status'
import { formatCustomerName } from '@/features/customers/customer'
import type { Deposit } from '@/features/payments/deposit'
import type { Invoice } from '@/features/payments/invoice'
import type { PaymentMethod } from '@/features/payments/payment-method'
import type { PaymentStatus } from '@/features/payments/workspace-payment'
import type { AmountValue } from '@/kit/format/numbers'
import { ORDERS_COPY } from './orders-copy'

interface Names {
  firstName?: string | null
  lastName?: string | null
}

export interface OrderItemStaff extends Names {
  id: string
  fullName?: string
  Account?: Names | null
}

export interface OrderItem {
  id: string
  serviceId: string
  /** As the service was called when the line was written. */
  serviceName: string
  service?: { id: string; name: string; estimatedDuration: number } | null
  staffId: string | null
  staff?: OrderItemStaff | null
  /** Minutes. */
  duration: number
  quantity: number
  unitPrice: AmountValue
  totalPrice: AmountValue
  discountAmount: AmountValue
  notes: string | null
}

export interface OrderCustomer extends Names {
  id: string
  phone?: string | null
  account?: { phone?: string | null } | null
}

export interface OrderAppointment {
  id: string
  status: AppointmentStatus
  cancelReason: CancelReason | null
  startTime: string
  endTime: string
  notes: string | null
}

export interface OrderPayment {
  id: string
  /** Only "SUCCESS" counts as paid. */
  status: PaymentStatus
  amount: AmountValue
  /** The payment endpoints call this `paymentMethod`. */
  method?: Pick<PaymentMethod, 'type' | 'name'> | null
  paidAt?: string | null
}

export interface OrderActivityEvent {
  id: string
  entityType: 'appointment' | 'order' | 'deposit' | 'payment' | 'sms'
  action: string
  at: string
  actor?: { kind: 'owner' | 'staff' | 'agent' | 'customer' | 'system'; name?: string | null }
  details?: Record<string, unknown>
}

/** The longest note that the server stores. */
export const ORDER_NOTE_MAX = 2000

/** The billable side of a visit, or a walk-in sale. Dates are wire texts. */
export interface Order {
  id: string
  workspaceId: string
  workspace?: { name: string }
  orderNumber: string
  customerId: string | null
  customer?: OrderCustomer | null
  appointmentId: string | null
  /** Null for a walk-in sale. */
  appointment: OrderAppointment | null
  /** Decides the stage only when there is no appointment. */
  orderStatus: AppointmentStatus
  isOpen: boolean
  notes: string
  items: OrderItem[]
  subtotal: AmountValue
  discountAmount: AmountValue
  taxAmount: AmountValue
  totalAmount: AmountValue
  createdAt?: string

  // Present only when `include` asked for them.
  deposit?: Deposit | null
  payments?: OrderPayment[]
  invoice?: Invoice | null
  activity?: OrderActivityEvent[]
  creditApplication?: CreditApplication | null
}

export interface OrderListPage {
  orders: Order[]
  pagination: Pagination
}

/** The figures of the orders in a range of days. */
export interface OrderSummary {
  totalOrders: number
  totalAmount: AmountValue
}

export function getOrderItemStaffName(staff: OrderItemStaff | null | undefined): string | null {
  const firstName = staff?.firstName || staff?.Account?.firstName || ''
  const lastName = staff?.lastName || staff?.Account?.lastName || ''
  return `${firstName} ${lastName}`.trim() || null
}

export function getOrderCustomerName({ customer }: Pick<Order, 'customer'>): string {
  return customer ? formatCustomerName(customer.firstName, customer.lastName) : ORDERS_COPY.noName
}

export function getOrderCustomerPhone(customer: OrderCustomer | null | undefined): string | null {
  return customer?.phone || customer?.account?.phone || null
}

export const getSuccessfulPayments = ({ payments }: Order) =>
  payments?.filter(({ status }) => status === 'SUCCESS') ?? []

export function getOrderCardPaymentLabel(invoice: Invoice | null | undefined): string {
  return invoice?.status === 'PAID' ? ORDERS_COPY.paid : ORDERS_COPY.unpaid
}

/** The change of an item would bring the total below what the invoice has already been paid. */
export const isOrderTotalBelowPaidError = (code: unknown) => code === 'ORDER_TOTAL_BELOW_PAID'
