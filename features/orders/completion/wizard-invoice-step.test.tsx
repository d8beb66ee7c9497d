/*
 * Checks the invoice step and its wizard against a fake server: one invoice per visit, a fresh
 * read on entering a step, and the right wording for free visits and for staff. Most of the tests
 * draw the step through a small harness, while the one about a colleague's payment drives the
 * wizard hook alone.
 */
import { act, render, renderHook, screen, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { INVOICE_STEP_COPY } from './completion-copy'
import { useInvoiceIssuer } from './use-invoice-issuer'
import { useOrderCompletionWizard } from './use-order-completion-wizard'
import { WizardInvoiceStep } from './wizard-invoice-step'

/**
 * Wizard and issuer are held above the step, which appears only once the order is there. The
 * issuer's state therefore survives when the step is mounted again.
 */
function InvoiceStep() {
  const wizard = useOrderCompletionWizard('o1', 'w1')
  const issuer = useInvoiceIssuer(wizard)
  return wizard.order && <WizardInvoiceStep wizard={wizard} order={wizard.order} issuer={issuer} />
}

test('a step that is mounted twice, as in development, issues one invoice', async () => {
  signInAs('owner')
  let issued = 0
  fakeServer().answer('GET /orders/o1', { id: 'o1', isOpen: true, items: [] })
  fakeServer().answer('GET /workspace/w1/invoices', { invoices: [] })
  // Each request gets the next id and raises the counter, so a second one would be noticed even if
  // the screen looked the same.
  fakeServer().answer('POST /workspace/w1/invoices', () => ({
    invoice: { id: `i${++issued}`, invoiceNumber: '1', status: 'PAID', totalAmount: 0, discountAmount: 500_000 },
  }))
  // Strict mode runs the mount effects twice, which asks the issuer twice for a missing invoice.
  render(<InvoiceStep />, { reactStrictMode: true })
  await screen.findByText(INVOICE_STEP_COPY.isFree)
  expect(issued).toBe(1)
})

test('a step that is entered shows what a colleague has taken meanwhile', async () => {
  signInAs('owner')
  const server = fakeServer()
  const unpaid = { id: 'i1', orderId: 'o1', status: 'ISSUED' }
  server.answer('GET /orders/o1', { id: 'o1', customerId: 'c1', isOpen: true, items: [{ id: 'l1' }] })
  server.answer('GET /workspace/w1/invoices', { invoices: [unpaid] })
  // The list still says ISSUED. Only a second read, by the remembered id, can bring PAID, so the
  // last check proves that goNext refreshed the visit.
  server.answer('GET /workspace/w1/invoices/i1', { invoice: { ...unpaid, status: 'PAID' } })
  const { result } = renderHook(() => useOrderCompletionWizard('o1', 'w1'))
  await waitFor(() => expect(result.current.invoice?.status).toBe('ISSUED'))
  act(() => result.current.goNext())
  await waitFor(() => expect(result.current.invoice?.status).toBe('PAID'))
})

test('a visit that costs nothing is not called paid by credit', async () => {
  signInAs('owner')
  fakeServer().answer('GET /orders/o1', { id: 'o1', isOpen: true, items: [] })
  // Total and discount are both 0. The wording for credit needs a discount above 0, so plain
  // "paid" is expected although nothing was due.
  const invoice = { id: 'i1', orderId: 'o1', invoiceNumber: '1', status: 'PAID', totalAmount: 0, discountAmount: 0 }
  fakeServer().answer('GET /workspace/w1/invoices', { invoices: [invoice] })
  render(<InvoiceStep />)
  await screen.findByText(INVOICE_STEP_COPY.isPaid)
})

test('a staff member reads who records cash before she has opened the payment', async () => {
  signInAs('staff')
  fakeServer().answer('GET /orders/o1', { id: 'o1', isOpen: true, items: [] })
  // The invoice is still unpaid, and the hint must appear in the step's heading without any click.
  const invoice = { id: 'i1', orderId: 'o1', invoiceNumber: '1', status: 'ISSUED', totalAmount: 650_000 }
  fakeServer().answer('GET /workspace/w1/invoices', { invoices: [invoice] })
  render(<InvoiceStep />)
  await screen.findByText(PERMISSION_COPY.manualPaymentsByOwner)
})
