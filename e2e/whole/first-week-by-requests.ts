// The first week without a screen: the same writes, sent by hand.
import { DEFAULT_DEPOSIT_SETTINGS } from '@/features/payments/deposit-settings'
import { settleGatewayCommand } from '@/server/areas/gateway'
import { answerSurveyCommand } from '@/server/areas/survey-commands'
import { usualServicesOf } from '@/server/assistant/wishes/usual-services'
import { templateOf } from '@/server/records/automation-templates'
import { credits } from '@/server/records/credits'
import { paymentMethods } from '@/server/records/payment-methods'
import { services } from '@/server/records/services'
import { smsWalletOf } from '@/server/records/sms-wallets'
import { saharBooksOnline } from './day-steps'
import { CARD, CASH, CLOCK, COLLEAGUE, MINA, OFFER, OWNER, SALON, type Seat } from './salon'

type Panel = Seat['panel']
type Api = Awaited<ReturnType<Panel['api']>>

/**
 * `performers` maps a service's name to the id of the user who does it. Services are created in
 * the order of the usual services, not of this map, and a name that is not among the usual ones is
 * passed over silently.
 */
async function offerServices(api: Api, workspaceId: string, performers: Record<string, string>) {
  const offered = usualServicesOf('salon').filter(({ name }) => name in performers)
  for (const { name, minutes, price, categoryId } of offered) {
    const terms = { estimatedDuration: minutes, priceType: 'fixed', estimatedPrice: price, megaCategoryId: categoryId }
    const { service } = await api(`POST /workspace/${workspaceId}/services`, { name, ...terms })
    // Needs the id from the answer just above, so the two requests cannot be sent together.
    await api(`POST /staff-services/${workspaceId}`, { serviceId: service.id, userId: performers[name] })
  }
}

/**
 * A charge gives only an invoice. A payment is made on it and started, and then a command plays
 * the gateway's part, since no browser goes there to pay.
 */
async function topUpWallet({ control, origin, store }: Panel, api: Api, workspaceId: string) {
  const { invoiceId } = await api(`POST /wallets/${smsWalletOf(store, workspaceId).id}/charge`, { amount: 100_000 })
  // `as const` keeps the literal shape of the path in its type, where a plain string would lose
  // it.
  const invoice = `/workspace/${workspaceId}/platform-invoices/${invoiceId}` as const
  const [method] = (await api(`GET ${invoice}/checkout/payment-methods`)).paymentMethods
  const { payment } = await api(`POST ${invoice}/payments`, { paymentMethodId: method.id })
  await api(`POST ${invoice}/payments/${payment.id}/start`, { returnUrl: `${origin}/settings/wallet` })
  await control.run(settleGatewayCommand, {}, workspaceId)
}

async function openSalon(panel: Panel): Promise<string> {
  const api = await panel.api(OWNER)
  // Takes the phone and the full name out of OWNER, so that only the remaining fields are sent as
  // the profile.
  const { phone: _phone, fullName: _fullName, ...name } = OWNER
  await api('PUT /v2/auth/me', name)
  const { workspace } = await api('POST /workspace/workspaces', { name: SALON.name, businessType: 'salon' })
  const workspaceId: string = workspace.id
  const own = `/workspace/${workspaceId}` as const

  // Days 0 to 5 get hours, which makes six open days; day 6 gets none.
  for (let dayOfWeek = 0; dayOfWeek < 6; dayOfWeek++) {
    const hours = { format: 'allow', period: 'weekly', dayOfWeek, startTime: '10:00', endTime: '20:00' }
    await api('POST /working-hours', { workspaceId, entityType: 'workspace', entityId: workspaceId, ...hours })
  }
  // Read before the colleague is added, while the owner is the one member, so the first user is
  // surely the owner. Read later, this would depend on the order of the list.
  const [owner] = (await api(`GET /workspace/workspaces/${workspaceId}/users`)).users
  const { user } = await api(`POST /workspace/workspaces/${workspaceId}/users`, { phone: COLLEAGUE.phone })
  // The owner does the haircut and the threading, the colleague the blow-dry.
  const performers = { [OFFER.haircut]: owner.id, [OFFER.blowDry]: user.id, [OFFER.threading]: owner.id }
  await offerServices(api, workspaceId, performers)
  await api(`POST /workspace/workspaces/${workspaceId}/online/enroll`)
  await api(`POST /workspace/workspaces/${workspaceId}/online`, { slug: SALON.slug })
  await api(`PATCH /workspace/workspaces/${workspaceId}/onboarding`, { mode: 'done' })

  const card = { type: 'BANK_TRANSFER', configuration: { cardNumber: SALON.card, holderName: OWNER.fullName } }
  const isOffered = { checkoutVisibility: 'PUBLIC', isActive: true }
  await api(`POST ${own}/payment-methods`, { name: CARD, ...card, ...isOffered })
  // `enabled` comes after the spread, so that it wins over the default.
  await api(`PUT ${own}/deposit-settings`, { ...DEFAULT_DEPOSIT_SETTINGS, enabled: true })
  const reminder = templateOf('appointment_reminder_night')
  await api(`POST /workspaces/${workspaceId}/automations`, { automationTemplateId: reminder.id, name: reminder.title })
  await topUpWallet(panel, api, workspaceId)
  const survey = await api(`POST ${own}/surveys`, { title: 'نظر کوتاه', templateKey: 'quick' })
  // The survey is created and published before the settings refer to it by its id.
  await api(`POST ${own}/surveys/${survey.id}/publish`)
  await api(`PUT ${own}/survey-settings`, { afterVisit: { enabled: true, surveyId: survey.id, delay: '120' } })
  return workspaceId
}

