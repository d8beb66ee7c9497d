/*
 * Tops up the SMS wallets of both businesses, then records a paid charge for each text message
 * that was sent successfully, so the notifications must already be in the store.
 */
import { sentNotifications } from '../records/notifications'
import { smsCharges, smsCostOf, topUpSmsWallet } from '../records/sms-wallets'
import type { Seed } from './context'
import { SAMPLE, SMS_BALANCES } from './sample'

export const seedSmsWallets: Seed = ({ store }) => {
  topUpSmsWallet(store, SAMPLE.businessA.id, SMS_BALANCES.businessA)
  topUpSmsWallet(store, SAMPLE.businessB.id, SMS_BALANCES.businessB)
  // The send history gives the wallet its pace.
  for (const { workspaceId, content, createdAt } of store.list(sentNotifications, {
    channel: 'sms',
    status: 'success',
  })) {
    // Dated like the message it pays for, not at the moment of seeding.
    store.put(smsCharges, { workspaceId, ...smsCostOf(content), isPaid: true, createdAt })
  }
}
