/*
 * Turns payment methods into flat form drafts and drafts back into request bodies. A draft starts
 * from newDraft or from draftOf, is judged by draftErrorsOf, and leaves through createBodyOf or
 * updateBodyOf. Stored secrets do not enter a draft, so an empty secret means that nothing new was
 * typed. Trimming for the request happens in the body functions; the draft keeps the text as it
 * was typed.
 */
import { type BankDetails, bankDetailsOf, toBankTransferConfiguration } from '../bank-transfer/bank-transfer'
import { depositCardField } from '../deposit-eligibility'
import type {
  CheckoutVisibility,
  CreatablePaymentMethodType,
  PaymentMethod,
  PaymentMethodCreateBody,
  PaymentMethodType,
  PaymentMethodUpdateBody,
  PaymentProvider,
  WrittenConfiguration,
} from '../payment-method'
import { getPaymentProviderInfo, PAYMENT_METHOD_TYPE_LABELS } from '../payment-method-labels'
import { PROVIDER_NAMES } from './methods-copy'
import { type Credential, createPaymentMethodSchema, updatePaymentMethodSchema } from './payment-method-schema'

/**
 * Holds the fields of all types at once, so that changing the provider loses nothing typed. Which
 * of them count is decided by type and provider when a body is made. The provider is a plain
 * string because a stored method may have none, which gives an empty one.
 */
export interface MethodDraft extends BankDetails, Record<Credential, string> {
  name: string
  type: PaymentMethodType
  provider: string
  checkoutVisibility: CheckoutVisibility
  sortOrder: number
  isActive: boolean
}

export type MethodErrors = Partial<Record<keyof MethodDraft, string>>

/**
 * Gives the fields that both kinds of draft share. The sort order is 1 for a stored method too,
 * whatever its own is; this does no harm because updateBodyOf does not send it.
 */
const detailsOf = (method?: PaymentMethod) => ({
  ...bankDetailsOf(method?.type === 'BANK_TRANSFER' ? method : undefined),
  merchantId: depositCardField(method, 'merchantId'),
  clientId: depositCardField(method, 'clientId'),
  username: depositCardField(method, 'username'),
  // Never taken from an answer, whatever it holds.
  clientSecret: '',
  password: '',
  sortOrder: 1,
})

/**
 * The provider is preset for every type, cash included, but createBodyOf sends one for an online
 * gateway only.
 */
export const newDraft = (type: CreatablePaymentMethodType): MethodDraft => ({
  ...detailsOf(),
  name: type === 'ONLINE_GATEWAY' ? PROVIDER_NAMES.zarinpal : PAYMENT_METHOD_TYPE_LABELS[type],
  type,
  provider: 'zarinpal',
  checkoutVisibility: type === 'ONLINE_GATEWAY' ? 'PUBLIC' : 'STAFF_ONLY',
  isActive: true,
})

/**
 * Fills what an answer may leave out: no provider becomes an empty string, no visibility becomes
 * staff only, and a method counts as active unless it says false.
 */
export const draftOf = (method: PaymentMethod): MethodDraft => ({
  ...detailsOf(method),
  name: method.name,
  type: method.type,
  provider: method.provider?.toLowerCase() ?? '',
  checkoutVisibility: method.checkoutVisibility || 'STAFF_ONLY',
  isActive: method.isActive !== false,
})

/**
 * The empty string is among them so that a name which was cleared is filled again by the next
 * change of provider.
 */
const DEFAULT_NAMES = ['', ...Object.values(PAYMENT_METHOD_TYPE_LABELS), ...Object.values(PROVIDER_NAMES)]

/** The name follows the provider until the owner has written one of her own. */
export const providerChange = ({ name }: MethodDraft, provider: PaymentProvider): Partial<MethodDraft> => ({
  provider,
  name: DEFAULT_NAMES.includes(name.trim()) ? PROVIDER_NAMES[provider] : name,
})

export function draftErrorsOf(draft: MethodDraft, mode: 'create' | 'edit'): MethodErrors {
  // An edit is told only whether the method is a bank transfer, since the update schema knows no
  // type and asks for no credentials.
  const { error } =
    mode === 'create'
      ? createPaymentMethodSchema.safeParse(draft)
      : updatePaymentMethodSchema.safeParse({ ...draft, isBankTransfer: draft.type === 'BANK_TRANSFER' })
  const errors: MethodErrors = {}
  // The first message of a field stays. A later issue with the same path does not replace it, so
  // each field shows one error.
  for (const { path, message } of error?.issues ?? []) errors[path[0] as keyof MethodDraft] ??= message
  return errors
}

/**
 * Identifiers are trimmed, but secrets keep their spaces, which may belong to them. With ' id ', a
 * secret of two spaces, 'me' and 'p ', the result holds 'id', 'me' and 'p ', and no clientSecret.
 */
function toDigipayConfiguration({ clientId, clientSecret, username, password }: MethodDraft): WrittenConfiguration {
  const fields = { clientId: clientId.trim(), clientSecret, username: username.trim(), password }
  // A stray space in a masked input must not replace the stored secret.
  return Object.fromEntries(Object.entries(fields).filter(([, value]) => value.trim()))
}

/**
 * Returns undefined where there is nothing to configure, as for cash. Any gateway other than
 * digipay is written with its merchantId, and an empty one gives no configuration.
 */
function configurationOf(draft: MethodDraft): WrittenConfiguration | undefined {
  if (draft.type === 'BANK_TRANSFER') return toBankTransferConfiguration(draft)
  if (draft.type !== 'ONLINE_GATEWAY') return undefined
  if (draft.provider === 'digipay') return toDigipayConfiguration(draft)
  const merchantId = draft.merchantId.trim()
  return merchantId ? { merchantId } : undefined
}

/**
 * Also used by updateMethod to compare two drafts, so both sides must pass through the same
 * trimming. Type, provider and sort order are not in it; createBodyOf adds them.
 */
export const updateBodyOf = (draft: MethodDraft) =>
  ({
    name: draft.name.trim(),
    checkoutVisibility: draft.checkoutVisibility,
    isActive: draft.isActive,
    configuration: configurationOf(draft),
  }) satisfies PaymentMethodUpdateBody

export const createBodyOf = (draft: MethodDraft, type: CreatablePaymentMethodType): PaymentMethodCreateBody => ({
  ...updateBodyOf(draft),
  type,
  sortOrder: draft.sortOrder,
  provider: type === 'ONLINE_GATEWAY' ? getPaymentProviderInfo(draft.provider)?.value : undefined,
})
