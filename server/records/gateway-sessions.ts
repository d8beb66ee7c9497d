import { defineKind } from '../platform/store'

/** What is being paid; each purpose has its line in the gateway's area. */
export type GatewayPurpose = 'workspaceInvoice' | 'platformInvoice'

export type GatewayVerdict = 'paid' | 'refused'

/** One visit of a payer to the gateway's page. Its random id is the secret in the page's address. */
export interface GatewaySession {
  workspaceId: string
  purpose: GatewayPurpose
  /** A record of the purpose's own kind. */
  paymentId: string
  payee: string
  description: string
  amount: number
  returnUrl: string
  status: 'open' | GatewayVerdict
  /** Given with the verdict "paid". */
  referenceNumber: string | null
}

export const gatewaySessions = defineKind<GatewaySession>('gatewaySession')
