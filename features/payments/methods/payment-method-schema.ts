/*
 * Validates drafts of payment methods with two schemas built on the same fields. Both add the
 * errors of the bank details by hand, since these depend on several fields at once; the one for
 * creating also demands a provider and its credentials for a gateway. The messages are attached to
 * field names, which draftErrorsOf reads back. Only the issues are used there, so trimming here
 * affects the checks and not what is sent.
 */
import * as z from 'zod/mini'
import { bankTransferErrors } from '../bank-transfer/bank-transfer'
import { CHECKOUT_VISIBILITIES, CREATABLE_PAYMENT_METHOD_TYPES } from '../payment-method'
import { CREDENTIAL_COPY, METHOD_FORM_COPY } from './methods-copy'

export type Credential = keyof typeof CREDENTIAL_COPY

/** What a provider needs to know of the business's contract, in the order of the form. */
export function credentialsOf(provider: string | undefined): Credential[] {
  // An unknown or missing provider needs no credentials and gives an empty list.
  if (provider === 'zarinpal') return ['merchantId']
  return provider === 'digipay' ? ['clientId', 'clientSecret', 'username', 'password'] : []
}

/**
 * For values that are to be judged exactly as typed, secrets among them; the spaces of the others
 * are cut before the checks.
 */
const asTyped = z.optional(z.string())
const trimmed = z.optional(z.string().check(z.trim()))

const methodFields = z.object({
  name: z
    .string()
    .check(z.trim(), z.minLength(1, METHOD_FORM_COPY.nameMissing), z.maxLength(100, METHOD_FORM_COPY.nameLong)),
  checkoutVisibility: z.enum(CHECKOUT_VISIBILITIES),
  sortOrder: z.int().check(z.gte(0)),
  isActive: z.boolean(),
  cardNumber: asTyped,
  sheba: asTyped,
  holderName: asTyped,
  merchantId: trimmed,
  clientId: trimmed,
  clientSecret: asTyped,
  username: trimmed,
  password: asTyped,
})

/**
 * Adds each entry as an issue on its own field, so one pass can report several fields together.
 */
function report(context: z.core.$RefinementCtx, errors: Record<string, string>) {
  for (const [field, message] of Object.entries(errors)) context.addIssue({ code: 'custom', path: [field], message })
}

export const createPaymentMethodSchema = z
  .extend(methodFields, { type: z.enum(CREATABLE_PAYMENT_METHOD_TYPES), provider: trimmed })
  .check(
    z.superRefine((values, context) => {
      if (values.type === 'BANK_TRANSFER') report(context, bankTransferErrors(values))
      if (values.type !== 'ONLINE_GATEWAY') return
      // With no provider this is the only gateway error, as credentialsOf then returns nothing to
      // loop over.
      if (!values.provider) report(context, { provider: METHOD_FORM_COPY.providerMissing })
      for (const field of credentialsOf(values.provider)) {
        // Secrets arrive untrimmed, so they are trimmed for this test alone: two spaces count as
        // missing, while 'p ' passes.
        if (!values[field]?.trim()) report(context, { [field]: CREDENTIAL_COPY[field].missing })
      }
    }),
  )

/** No credential is required: one that is left empty stays as it is stored. */
export const updatePaymentMethodSchema = z.partial(z.extend(methodFields, { isBankTransfer: z.boolean() })).check(
  z.superRefine((values, context) => {
    // The flag stands in for the type, which is not among the fields of an update.
    if (values.isBankTransfer) report(context, bankTransferErrors(values))
  }),
)
