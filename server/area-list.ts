/*
 * Gathers the server's areas, each defined in its own module, into one array that other code can
 * walk. Loading this module also loads each area module it imports, so top-level code in those
 * modules runs at that moment. The Area type is a type-only import and leaves nothing behind at
 * run time. There is no other logic here: what an area handles is decided in its own module.
 */
import { accountArea } from './areas/account'
import { appDesktopArea } from './areas/app-desktop'
import { appSyncArea } from './areas/app-sync'
import { appUpdatesArea } from './areas/app-updates'
import { appWidgetsArea } from './areas/app-widgets'
import { appointmentsArea } from './areas/appointments'
import { assistantArea } from './areas/assistant'
import { assistantPlansArea } from './areas/assistant-plans'
import { automationsArea } from './areas/automations'
import { bookingRulesArea } from './areas/booking-rules'
import { creditsArea } from './areas/credits'
import { customersArea } from './areas/customers'
import { depositsArea } from './areas/deposits'
import { eventsArea } from './areas/events'
import { gatewayArea } from './areas/gateway'
import { invoicesArea } from './areas/invoices'
import { knowledgeArea } from './areas/knowledge'
import { locationsArea } from './areas/locations'
import { membersArea } from './areas/members'
import { messengerArea } from './areas/messenger'
import { newsArea } from './areas/news'
import { notificationLogsArea } from './areas/notification-logs'
import { notificationPreferencesArea } from './areas/notification-preferences'
import { onlinePageArea } from './areas/online-page'
import { ordersArea } from './areas/orders'
import { ownerSurveysArea } from './areas/owner-surveys'
import { paymentMethodsArea } from './areas/payment-methods'
import { paymentsArea } from './areas/payments'
import { pictureStorageArea } from './areas/picture-storage'
import { platformInvoicesArea } from './areas/platform-invoices'
import { publicSiteArea } from './areas/public-site'
import { pushDevicesArea } from './areas/push-devices'
import { recommendationsArea } from './areas/recommendations'
import { reportsArea } from './areas/reports'
import { reviewsArea } from './areas/reviews'
import { servicesArea } from './areas/services'
import { setupStatusArea } from './areas/setup-status'
import { signInArea } from './areas/sign-in'
import { smsWalletArea } from './areas/sms-wallet'
import { staffServicesArea } from './areas/staff-services'
import { subscriptionArea } from './areas/subscription'
import { supportTicketsArea } from './areas/support-tickets'
import { surveysArea } from './areas/surveys'
import { waitlistArea } from './areas/waitlist'
import { workingHoursArea } from './areas/working-hours'
import { workspacesArea } from './areas/workspaces'
import type { Area } from './platform/route'

/**
 * An area takes part through this array only if it is named here, so a new one needs two edits: an
 * import above and an entry below. The import alone loads the module but adds nothing to the list.
 * Nothing removes duplicates, so an area named twice would appear twice to whoever walks the
 * array. The Area[] type makes the compiler check the shape of each entry, but it cannot notice
 * one that was left out. The array is a single shared object, so a change made to it at run time
 * would be seen by all its importers.
 */
export const AREAS: Area[] = [
  // In alphabetical order; no route depends on its place.
  accountArea,
  appDesktopArea,
  appointmentsArea,
  appSyncArea,
  appUpdatesArea,
  appWidgetsArea,
  assistantArea,
  assistantPlansArea,
  automationsArea,
  bookingRulesArea,
  creditsArea,
  customersArea,
  depositsArea,
  eventsArea,
  gatewayArea,
  invoicesArea,
  locationsArea,
  knowledgeArea,
  membersArea,
  messengerArea,
  newsArea,
  notificationLogsArea,
  notificationPreferencesArea,
  onlinePageArea,
  ordersArea,
  ownerSurveysArea,
  paymentMethodsArea,
  paymentsArea,
  pictureStorageArea,
  platformInvoicesArea,
  publicSiteArea,
  pushDevicesArea,
  recommendationsArea,
  reportsArea,
  reviewsArea,
  servicesArea,
  setupStatusArea,
  signInArea,
  smsWalletArea,
  staffServicesArea,
  subscriptionArea,
  supportTicketsArea,
  surveysArea,
  waitlistArea,
  workingHoursArea,
  workspacesArea,
]