type Paid = [method: string, amount: number][]

/** For a visit that has been served. */
export async function payAndClose(panel: Panel, workspaceId: string, orderId: string, paid: Paid) {
  const api = await panel.api(OWNER)
  const own = `/workspace/${workspaceId}` as const
  const { appointment, invoice } = await api(`GET /orders/${orderId}?include=invoice`)
  // An invoice is made only if the order has none. The walk-in, without a deposit, gets one here,
  // while an order that already has one keeps it, and paying it does not create a second.
  const { id: invoiceWorkspaceId } = invoice ?? (await api(`POST ${own}/invoices`, { orderId })).invoice
  // Payments are recorded and started one after another, so they are stored in the order of
  // `paid`.
  for (const [method, amount] of paid) {
    const paymentMethodId = panel.store.list(paymentMethods, { workspaceId, name: method })[0]?.id
    const { payment } = await api(`POST ${own}/payments`, { invoiceWorkspaceId, paymentMethodId, amount })
    await api(`POST ${own}/payments/${payment.id}/start`, {})
  }
  await api(`PATCH /appointments/${appointment.id}/status`, { workspaceId, status: 'completed' })
  await api(`PATCH /orders/${orderId}/close`)
}

async function saturday(panel: Panel, workspaceId: string) {
  const saharsOrder = await saharBooksOnline(panel, workspaceId)
  await panel.control.setClock(CLOCK.afterOnlineBooking)
  const api = await panel.api(OWNER)
  const own = `/workspace/${workspaceId}` as const
  // The order leads to its deposit and also to Sahar's customer id, which the voucher needs
  // further down.
  const { deposit, customerId } = await api(`GET /orders/${saharsOrder}?include=deposit`)
  await api(`POST ${own}/deposits/${deposit.id}/verify`, { proofId: deposit.latestProof.id, amount: 100_000 })

  const { fullName: _, ...mina } = MINA
  const { customer } = await api(`POST /customers/workspaces/${workspaceId}`, mina)
  const [blowDry] = panel.store.list(services, { workspaceId, name: OFFER.blowDry })
  // Dates are in the Persian calendar: this is the half hour from 10:30 on 16 Aban 1405.
  const { orderId } = await api('POST /appointments', {
    workspaceId,
    customerId: customer.id,
    startTime: '1405-08-16T10:30:00',
    endTime: '1405-08-16T11:00:00',
    services: [{ serviceId: blowDry?.id }],
  })
  await payAndClose(panel, workspaceId, orderId, [[CASH, 400_000]])
  const voucher = { kind: 'voucher', valueType: 'fixed', amount: 150_000, applyTarget: 'order' }
  await api(`POST ${own}/customers/${customerId}/credits`, voucher)
  // Sahar's order stays open, and its id is passed on because Sunday adds to it and closes it.
  return saharsOrder
}

async function sunday(panel: Panel, workspaceId: string, saharsOrder: string) {
  await panel.control.setClock(CLOCK.sundayNoon)
  const api = await panel.api(OWNER)
  const [threading] = panel.store.list(services, { workspaceId, name: OFFER.threading })
  // Saturday's voucher is the one credit in the business, so the first in the list is Sahar's.
  const [voucher] = panel.store.list(credits, { workspaceId })
  // The threading and the voucher come before the payments, because both change what is due:
  // 600,000 + 300,000 − 150,000 − 100,000 leaves 650,000, which the two payments below cover
  // exactly.
  await api(`POST /orders/${saharsOrder}/items`, { serviceId: threading?.id })
  await api(`PUT /workspace/${workspaceId}/orders/${saharsOrder}/credit`, { creditId: voucher?.id })
  await payAndClose(panel, workspaceId, saharsOrder, [
    [CASH, 250_000],
    [CARD, 400_000],
  ])

  await panel.control.setClock(CLOCK.sundayAfternoon)
  // The answer creates the review, and its id is what the reply is addressed to.
  const { reviewId } = await panel.control.run(answerSurveyCommand, { comment: 'با حوصله و سر وقت.' }, workspaceId)
  const reply = { visibility: 'public', text: 'ممنون سحر جان، منتظرتان هستیم.' }
  await (await panel.api(OWNER))(`PUT /workspace/${workspaceId}/reviews/${reviewId}/reply`, reply)
}

/** Gives the business's id. It is the Saturday after. */
export async function sendFirstWeek(panel: Panel) {
  const workspaceId = await openSalon(panel)
  // The inner await runs first, so Saturday is over before Sunday begins with its order id.
  await sunday(panel, workspaceId, await saturday(panel, workspaceId))
  await panel.control.setClock(CLOCK.nextSaturday)
  return workspaceId
}
