import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { invalidateOrderLists } from '@/features/orders/order-keys'
import { invalidateOrdersInvoices } from '@/features/payments/payment-keys'
import type { LiveNotification } from '../app-records'
import { desktopInvoke } from '../desktop-bridge'

const CHIME_TYPES = ['new_online_booking', 'booking_pending', 'first_online_booking']

/** Shows the system notification, and reads again whatever a booking or a deposit may have changed on screen. */
export function deliverNotification({ title, body, url, type }: LiveNotification) {
  desktopInvoke('notify', { input: { title, body, url, chime: CHIME_TYPES.includes(type) } }).catch(() => {})
  invalidateOrderLists(selectedWorkspaceId())
  invalidateOrdersInvoices(selectedWorkspaceId())
}
