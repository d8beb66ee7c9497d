/*
 * Decides which completion steps count as done, from the order and its invoice. A missing or
 * cancelled order has no step done, and this is checked before the step's own rule runs.
 */
import type { Invoice } from '@/features/payments/invoice'
import type { Order } from '../order'
import { canCloseOrder } from '../rules/order-payment-summary'

export const WIZARD_STEPS = ['customer', 'items', 'credit', 'invoice', 'close'] as const

export type WizardStepKey = (typeof WIZARD_STEPS)[number]

/**
 * A step added to WIZARD_STEPS without a rule here fails to compile.
 */
const STEP_RULES = {
  customer: (order) => Boolean(order.customerId),
  items: (order) => order.items.length > 0,
  credit: () => true,
  // Without an invoice this compares undefined with 'PAID' and gives false.
  invoice: (_, invoice) => invoice?.status === 'PAID',
  close: canCloseOrder,
} satisfies Record<WizardStepKey, (order: Order, invoice: Invoice | null) => boolean>

const isCancelled = ({ appointment }: Order) => appointment?.status === 'cancelled'

/** Nothing is left to complete. */
export const isOrderFinished = (order: Order) => !order.isOpen || isCancelled(order)

export const isStepDone = (step: WizardStepKey, order: Order | null, invoice: Invoice | null) =>
  order !== null && !isCancelled(order) && STEP_RULES[step](order, invoice)
