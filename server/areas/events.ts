/*
 * Takes a batch of events without sign-in and stores each one as its own record, together with the
 * sender fields of the batch.
 */
import { z } from 'zod'
import { ok } from '../platform/answers'
import { type Area, route } from '../platform/route'
import { events } from '../records/events'

/** A longer event is left out; the rest of its batch still counts. */
const EVENT_LENGTH_MAX = 16_000

const batchBody = z.object({
  source: z.string().max(100).optional(),
  client: z.string().max(100).optional(),
  events: z.array(z.looseObject({ name: z.string(), props: z.record(z.string(), z.unknown()).optional() })).max(50),
})

export const eventsArea: Area = {
  routes: [
    route(
      'POST /public/events',
      { need: 'public', body: batchBody },
      ({ store, body: { events: received, ...sender } }) => {
        // Counts characters of the JSON text, not bytes; exactly 16,000 still passes.
        const accepted = received.filter((event) => JSON.stringify(event).length <= EVENT_LENGTH_MAX)
        // The sender is spread last, so a source given by the batch replaces one inside the event.
        for (const event of accepted) store.put(events, { event: { ...event, ...sender } })
        return ok({ accepted: accepted.length })
      },
    ),
  ],
}
