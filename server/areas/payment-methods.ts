/*
 * Lists, creates, changes and tests the ways a business takes payment. A write runs through three
 * steps in a fixed order: `configured` works out the new method, `requireRights` compares it with
 * what is stored, and `save` checks and stores it. The rights have to be judged before saving,
 * because they depend on which cards the workspace has at that moment. Secrets of a gateway are
 * noted by name only and their values are dropped on the way.
 */
import { z } from 'zod'
import { sameJson } from '@/core/same-json'
import { SHARED_DEPOSIT_ERROR_COPY } from '@/core/shared-copy'
import { isValidCardNumber, isValidSheba, SHEBA_PREFIX } from '@/features/payments/bank-numbers'
import {
  CHECKOUT_VISIBILITIES,
  type ConnectionTest,
  CREATABLE_PAYMENT_METHOD_TYPES,
  type WrittenConfiguration,
} from '@/features/payments/payment-method'
import { ok, refuse } from '../platform/answers'
import { requireRole } from '../platform/roles'
import { type Area, route } from '../platform/route'
import type { Store } from '../platform/store'
import { bankNameOf } from '../records/banks'
import type { Member } from '../records/members'
import {
  depositCardOf,
  GATEWAY_SECRETS,
  hasCredentials,
  type PaymentMethod,
  paymentMethodAnswer,
  paymentMethods,
  paymentMethodsOf,
} from '../records/payment-methods'

const METHODS_COPY = {
  providerMissing: 'درگاه را انتخاب کنید.',
  connected: 'اتصال برقرار است.',
  incomplete: 'درگاه این اطلاعات را نپذیرفت. همهٔ مشخصات درگاه را کامل بنویسید.',
  notAGateway: 'این روش پرداخت درگاه ندارد.',
}

/**
 * A blank value passes here, and `configured` then treats a blank secret as not given.
 */
const credential = z.string().trim().max(200)

/**
 * All fields are optional, so a change may carry a single one. The sheba must come with its
 * prefix, which is cut off before the check of the number itself.
 */
const configurationField = z
  .object({
    cardNumber: z.string().refine(isValidCardNumber),
    sheba: z.string().refine((text) => text.startsWith(SHEBA_PREFIX) && isValidSheba(text.slice(SHEBA_PREFIX.length))),
    holderName: z.string().trim().min(2).max(60),
    merchantId: credential,
    clientId: credential,
    clientSecret: credential,
    username: credential,
    password: credential,
  })
  .partial()

/**
 * What may be changed later. Type, provider and sort order are missing here and can be set only at
 * creation.
 */
const editableFields = z.object({
  name: z.string().trim().min(1).max(100),
  checkoutVisibility: z.enum(CHECKOUT_VISIBILITIES),
  isActive: z.boolean(),
  configuration: configurationField.optional(),
})

const createBody = editableFields.extend({
  type: z.enum(CREATABLE_PAYMENT_METHOD_TYPES),
  provider: z.enum(['zarinpal', 'digipay']).optional(),
  sortOrder: z.int().min(0).max(1000).default(1),
})

/** A card's details are replaced, so that a cleared one goes; a gateway's are merged, so that unsent secrets stay. */
function configured(method: PaymentMethod, written: WrittenConfiguration | undefined): PaymentMethod {
  // A change that sends no configuration, such as hiding a card, leaves the stored details alone.
  if (!written) return method
  if (method.type === 'BANK_TRANSFER') {
    const { cardNumber, sheba, holderName } = written
    // The bank's name is worked out from the card number on each write and is not accepted from
    // the caller.
    return { ...method, configuration: { cardNumber, sheba, holderName, bankName: bankNameOf(cardNumber) } }
  }
  if (method.type !== 'ONLINE_GATEWAY') return method
  // What was written wins over what is stored, and only these three readable fields are picked,
  // which keeps the secrets out of the stored configuration.
  const { merchantId, clientId, username } = { ...method.configuration, ...written }
  // Records which secrets were given, not what they are. With 'password' on the list already, a
  // change that sends only a `clientId` keeps it there.
  const givenSecrets = GATEWAY_SECRETS.filter((secret) => written[secret] || method.givenSecrets.includes(secret))
  return { ...method, configuration: { merchantId, clientId, username }, givenSecrets }
}

