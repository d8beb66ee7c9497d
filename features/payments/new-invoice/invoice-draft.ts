/*
 * Checks the amounts and customer of a new invoice and converts them between form, request and
 * answer. The schema gives both the draft's type and the message for each field, so one change
 * there moves both. A draft becomes a request body or a set of comparable terms, and an issued
 * invoice is turned back into a draft so that the same terms can be taken from it.
 */
import * as z from 'zod/mini'
import type { Customer } from '@/features/customers/customer'
import { readAmount } from '@/kit/format/numbers'
import type { Invoice, InvoiceCreateBody } from '../invoice'
import { INVOICE_RULE_COPY } from './new-invoice-copy'

const amount = ({ notNumber, negative }: { notNumber: string; negative: string }) =>
  z.number(notNumber).check(z.gte(0, negative))

const invoiceSchema = z.object({
  customerId: z.guid(INVOICE_RULE_COPY.customer),
  totalAmount: amount(INVOICE_RULE_COPY.total),
  subtotalAmount: z.optional(amount(INVOICE_RULE_COPY.subtotal)),
  discountAmount: z.optional(amount(INVOICE_RULE_COPY.discount)),
  taxAmount: z.optional(amount(INVOICE_RULE_COPY.tax)),
})

export type InvoiceDraft = z.infer<typeof invoiceSchema>
type DraftErrors = Partial<Record<keyof InvoiceDraft, string>>

export function draftErrorsOf(draft: InvoiceDraft): DraftErrors {
  const issues = invoiceSchema.safeParse(draft).error?.issues ?? []
  // The schema is flat, so `path[0]` is the field's name. A valid draft gives an empty object.
  return Object.fromEntries(issues.map(({ path, message }) => [path[0], message]))
}

export function invoiceBodyOf(draft: InvoiceDraft): InvoiceCreateBody {
  // An optional amount of 0 is left out like a blank one, while a total of 0 is still sent.
  return {
    customerId: draft.customerId,
    totalAmount: draft.totalAmount,
    subtotalAmount: draft.subtotalAmount || undefined,
    discountAmount: draft.discountAmount || undefined,
    taxAmount: draft.taxAmount || undefined,
  }
}

/** What can be read both in a draft and in its invoice, for which the server works out a subtotal that was left out. */
export function invoiceTermsOf(draft: InvoiceDraft) {
  const { customerId, totalAmount, subtotalAmount, discountAmount = 0, taxAmount = 0 } = draft
  // A total of 90 with a discount of 20 and a tax of 10 gives 90 + 20 - 10 = 100. A subtotal of 0
  // counts as left out.
  const subtotal = subtotalAmount || totalAmount + discountAmount - taxAmount
  return { customerId, totalAmount, subtotalAmount: subtotal, discountAmount, taxAmount }
}

/** An invoice names its customer, and no id: nobody but the `asked` one can be recognised. */
export function draftOfInvoice({ customer, ...amounts }: Invoice, asked: Customer | null): InvoiceDraft {
  // When both customers are missing, undefined equals undefined and this is true, so `asked` is
  // checked again before its id is read.
  const isAsked = customer?.firstName === asked?.firstName && customer?.lastName === asked?.lastName
  return {
    customerId: isAsked && asked ? asked.id : '',
    totalAmount: readAmount(amounts.totalAmount),
    subtotalAmount: readAmount(amounts.subtotalAmount),
    discountAmount: readAmount(amounts.discountAmount),
    taxAmount: readAmount(amounts.taxAmount),
  }
}
