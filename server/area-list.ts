import { accountArea } from './areas/account'
import { customersArea } from './areas/customers'
import { eventsArea } from './areas/events'
import { membersArea } from './areas/members'
import { ordersArea } from './areas/orders'
import { setupStatusArea } from './areas/setup-status'
import { signInArea } from './areas/sign-in'
import { subscriptionArea } from './areas/subscription'
import { workspacesArea } from './areas/workspaces'
import type { Area } from './platform/route'

export const AREAS: Area[] = [
  // In alphabetical order; no route depends on its place.
  accountArea,
  customersArea,
  eventsArea,
  membersArea,
  ordersArea,
  setupStatusArea,
  signInArea,
  subscriptionArea,
  workspacesArea,
]
