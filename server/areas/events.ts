import { z } from 'zod'
import { ok } from '../platform/answers'
import { type Area, route } from '../platform/route'
import { events } from '../records/events'

const batchBody = z.object({
  source: z.string().optional(),
  client: z.string().optional(),
  events: z.array(z.looseObject({ name: z.string(), props: z.record(z.string(), z.unknown()).optional() })).max(50),
})

export const eventsArea: Area = {
  routes: [
    route(
      'POST /public/events',
      { need: 'public', body: batchBody },
      ({ store, body: { events: received, ...sender } }) => {
        for (const event of received) store.put(events, { event: { ...event, ...sender } })
        return ok({ accepted: received.length })
      },
    ),
  ],
}
