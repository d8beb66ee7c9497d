/*
 * Tests notifications from the outside, over HTTP: preferences by role, the history, the messenger
 * link, and the devices that push goes to. Most checks read the preferences answer, because it
 * shows both the channels of an account and what carries each notification. Time is moved through
 * the platform's control, so nothing waits for a real clock.
 */
import { expect, test } from 'vitest'
import type { NotificationLog } from '@/features/notifications/notification-logs-api'
import { readPreferences } from '@/features/notifications/notification-preferences'
import { CUSTOMERS, SAMPLE } from '../seed/sample'
import { outcomeOf, testClient, testPlatform } from '../testing'
import { bookOnlineCommand } from './customer-commands'

const platform = testPlatform()
const { owner, admin, staff, businessA, businessB } = SAMPLE
type Person = { phone: string }

/**
 * Gives for each type the channels that carry it, joined by spaces. An empty string means that the
 * type is listed but nothing carries it; a missing key means that the role does not get it.
 */
async function preferencesOf(person: Person, workspaceId = businessA.id) {
  const { channels, groups } = readPreferences(
    (await platform.as(person).get('/notification-preferences', { workspaceId })).data,
  )
  const items = groups.flatMap((group) => group.items)
  return { channels, carrying: Object.fromEntries(items.map((item) => [item.typeKey, item.channels.join(' ')])) }
}

/**
 * The list replaces the earlier one. The workspace stands in the address because the second
 * argument is the body.
 */
const switchOff = (person: Person, typeKey: string, offChannels: string[]) =>
  platform.as(person).put(`/notification-preferences/${typeKey}?workspaceId=${businessA.id}`, { offChannels })

test('a choice holds for one person in one workspace, within the limits of the role', async () => {
  // The same change meets three roles: sms is locked for the owner, free for the admin, and staff
  // do not get the type at all. The empty list in the third shows that the role alone is enough
  // for the refusal.
  expect(outcomeOf(await switchOff(owner, 'wallet', ['sms']))).toBe('422 NOTIFICATION_CHANNEL_LOCKED')
  expect(outcomeOf(await switchOff(admin, 'wallet', ['sms']))).toBe('200')
  expect(outcomeOf(await switchOff(staff, 'wallet', []))).toBe('404 NOTIFICATION_TYPE_NOT_FOUND')
  await switchOff(owner, 'staff_agenda', ['sms'])

  // The wallet still has its sms: the refused change stored nothing, and the admin's choice is not
  // the owner's.
  expect((await preferencesOf(owner)).carrying).toMatchObject({ staff_agenda: '', wallet: 'sms' })
  expect((await preferencesOf(owner, businessB.id)).carrying.staff_agenda).toBe('sms')
  // Compared whole, so a wallet entry for staff would fail here.
  expect((await preferencesOf(staff)).carrying).toEqual({
    new_online_booking: '',
    staff_agenda: 'sms',
    support_answer: '',
  })
})

test('a notice goes over the channels that the settings name, and into the history', async () => {
  await switchOff(admin, 'booking_pending', ['sms'])
  // Push carries a notice only once the account has a device, hence the registration before the
  // booking.
  await platform.as(owner).put('/app/devices/me', { installationId: 'phone-1', fcmToken: 'token' })
  // She gets it too, which is no second entry for the owner.
  await platform.as(admin).put('/app/devices/me', { installationId: 'phone-2', fcmToken: 'token-2' })
  expect((await preferencesOf(owner)).carrying.booking_pending).toBe('sms push')
  await platform.control.run(bookOnlineCommand, {})
  const { logs } = (await platform.as(owner).get(`/notifications/workspaces/${businessA.id}/logs`)).data
  const notices = (logs as NotificationLog[]).filter(({ pattern }) => pattern?.title === 'نوبت در انتظار تأیید')
  // The sms was written first and the list is newest first. The admin's push has the same text and
  // time as the owner's, so the two show as one entry. The log says web_push where the preferences
  // say push.
  expect(notices.map(({ channel }) => channel)).toEqual(['web_push', 'sms'])
})

