import { useRef, useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { useChanges, useRefreshOnReturn } from '@/core/use-changes'
import { useRead } from '@/core/use-read'
import type { CreditOptions } from '@/features/automations/customer-credit'
import { customerCreditsApi } from '@/features/automations/customer-credits-api'
import type { Customer } from '@/features/customers/customer'
import { customersApi } from '@/features/customers/customers-api'
import type { Invoice } from '@/features/payments/invoice'
import { invoicesApi } from '@/features/payments/invoices-api'
import type { Order } from '../order'
import { ordersApi } from '../orders-api'
import { VISITS } from '../visit-sources'
import { WIZARD_COPY } from './completion-copy'
import { isOrderFinished, isStepDone, WIZARD_STEPS, type WizardStepKey } from './wizard-steps'

interface Visit {
  order: Order
  customer: Customer | null
  invoice: Invoice | null
}

const hasUsableCredit = ({ currentApplication, vouchers, wallet }: CreditOptions) =>
  Boolean(currentApplication || wallet?.selectable || vouchers.some(({ selectable }) => selectable))

/** What the steps show of one order, and the step on screen. Its caller is keyed by both ids. */
export function useOrderCompletionWizard(orderId: string, workspaceId: string) {
  /** Where the last look-up led: to an invoice, or to none. */
  const remembered = useRef<{ invoiceId?: string }>(null)

  async function findInvoice() {
    if (remembered.current) {
      const { invoiceId } = remembered.current
      return invoiceId ? invoicesApi.getInvoice(workspaceId, invoiceId) : null
    }
    const found = await invoicesApi.getInvoiceForOrder(workspaceId, orderId)
    remembered.current = { invoiceId: found?.id }
    return found
  }

  async function readVisit(id: string, workspace: string): Promise<Visit> {
    const order = await ordersApi.getOrderById(id, workspace, { include: 'deposit,payments' })
    // The steps can do without either: one reads the customer itself, and the server refuses a second invoice. Only
    // one that was there must not seem gone, or its money would be collected again.
    const [invoice, customer] = await Promise.all([
      findInvoice().catch((error) => (remembered.current?.invoiceId ? Promise.reject(error) : null)),
      order.customerId ? customersApi.getCustomerById(workspace, order.customerId).catch(() => null) : null,
    ])
    return { order, invoice, customer }
  }

  const visit = useRead(readVisit, orderId, workspaceId)
  const hasFailed = visit.status === 'failed'
  const { order = null, customer = null, invoice = null } = (!hasFailed && visit.data) || {}
  const change = (changes: Partial<Visit>) => visit.setData((shown) => ({ ...shown, ...changes }))

  const customerId = order && !isOrderFinished(order) ? order.customerId : null
  const credit = useRead(customerCreditsApi.getOptions, workspaceId, customerId ? { customerId, orderId } : null)

  // Often the money is taken at the desk, while the phone with the steps lies beside the chair.
  useRefreshOnReturn(visit)
  useRefreshOnReturn(credit)
  // Or the page would go on blaming a line that is back.
  useChanges(VISITS, () => void (hasFailed && visit.refresh()))

  // Held by key, not by position: the credit step may come or go at any moment, only not from under the user.
  const [currentStepKey, setCurrentStepKey] = useState<WizardStepKey>('customer')
  const offersCredit = currentStepKey === 'credit' || (credit.data !== undefined && hasUsableCredit(credit.data))
  const steps = WIZARD_STEPS.filter((step) => step !== 'credit' || offersCredit)
  const currentStep = steps.indexOf(currentStepKey) + 1

  function canProceedFromStep(position: number) {
    const step = steps[position - 1]
    return step !== undefined && isStepDone(step, order, invoice)
  }

  function goTo(position: number) {
    setCurrentStepKey(steps[position - 1] ?? currentStepKey)
    // A colleague may have taken the money on which this step waits.
    void visit.refresh()
  }

  return {
    orderId,
    workspaceId,
    steps,
    currentStep,
    currentStepKey,
    order,
    customer,
    invoice,
    isLoading: visit.status === 'loading',
    error: hasFailed ? getErrorMessage(visit.error, WIZARD_COPY.loadFailedHint) : null,

    loadData() {
      // What a credit is good for depends on the lines.
      void credit.refresh()
      return visit.reload()
    },
    setOrder: (next: Order) => change({ order: next }),
    setCustomer: (next: Customer) => change({ customer: next }),
    setInvoice(next: Invoice | null) {
      if (next) remembered.current = { invoiceId: next.id }
      change({ invoice: next })
    },
    invalidateInvoiceLookup() {
      remembered.current = null
    },

    canProceedFromStep,
    goNext() {
      if (canProceedFromStep(currentStep)) goTo(currentStep + 1)
    },
    goBack: () => goTo(currentStep - 1),
  }
}

export type CompletionWizard = ReturnType<typeof useOrderCompletionWizard>

/** What a step is given: it is drawn only once the order is there. */
export interface WizardStepProps {
  wizard: CompletionWizard
  order: Order
}
