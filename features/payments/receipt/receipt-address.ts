/** What a receipt's address says about its payment. Whatever it leaves out is the empty text. */
export interface ReceiptAddress {
  paymentId: string
  /** "platform" or "workspaceInvoice"; with anything else the payment is searched for. */
  source: string
  /** "subscription", "wallet" or "workspaceInvoice". */
  flow: string
  workspaceId: string
  invoiceId: string
}

export const readReceiptAddress = (query: URLSearchParams): ReceiptAddress => ({
  paymentId: query.get('paymentId') ?? '',
  source: query.get('source') ?? '',
  flow: query.get('flow') ?? '',
  workspaceId: query.get('workspaceId') ?? '',
  invoiceId: query.get('invoiceId') ?? '',
})
