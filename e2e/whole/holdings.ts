/*
 * Reduces what a week has left in the store to one plain object, and states the object that is
 * expected. `holdingsOf` turns records into counts, names, statuses and amounts, leaving out ids
 * and times, which differ between runs. A write carried out twice shows up as a higher count, a
 * longer list or a lower balance. The lists keep the store's order, so a comparison with
 * `FIRST_WEEKS_HOLDINGS` checks the sequence too.
 */
import type { Store } from '@/server/platform/store'
import { appointments } from '@/server/records/appointments'
import { credits } from '@/server/records/credits'
import { customers } from '@/server/records/customers'
import { deposits } from '@/server/records/deposits'
import { invoices } from '@/server/records/invoices'
import { members } from '@/server/records/members'
import { sentNotifications } from '@/server/records/notifications'
import { orders } from '@/server/records/orders'
import { paymentMethods } from '@/server/records/payment-methods'
import { payments } from '@/server/records/payments'
import { platformPayments } from '@/server/records/platform-invoices'
import { reviews } from '@/server/records/reviews'
import { services, staffServices } from '@/server/records/services'
import { smsWalletOf } from '@/server/records/sms-wallets'
import { surveys } from '@/server/records/surveys'
import { workingHours } from '@/server/records/working-hours'
import { workspaces } from '@/server/records/workspaces'
import { CARD, CASH, MINA, OFFER, SAHAR, SALON } from './salon'

/** All that the week's writes leave on the server, each kind oldest first. */
export function holdingsOf(store: Store, workspaceId: string) {
  // Limits the lists to one business. The businesses themselves are counted by name instead,
  // because a second salon made by a repeated request would have another id and go unseen.
  const own = { workspaceId }
  // Amounts and statuses are joined for payments, so one that was recorded but did not succeed
  // stays visible. Top-ups are filtered to the successful ones, so an abandoned attempt does not
  // count.
  return {
    businesses: store.list(workspaces, { name: SALON.name }).length,
    members: store.list(members, own).length,
    openDays: store.list(workingHours, { ...own, isActive: true }).length,
    services: store.list(services, own).map(({ name }) => name),
    performers: store.list(staffServices, { ...own, isActive: true }).length,
    paymentMethods: store.list(paymentMethods, own).map(({ name }) => name),
    surveyVersions: store.list(surveys, own).map(({ versions }) => versions.length),
    customers: store.list(customers, own).map(({ phone }) => phone),
    visits: store.list(appointments, own).map(({ status }) => status),
    orderLines: store.list(orders, own).map(({ items }) => items.map(({ serviceName }) => serviceName)),
    deposits: store.list(deposits, own).map(({ status }) => status),
    credits: store.list(credits, own).map(({ status }) => status),
    invoices: store.list(invoices, own).map(({ totalAmount }) => totalAmount),
    payments: store.list(payments, own).map(({ status, amount }) => `${status} ${amount}`),
    /** To customers: the team's notices are listed beside them. */
    messages: store
      .list(sentNotifications, { ...own, channel: 'sms' })
      .flatMap((sent) => (sent.customerId ? sent.title : [])),
    topUps: store.list(platformPayments, { ...own, status: 'SUCCESS' }).map(({ amount }) => amount),
    balance: smsWalletOf(store, workspaceId).balance,
    replies: store.list(reviews, own).map(({ replies }) => Object.keys(replies)),
  }
}

/**
 * Expected twice, once after each visit. The six messages make seven parts, as the deposit request
 * has two: 7 × 150 = 1,050, and 100,000 − 1,050 gives the balance of 98,950. A change to the
 * messages therefore changes the balance as well.
 */
const SURVEY_SMS = 'نظرسنجی بعد از نوبت'

/** What the first week leaves, on whichever way it was lived through. */
export const FIRST_WEEKS_HOLDINGS: ReturnType<typeof holdingsOf> = {
  businesses: 1,
  members: 2,
  openDays: 6,
  services: Object.values(OFFER),
  performers: 3,
  paymentMethods: [CASH, CARD],
  surveyVersions: [1],
  customers: [SAHAR.phone, MINA.phone],
  visits: ['completed', 'completed'],
  orderLines: [[OFFER.haircut, OFFER.threading], [OFFER.blowDry]],
  deposits: ['applied'],
  credits: ['used'],
  invoices: [750_000, 400_000],
  payments: [100_000, 400_000, 250_000, 400_000].map((amount) => `SUCCESS ${amount}`),
  messages: ['درخواست بیعانه', 'تأیید نوبت', 'تأیید نوبت', SURVEY_SMS, 'یادآوری نوبت', SURVEY_SMS],
  topUps: [100_000],
  balance: 98_950,
  replies: [['public']],
}
