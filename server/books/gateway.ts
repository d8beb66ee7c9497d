import { refuse } from '../platform/answers'
import { newReferenceNumber } from '../platform/ids'
import { LOCAL_ORIGIN } from '../platform/listen'
import type { Settings } from '../platform/route'
import type { Stored } from '../platform/store'
import { type GatewaySession, type GatewayVerdict, gatewaySessions } from '../records/gateway-sessions'
import type { Act } from './act'

const GATEWAY_COPY = { badReturnUrl: 'پرداخت شروع نشد. دوباره امتحان کنید.' }

/** A purpose's share in the gateway's verdict. True when it has taken the money; otherwise the bank gives that back. */
export type TakeVerdict = (act: Act, session: Stored<GatewaySession>) => boolean

/** Prepares the gateway's page for one payment of any purpose. The payer comes back only to a page of the panel. */
export function openGatewaySession(
  { store, now }: Act,
  fields: Omit<GatewaySession, 'status' | 'referenceNumber'>,
): Stored<GatewaySession> {
  const address = URL.canParse(fields.returnUrl) && new URL(fields.returnUrl)
  if (!address || !/^https?:$/.test(address.protocol) || !LOCAL_ORIGIN.test(address.origin))
    refuse(400, 'INVALID_RETURN_URL', GATEWAY_COPY.badReturnUrl)
  return store.put(gatewaySessions, { ...fields, status: 'open', referenceNumber: null, createdAt: now })
}

export const checkoutUrlOf = ({ outsideOrigin }: Settings, { id }: Stored<GatewaySession>) =>
  `${outsideOrigin}/gateway/${id}`

/** The bank answers once: a session that has its verdict keeps it. */
export function giveVerdict(act: Act, session: Stored<GatewaySession>, verdict: GatewayVerdict, take: TakeVerdict) {
  if (session.status !== 'open') return session
  const answered = { ...session, status: verdict, referenceNumber: verdict === 'paid' ? newReferenceNumber() : null }
  const isPaid = take(act, answered)
  return act.store.put(gatewaySessions, isPaid ? answered : { ...session, status: 'refused' })
}
