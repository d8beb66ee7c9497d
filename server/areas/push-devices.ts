import { z } from 'zod'
import { ok } from '../platform/answers'
import { type AccountContext, type Area, route } from '../platform/route'
import { countPushDevices, type PushDevice, pushDevices } from '../records/notifications'

const text = z.string().min(1).max(2048)
const subscriptionBody = z.object({
  endpoint: z.url({ protocol: /^https$/ }).max(2048),
  keys: z.object({ p256dh: text, auth: text }),
})

/** Without credentials the device is withdrawn, if it is the caller's. */
function setDevice(context: AccountContext, address: string, credentials: PushDevice['credentials'] | null) {
  const { store, now, account, session } = context
  const known = store.findUnique(pushDevices, address)
  if (credentials)
    store.put(pushDevices, { ...known, accountId: account.id, sessionId: session.id, address, credentials })
  else if (known?.accountId === account.id) store.remove(pushDevices, known.id)
  return ok({ deviceCount: countPushDevices(store, account.id, now) })
}

export const pushDevicesArea: Area = {
  routes: [
    route('POST /push-subscriptions', { need: 'account', body: subscriptionBody }, (context) =>
      setDevice(context, context.body.endpoint, context.body.keys),
    ),

    route('DELETE /push-subscriptions', { need: 'account', body: z.object({ endpoint: text }) }, (context) =>
      setDevice(context, context.body.endpoint, null),
    ),

    route(
      'PUT /app/devices/me',
      { need: 'account', body: z.object({ installationId: text, fcmToken: text.nullish() }) },
      (context) => {
        const { installationId, fcmToken } = context.body
        return setDevice(context, installationId, fcmToken ? { fcmToken } : null)
      },
    ),
  ],
}