test('a link to the bot works once, and not for long', async () => {
  const newLink = async (): Promise<string> => (await platform.as(owner).post('/messengers/bale/link')).data.url
  const start = async (url: string) => (await fetch(url, { method: 'POST', body: 'username=maryam' })).status

  const old = await newLink()
  // Sixteen minutes are past the life of a link.
  await platform.control.advance(16 * 60_000)
  expect(await start(old)).toBe(410)
  const fresh = await newLink()
  // Opening the link with GET neither connects the account nor uses the link up; only the POST
  // does.
  expect((await fetch(fresh)).status).toBe(200)
  expect((await preferencesOf(owner)).channels.bale.connected).toBe(false)
  // The elements are awaited in turn, so the first call uses the link up and the second finds it
  // gone.
  expect([await start(fresh), await start(fresh)]).toEqual([200, 410])
  // Read through the other business: the connection belongs to the account, not to the workspace.
  expect((await preferencesOf(owner, businessB.id)).channels.bale).toMatchObject({
    connected: true,
    username: 'maryam',
  })
})

test('a device counts once, for the account that registered it last, and the key stays', async () => {
  const browser = { endpoint: 'https://push.example/1', keys: { p256dh: 'public', auth: 'secret' } }
  const pushOf = async (person: Person) => (await preferencesOf(person)).channels.push
  const { vapidPublicKey } = await pushOf(owner)
  // A VAPID public key is an uncompressed P-256 point: one leading byte and two coordinates of 32
  // bytes make 65.
  expect(Buffer.from(vapidPublicKey ?? '', 'base64url')).toHaveLength(65)

  await platform.as(owner).post('/push-subscriptions', browser)
  await platform.as(owner).post('/push-subscriptions', browser)
  await platform.as(owner).put('/app/devices/me', { installationId: 'phone-1', fcmToken: 'token' })
  // Without a token this registration takes nothing over, so the owner still has the browser,
  // counted once, and the phone: 2.
  await platform.as(staff).put('/app/devices/me', { installationId: 'phone-1', fcmToken: null })
  expect(await pushOf(owner)).toMatchObject({ deviceCount: 2, vapidPublicKey })
  // The browser moves to staff, which leaves the owner 2 - 1 = 1.
  await platform.as(staff).post('/push-subscriptions', browser)
  expect([(await pushOf(owner)).deviceCount, (await pushOf(staff)).deviceCount]).toEqual([1, 1])
})

test('a device stops counting when its sign-in ends', async () => {
  const { accessToken } = await platform.control.signIn(owner.phone)
  const phone = testClient(platform.origin, accessToken)
  const devices = async () => (await preferencesOf(owner)).channels.push.deviceCount
  await phone.put('/app/devices/me', { installationId: 'phone-1', fcmToken: 'token' })
  expect(await devices()).toBe(1)
  // Ended from another client than the phone's, so the device has to drop out without the phone
  // saying anything.
  await platform.as(owner).delete('/v2/auth/sessions')
  expect(await devices()).toBe(0)
})

// The totals are tied to the sample data and change with it. The total counts all matches whatever
// the page: 60 entries fill pages of 25, 25 and 10, so page 3 still says 60 but has no more. Staff
// see 12 without any filter, because the list holds only what was sent to them.
test.each([
  [owner, {}, 60, true],
  [owner, { page: 3 }, 60, false],
  [owner, { status: 'failed' }, 1, false],
  [owner, { status: 'queued' }, 0, false],
  [owner, { channel: 'web_push' }, 12, false],
  [owner, { customerId: CUSTOMERS.withoutVisits.id }, 0, false],
  [owner, { startDate: '1405-08-17T00:00', endDate: '1405-08-17T23:59' }, 2, false],
  [staff, {}, 12, false],
])('the log under filter %#', async (person, query, total, hasMore) => {
  const { data } = await platform.as(person).get(`/notifications/workspaces/${businessA.id}/logs`, query)
  expect(data).toMatchObject({ total, pagination: { hasMore } })
})
