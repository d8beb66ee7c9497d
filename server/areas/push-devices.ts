/*
 * Keeps the list of devices that pushes go to, for browser subscriptions and for the installed
 * apps. Registering and withdrawing both end in one helper, which keys a device by its address:
 * the endpoint for a browser, the installation id for an app. An app additionally has a record of
 * its facts, stored separately from its push credentials. The remaining routes record that a
 * notice was opened and stream deliveries to a simulated phone.
 */
import { z } from 'zod'
import { ok, stream } from '../platform/answers'
import { type AccountContext, type Area, route } from '../platform/route'
import { appDevices, deliveries } from '../records/app-devices'
import { livePushDevices, type PushDevice, pushDevices } from '../records/notifications'

const text = z.string().min(1).max(2048)
const subscriptionBody = z.object({
  endpoint: z.url({ protocol: /^https$/ }).max(2048),
  keys: z.object({ p256dh: text, auth: text }),
})

const fact = z.string().max(200)
/**
 * The token may be missing or null: the app is then still recorded, but its push registration is
 * withdrawn.
 */
const appDeviceBody = z.object({
  installationId: text,
  fcmToken: text.nullish(),
  platform: z.enum(['android', 'windows', 'macos']).default('android'),
  appVersionCode: z.int().min(0).optional(),
  appVersionName: fact.optional(),
  bundleVersion: fact.optional(),
  channel: fact.optional(),
  installer: fact.nullish(),
  deviceModel: fact.optional(),
  osVersion: fact.optional(),
})

/** Without credentials the device is withdrawn, if it is the caller's. */
function setDevice(context: AccountContext, address: string, credentials: PushDevice['credentials'] | null) {
  const { store, now, account, session } = context
  // Spreading the known record keeps its id, so registering an address again replaces the record
  // instead of adding a second. Account and session are overwritten, which moves a shared phone to
  // whoever registered it last.
  const known = store.findUnique(pushDevices, address)
  if (credentials)
    store.put(pushDevices, { ...known, accountId: account.id, sessionId: session.id, address, credentials })
  else if (known?.accountId === account.id) store.remove(pushDevices, known.id)
  // The count is the caller's own and is returned even when nothing changed, as when the address
  // belongs to another account.
  return ok({ deviceCount: livePushDevices(store, account.id, now).length })
}

export const pushDevicesArea: Area = {
  routes: [
    route('POST /push-subscriptions', { need: 'account', body: subscriptionBody }, (context) =>
      setDevice(context, context.body.endpoint, context.body.keys),
    ),

    route('DELETE /push-subscriptions', { need: 'account', body: z.object({ endpoint: text }) }, (context) =>
      setDevice(context, context.body.endpoint, null),
    ),

    route('PUT /app/devices/me', { need: 'account', body: appDeviceBody }, (context) => {
      const { store, account, body } = context
      // The token is split off so that it is kept with the push credentials and not among the
      // app's facts.
      const { fcmToken, ...facts } = body
      store.put(appDevices, { ...store.findUnique(appDevices, facts.installationId), ...facts, accountId: account.id })
      return setDevice(context, facts.installationId, fcmToken ? { fcmToken } : null)
    }),

    route('DELETE /app/devices/me', { need: 'account', body: z.object({ installationId: text }) }, (context) => {
      const { store, account, body } = context
      const device = store.findUnique(appDevices, body.installationId)
      // Ownership is tested here for the app record and again in setDevice for the push record, so
      // an account cannot withdraw a phone that has since passed to another.
      if (device?.accountId === account.id) store.remove(appDevices, device.id)
      return setDevice(context, body.installationId, null)
    }),

    route(
      'POST /app/notifications/opened',
      { need: 'account', body: z.object({ deliveryId: text }) },
      ({ store, now, account, body }) => {
        const delivery = store.get(deliveries, body.deliveryId)
        // The first opening time stays. An unknown delivery, or one of another account, gets the
        // same plain ok and changes nothing.
        if (delivery?.accountId === account.id && !delivery.openedAt)
          store.put(deliveries, { ...delivery, openedAt: now })
        return ok()
      },
    ),

    // Stands in for the phone's push service: the simulator listens here, and its random token is its right to.
    route('GET /push-service/:token', { need: 'public' }, ({ store, params }) =>
      stream((lastNumber) =>
        store
          .list(deliveries)
          .filter(({ number, pushTokens }) => number > (lastNumber ?? 0) && pushTokens.includes(params.token))
          .map(({ id, number, title, body, url }) => ({
            id: number,
            event: 'push',
            data: { deliveryId: id, title, body, url },
          })),
      ),
    ),
  ],
}
