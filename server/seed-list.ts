/*
 * Fixes the order in which the sample data is laid down. Businesses come first because the later
 * records are filed under their workspaces and members. Further down the dependencies are
 * narrower: billing makes its invoices from stored subscription terms, and the automation runs
 * pick from stored customers.
 */
import { seedAutomationsWithRuns } from './seed/automations'
import { seedBilling } from './seed/billing'
import { seedBookingRules } from './seed/booking-rules'
import { seedBooks } from './seed/books'
import { seedBusinesses } from './seed/businesses'
import type { Seed } from './seed/context'
import { seedCustomers } from './seed/customers'
import { seedKnowledge } from './seed/knowledge'
import { seedLargeSample } from './seed/large-sample'
import { seedNews } from './seed/news'
import { seedNotificationLogs } from './seed/notification-logs'
import { seedOnlinePages } from './seed/online-pages'
import { seedPaymentMethods } from './seed/payment-methods'
import { seedServices } from './seed/services'
import { seedSmsWallets } from './seed/sms-wallets'
import { seedSubscriptions } from './seed/subscriptions'
import { seedSupportTickets } from './seed/support-tickets'
import { seedSurveys } from './seed/surveys'
import { seedWorkingHours } from './seed/working-hours'

/**
 * Place a new seed after those whose records it looks up. `seedBooks`, for one, follows both
 * customers and payment methods because its steps fetch them by id.
 */
export const SEEDS: Seed[] = [
  // Run in this order: each may read what the earlier ones stored. A database remembers them by name.
  seedBusinesses,
  seedOnlinePages,
  seedSubscriptions,
  seedServices,
  seedWorkingHours,
  seedCustomers,
  seedNotificationLogs,
  seedSmsWallets,
  seedBookingRules,
  seedPaymentMethods,
  seedBooks,
  seedAutomationsWithRuns,
  seedBilling,
  seedSupportTickets,
  seedSurveys,
  seedNews,
  seedKnowledge,
  seedLargeSample,
]
