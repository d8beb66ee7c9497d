/*
 * Checks which accounts receive a push about a new online booking, by registering one phone under
 * different accounts and then booking. The tests share one platform and run in order, so
 * registrations and preferences carry over from one to the next.
 */
import { expect, test } from 'vitest'
import { deliveries } from '../records/app-devices'
import { SAMPLE } from '../seed/sample'
import { testPlatform } from '../testing'
import { bookOnlineCommand } from './customer-commands'

const platform = testPlatform()

const PHONE = { installationId: 'phone-1', fcmToken: 'token-1' }

/** The accounts for which the next online booking is pushed to the phone. */
async function pushedAccounts() {
  // Each call makes a new booking and looks at that appointment's deliveries alone, so earlier
  // bookings cannot blur the result.
  const { appointmentId } = await platform.control.run(bookOnlineCommand, {})
  const sent = platform.store.list(deliveries, { appointmentId })
  return sent.filter(({ pushTokens }) => pushTokens.includes(PHONE.fcmToken)).map(({ accountId }) => accountId)
}

test('a phone is pushed to for whoever registered it last, and no longer after that sign-out', async () => {
  const [owner, admin] = [platform.as(SAMPLE.owner), platform.as(SAMPLE.admin)]
  await owner.put('/app/devices/me', PHONE)
  const first = await pushedAccounts()
  await admin.put('/app/devices/me', PHONE)
  const second = await pushedAccounts()
  expect([first.length, second.length, first[0] === second[0]]).toEqual([1, 1, false])

  // The phone does not fall back to the owner who had registered it before.
  await admin.delete('/v2/auth/token')
  expect(await pushedAccounts()).toEqual([])
})

test('a notice whose push is switched off is not delivered', async () => {
  const admin = platform.as(SAMPLE.admin)
  await admin.put('/app/devices/me', PHONE)
  for (const type of ['new_online_booking', 'booking_pending']) {
    await admin.put(`/notification-preferences/${type}`, { workspaceId: SAMPLE.businessA.id, offChannels: ['push'] })
  }
  expect(await pushedAccounts()).toEqual([])
})
