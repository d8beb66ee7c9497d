/*
 * Stands in for the bank: it shows a payment page, takes the answer and sends the payer back to
 * the address kept in the session. An answer comes from the payer's form, from the settle command
 * or from a session that ran out of time, and all three go through decide. There the session's
 * purpose picks the function that takes the verdict into the right books.
 */
import { z } from 'zod'
import type { Act } from '../books/act'
import { giveVerdict, type TakeVerdict } from '../books/gateway'
import { takeInvoiceVerdict } from '../books/payments'
import { takePlatformVerdict } from '../books/platform-payments'
import { gatewayPage } from '../outside/gateway-page'
import { refuse } from '../platform/answers'
import { MINUTE } from '../platform/clock'
import { readInput } from '../platform/input'
import { type Area, command, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import {
  type GatewayPurpose,
  type GatewaySession,
  type GatewayVerdict,
  gatewaySessions,
} from '../records/gateway-sessions'

const GATEWAY_COPY = { nothingOpen: 'پرداختی در انتظار پاسخ بانک نیست.' }

/** The gateway knows no kind of payment: each purpose takes the verdict into its own books. */
const PURPOSES: Record<GatewayPurpose, TakeVerdict> = {
  workspaceInvoice: takeInvoiceVerdict,
  platformInvoice: takePlatformVerdict,
}

/** So long does the bank's page wait. Whoever has left it by then did not pay, and may pay again. */
const SESSION_LIFE = 20 * MINUTE

const verdictField = z.enum(['paid', 'refused'])

/**
 * The act is the customer's in every case, also when the command or the clock gives the verdict.
 */
function decide(store: Store, now: number, session: Stored<GatewaySession>, verdict: GatewayVerdict) {
  const payer: Act = { store, now, actor: { kind: 'customer' } }
  return giveVerdict(payer, session, verdict, PURPOSES[session.purpose])
}

/**
 * Query fields already in the return address stay. A refused payment p1 with "/pay?tab=1" goes
 * back to "/pay?tab=1&paymentId=p1&status=failed"; a paid or still open one gets only the
 * paymentId.
 */
function returnAddressOf({ returnUrl, paymentId, status }: GatewaySession) {
  const address = new URL(returnUrl)
  address.searchParams.set('paymentId', paymentId)
  if (status === 'refused') address.searchParams.set('status', 'failed')
  return address.href
}

export const settleGatewayCommand = command(
  'settle-gateway',
  {
    about: 'The bank answers a gateway payment that was left processing, by default the newest.',
    input: z.object({ paymentId: z.string().optional(), verdict: verdictField.default('paid') }),
  },
  ({ store, now, workspace, input }) => {
    const open = store.list(gatewaySessions, { workspaceId: workspace.id, paymentId: input.paymentId, status: 'open' })
    // The last open session is the newest. The refusal ends the command, so session is set from
    // here on.
    const session = open.at(-1) ?? refuse(409, 'GATEWAY_SESSION_NOT_FOUND', GATEWAY_COPY.nothingOpen)
    const { paymentId, status } = decide(store, now, session, input.verdict)
    return { paymentId, status }
  },
)

export const gatewayArea: Area = {
  routes: [],
  outsideRoutes: [
    route('GET /gateway/:id', { need: 'public', record: gatewaySessions }, ({ record, settings }) => ({
      status: 200,
      headers: { 'Content-Type': 'text/html; charset=utf-8' },
      body: gatewayPage(record, settings.origin),
    })),

    // "open" sends the payer back before the bank has answered.
    route(
      'POST /gateway/:id/:verdict',
      { need: 'public', record: gatewaySessions },
      ({ store, now, record, params }) => {
        // The verdict is a piece of the path, so it is checked here against the three allowed
        // words.
        const verdict = readInput(verdictField.or(z.literal('open')), params.verdict)
        const session = verdict === 'open' ? record : decide(store, now, record, verdict)
        // A 303 makes the browser load the return address with GET, so the form is not posted
        // again there.
        return { status: 303, headers: { Location: returnAddressOf(session) }, body: '' }
      },
    ),
  ],
  commands: [settleGatewayCommand],
  settleDue(store, workspaceId, now) {
    for (const session of store.list(gatewaySessions, { workspaceId, status: 'open' })) {
      const endsAt = session.createdAt + SESSION_LIFE
      // The verdict is dated at the end of the session, not at the time of this run. A session
      // opened at 10:00 and met at 11:00 is refused as of 10:20.
      if (endsAt <= now) decide(store, endsAt, session, 'refused')
    }
  },
}
