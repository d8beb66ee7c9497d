import { accountArea } from './areas/account'
import { automationsArea } from './areas/automations'
import { bookingRulesArea } from './areas/booking-rules'
import { customersArea } from './areas/customers'
import { depositsArea } from './areas/deposits'
import { eventsArea } from './areas/events'
import { membersArea } from './areas/members'
import { messengerArea } from './areas/messenger'
import { notificationLogsArea } from './areas/notification-logs'
import { notificationPreferencesArea } from './areas/notification-preferences'
import { onlinePageArea } from './areas/online-page'
import { ordersArea } from './areas/orders'
import { pushDevicesArea } from './areas/push-devices'
import { servicesArea } from './areas/services'
import { setupStatusArea } from './areas/setup-status'
import { signInArea } from './areas/sign-in'
import { smsWalletArea } from './areas/sms-wallet'
import { staffServicesArea } from './areas/staff-services'
import { subscriptionArea } from './areas/subscription'
import { waitlistArea } from './areas/waitlist'
import { workingHoursArea } from './areas/working-hours'
import { workspacesArea } from './areas/workspaces'
import type { Area } from './platform/route'

export const AREAS: Area[] = [
  // In alphabetical order; no route depends on its place.
  accountArea,
  automationsArea,
  bookingRulesArea,
  customersArea,
  depositsArea,
  eventsArea,
  membersArea,
  messengerArea,
  notificationLogsArea,
  notificationPreferencesArea,
  onlinePageArea,
  ordersArea,
  pushDevicesArea,
  servicesArea,
  setupStatusArea,
  signInArea,
  smsWalletArea,
  staffServicesArea,
  subscriptionArea,
  waitlistArea,
  workingHoursArea,
  workspacesArea,
]
