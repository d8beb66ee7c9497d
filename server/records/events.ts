import { defineKind } from '../platform/store'

/** An analytics event as the panel sent it, with the `source` and `client` of its batch. */
export interface ReceivedEvent {
  name: string
  props?: Record<string, unknown>
  [field: string]: unknown
}

export const events = defineKind<{ event: ReceivedEvent }>('event')
