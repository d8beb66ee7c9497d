import { mutate } from 'swr'
import { visitsChangedElsewhere } from '@/features/calendar/visits-changed-elsewhere'
import type { LiveNotification } from '../app-records'
import { desktopInvoke } from '../desktop-bridge'

const CHIME_TYPES = ['new_online_booking', 'booking_pending', 'first_online_booking']
const AFFECTED_KEYS = /appointment|order|calendar|action-required|home|pending/i

/** Shows the system notification, and reads again whatever a booking may have changed on screen. */
export function deliverNotification({ title, body, url, type }: LiveNotification) {
  desktopInvoke('notify', { input: { title, body, url, chime: CHIME_TYPES.includes(type) } }).catch(() => {})
  mutate((key) => AFFECTED_KEYS.test(JSON.stringify(key) ?? '')).catch(() => {})
  visitsChangedElsewhere.tell()
}
