// The calendar's address is the way into it: "?date=" shows a day, "?appointmentId=" or "?orderNumber=" opens a visit.
import { currentPlace, replace } from '@/core/router/history'
import { pathOf } from '@/core/router/resolve-page'
import { ordersApi } from '@/features/orders/orders-api'
import type { Appointment } from '../appointment'
import { appointmentsApi } from '../appointments-api'
import { useAppointmentsStore } from '../appointments-store'

/** The history's own query, which is ahead of the drawn one for a moment. Null once the user has left the calendar. */
export function liveQuery(): URLSearchParams | null {
  const { address } = currentPlace()
  return pathOf(address) === '/calendar' ? new URL(address, window.location.href).searchParams : null
}

/** Null removes a parameter. The history entry and the scroll position stay. */
export function rewriteQuery(changes: Record<string, string | null>) {
  const query = liveQuery()
  if (!query) return
  for (const [name, value] of Object.entries(changes)) {
    if (value === null) query.delete(name)
    else query.set(name, value)
  }
  const text = query.toString()
  replace(`/calendar/${text && `?${text}`}`, { scroll: false })
}

export const appointmentLinkKey = (id: string) => `appointment:${id}`

export function linkKeyOf(query: URLSearchParams | null): string | null {
  const [id, orderNumber] = [query?.get('appointmentId'), query?.get('orderNumber')]
  if (id) return appointmentLinkKey(id)
  return orderNumber ? `order:${orderNumber}` : null
}

async function appointmentIdOfOrder(workspaceId: string, orderNumber: string) {
  const { orders } = await ordersApi.getOrders({ workspaceId, orderNumber, page: 1, limit: 1 })
  // The server also finds numbers that only contain this one.
  return orders.find((order) => order.orderNumber === orderNumber)?.appointmentId
}

/** Null when there is none or it cannot be read: a dead link opens nothing and says nothing. */
export async function findLinkedAppointment(workspaceId: string, query: URLSearchParams): Promise<Appointment | null> {
  try {
    const id = query.get('appointmentId') || (await appointmentIdOfOrder(workspaceId, query.get('orderNumber') ?? ''))
    if (!id) return null
    const held = useAppointmentsStore.getState().appointments.find((appointment) => appointment.id === id)
    return held ?? (await appointmentsApi.getAppointmentById(workspaceId, id))
  } catch {
    return null
  }
}