function save(store: Store, method: PaymentMethod) {
  const { holderName, cardNumber, sheba } = method.configuration
  const isShownCard = method.type === 'BANK_TRANSFER' && method.checkoutVisibility === 'PUBLIC'
  // A public card must name its holder and at least one of the two numbers. A card that is not
  // public may be saved incomplete.
  if (isShownCard && !(holderName && (cardNumber || sheba)))
    refuse(422, 'BANK_TRANSFER_DETAILS_REQUIRED', SHARED_DEPOSIT_ERROR_COPY.BANK_TRANSFER_DETAILS_REQUIRED)
  return ok({ paymentMethod: paymentMethodAnswer(store.put(paymentMethods, method)) })
}

/**
 * Both numbers as one text, to compare two versions of a card. A method with neither counts as
 * falsy, which the search for a first card relies on.
 */
const numbersOf = ({ configuration: { cardNumber = '', sheba = '' } }: PaymentMethod) => cardNumber + sheba

/**
 * An admin sets deposits up: she adds the business's first card, or shows customers the one that is there. All else is the
 * owner's, or an admin could lead the money elsewhere.
 */
function requireRights(store: Store, member: Member, method: PaymentMethod, before?: PaymentMethod) {
  // Looks at the stored methods only, so the new one does not count itself as long as this runs
  // before `save`.
  const isFirst = !paymentMethodsOf(store, method.workspaceId).some(numbersOf)
  const keepsNumbers = isFirst || (before && numbersOf(method) === numbersOf(before))
  // An admin's setup ends as soon as a deposit card is there. Until then she may add the first
  // numbers or change a card whose numbers stay the same.
  const setsUp = keepsNumbers && !depositCardOf(store, method.workspaceId)
  // A second try after a lost answer changes nothing.
  if (method.type !== 'BANK_TRANSFER' || !(setsUp || sameJson(method, before))) requireRole(member, 'owner')
}

/**
 * The verdict rests on whether the credentials are complete. A method without a gateway gets a
 * negative answer, not a refusal.
 */
function connectionOf(method: PaymentMethod): ConnectionTest {
  if (method.type !== 'ONLINE_GATEWAY') return { ok: false, message: METHODS_COPY.notAGateway }
  const isComplete = hasCredentials(method)
  return { ok: isComplete, message: isComplete ? METHODS_COPY.connected : METHODS_COPY.incomplete }
}

export const paymentMethodsArea: Area = {
  routes: [
    // Every member's deposit page shows the cards; how the business signs in to a gateway is for the owner alone.
    route('GET /workspace/:workspaceId/payment-methods', { need: 'member' }, ({ store, workspace, member }) => {
      // Other members get a copy of a gateway with its configuration emptied; the stored record is
      // left as it is.
      const shown = paymentMethodsOf(store, workspace.id).map((method) =>
        member.role === 'owner' || method.type === 'BANK_TRANSFER' ? method : { ...method, configuration: {} },
      )
      return ok({ paymentMethods: shown.map(paymentMethodAnswer) })
    }),

    route(
      'POST /workspace/:workspaceId/payment-methods',
      { need: 'admin', keyed: true, body: createBody },
      ({ store, workspace, member, body: { configuration, provider, ...fields } }) => {
        const isGateway = fields.type === 'ONLINE_GATEWAY'
        const blank = { workspaceId: workspace.id, configuration: {}, givenSecrets: [] }
        // A provider sent along with another type is dropped. The configuration starts empty, so
        // for a new method there is nothing to merge with.
        const method = configured({ ...fields, ...blank, provider: isGateway ? provider : undefined }, configuration)
        // Comes before the provider check, so an admin who tries to add a gateway hears about her
        // role first.
        requireRights(store, member, method)
        if (isGateway && !provider) refuse(400, 'VALIDATION_ERROR', METHODS_COPY.providerMissing)
        return save(store, method)
      },
    ),

    route(
      'PATCH /workspace/:workspaceId/payment-methods/:id',
      { need: 'admin', record: paymentMethods, body: editableFields.partial() },
      ({ store, record, member, body: { configuration, ...fields } }) => {
        const method = configured({ ...record, ...fields }, configuration)
        // Passing the stored record lets the check see whether the numbers changed or whether
        // nothing did.
        requireRights(store, member, method, record)
        return save(store, method)
      },
    ),

    route(
      'POST /workspace/:workspaceId/payment-methods/:id/test-connection',
      { need: 'owner', record: paymentMethods },
      ({ record }) => ok(connectionOf(record)),
    ),
  ],
}
